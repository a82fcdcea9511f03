/*
 * Checks what `presentable` leaves of texts, addresses and records for the console: values are
 * hidden by their key, personal numbers and e-mail addresses by their pattern.
 */
import { expect, test } from 'vitest'
import { presentable } from './log'

const ring: Record<string, unknown> = { id: '1' }
// The record now holds itself. `ofRecord` hides a record that it is already within, or it would
// never come to an end.
ring.self = ring

// `openId` ends like a harmless id, but the secret pattern overrules that. The 19-digit id stays
// in its address, since the number pattern takes 18 digits at most.
test.each<[unknown, unknown]>([
  ['请求参数:', '请求参数:'],
  [
    'https://a.shop/mallapi/goodsspu/1544493075198644224?current=2&email=me@a.cn&shopId=7#/x',
    'https://a.shop/mallapi/goodsspu/1544493075198644224?current=2&email=***&shopId=7#/x',
  ],
  ['/mallapi/userinfo/getByPhone/13800138000', '/mallapi/userinfo/getByPhone/***'],
  ['用户 +8613800138000 的证件 44010619900101123X', '用户 +*** 的证件 ***'],
  [
    {
      current: 1,
      note: null,
      idCard: '440106199001011234',
      order: { spuId: '5', address: { name: '陈小满' }, fields: [{ title: '身份证', value: ['4401'] }] },
      user: { account: { password: 'a' } },
      ids: ['8', '9'],
    },
    {
      current: 1,
      note: null,
      idCard: '***',
      order: { spuId: '5', address: { name: '***' }, fields: [{ title: '***', value: ['***'] }] },
      user: { account: { password: '***' } },
      ids: ['8', '9'],
    },
  ],
  [
    { Authorization: 'Basic dXNl', 'third-session': 's', 'tenant-id': '15', openId: 'o' },
    { Authorization: '***', 'third-session': '***', 'tenant-id': '15', openId: '***' },
  ],
  [ring, { id: '1', self: '***' }],
  [404, 404],
])('the console sees of %j', (value, seen) => expect(presentable(value)).toEqual(seen))
