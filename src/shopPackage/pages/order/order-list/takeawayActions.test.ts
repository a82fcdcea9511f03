/*
 * Pairs the status and delivery codes of a takeaway order with the words shown for it and the
 * actions offered. Each string in the last column is one row of buttons, so their order counts
 * too.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import { stepText } from '@/components/takeaway/orderSteps'
import { actionRows } from './takeawayActions'

// The expected words are real translations, so the messages must be there first.
beforeAll(() => loadMessages())

type Code = string | number | null

// Codes are mixed on purpose: null, strings and numbers must be read alike.
test.each<[status: Code, deliveryStatus: Code, appraisesStatus: string, words: string, offered: string[]]>([
  [null, null, '', '待付款', ['取消订单 去付款']],
  ['0', 20, '', '待付款', ['取消订单 去付款']],
  [1, 0, '', '商家待接单', ['申请退单 再来一单']],
  [1, 1, '', '', []],
  ['2', '1', '', '商家已接单', ['去沟通 再来一单']],
  [2, 20, '', '骑手已接单', ['去沟通 再来一单']],
  [2, 21, '', '骑手已到店', ['去沟通 再来一单']],
  [2, 30, '', '骑手配送中', ['去沟通 再来一单']],
  [2, 31, '0', '已完成', ['售后 再来一单 去评价']],
  [3, 31, '1', '已完成', ['售后 再来一单 已评价']],
  [3, 0, '0', '已完成', []],
  [4, 0, '0', '', []],
  [5, 0, '0', '退款中', []],
  [6, 31, '0', '已取消', ['售后 再来一单 去评价', '再来一单']],
  [7, 0, '0', '已退款', []],
])('status %s, delivery %s, reviewed "%s"', (status, deliveryStatus, appraisesStatus, words, offered) => {
  const order = { id: '1', orderNo: 'WM1', shopId: '2', status, deliveryStatus, appraisesStatus }
  expect(stepText(order)).toBe(words)
  expect(actionRows(order).map((row) => row.map(({ text }) => text).join(' '))).toEqual(offered)
})
