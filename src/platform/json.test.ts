/*
 * Puts server replies through `readJson` in two tables: one for long integers, which become texts
 * before parsing, and one for odd shapes, which are mended after it.
 */
import { expect, test } from 'vitest'
import { readJson, type JsonTraits } from './json'

/**
 * `readJson` asks only about integers of 15 digits or more, so this refuses each of them. The
 * default would keep 123456789012345 as a number.
 */
const short = (digits: string) => digits.length < 15

// Digits inside a text stay untouched, because the pattern takes a quoted text whole.
test.each([
  ['{"id":1544493075198644224}', { id: '1544493075198644224' }],
  ['{"id": 123456789012345,"n":12345678901234}', { id: '123456789012345', n: 12345678901234 }],
  [
    '{"ids":[1544493075198644224,-7],"x":0.1234567890123456}',
    { ids: ['1544493075198644224', -7], x: 0.1234567890123456 },
  ],
  [
    '{"text":"订单:1544493075198644224 \\"id\\":1544493075198644224","id":1}',
    { text: '订单:1544493075198644224 "id":1544493075198644224', id: 1 },
  ],
])('%s', (text, value) => expect(readJson(text, { asNumber: short })).toEqual(value))

// Depth decides about pages: `data` is at 1 and stays one; `leaf` is at 2, as counting restarts at
// 1 in a list's entries, and becomes its records.
test.each<[string, unknown, JsonTraits?]>([
  ['{"list":{"0":{"id":1},"1":{"id":2}}}', { list: [{ id: 1 }, { id: 2 }] }],
  ['{"0":{"0":"a"},"1":{}}', [['a'], {}]],
  // Other keys have a meaning.
  ['{"0":"待付款","2":"待收货"}', { 0: '待付款', 2: '待收货' }],
  ['{"0":1,"total":1}', { 0: 1, total: 1 }],
  ['{"1":1,"2":1}', { 1: 1, 2: 1 }],
  ['{"list":[null,{"names":["a", null]}],"next":null}', { list: [{ names: ['a'] }], next: null }],
  ['{"0":null,"1":5}', [5]],
  ['{"data":[null,{"name":"杯子"}]}', { data: [null, { name: '杯子' }] }, { keepsNull: true }],
  [
    '{"data":{"total":1,"records":[{"leaf":{"total":1,"records":[{"id":"red"}]}}]}}',
    { data: { total: 1, records: [{ leaf: [{ id: 'red' }] }] } },
  ],
  ['{"data":{"skus":{"total":0,"records":[]}}}', { data: { skus: [] } }],
  ['{"text":"[null,1]"}', { text: '[null,1]' }],
])('%s is mended', (text, value, traits) => expect(readJson(text, traits)).toEqual(value))
