/*
 * Checks both directions of the card format: notes of calls, payloads that can't be read, cards
 * built here and read back, and payloads with missing or odd fields. The helpers build the nested
 * JSON, so that the tables hold only what differs.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import { contentCard, evaluationCard, goodsCard, orderCard, readCard } from './cards'

// The expected texts are translated ones, so the messages must be there before the first card is
// read.
beforeAll(loadMessages)

/**
 * `data` is JSON within JSON, as `callText` unpacks it; `more` adds fields to the outer record.
 */
const call = (actionType: number, inner: object = {}, more: object = {}) =>
  JSON.stringify({ businessID: 1, actionType, data: JSON.stringify(inner), ...more })
const note = (data: string, conversationID = 'C2Cc9') =>
  readCard({ conversationID }, { data, description: '', extension: '' })

// `call_end` is in seconds: 3675 is 1 hour, 1 minute and 15 seconds. Zero still counts as a
// length, while a `groupID` wins over any length.
test.each([
  [call(1, { call_end: 75 }), '通话时长：01:15'],
  [call(1, { call_end: 3675 }), '通话时长：01:01:15'],
  [call(1, { call_end: 0 }), '通话时长：00:00'],
  [call(1, { call_end: 75 }, { groupID: 'g1' }), '结束群聊'],
  [call(1, { data: { cmd: 'switchToAudio' } }), '切换语音通话'],
  [call(1), '发起通话'],
  [call(2), '取消通话'],
  [call(3, { data: { cmd: 'switchToVideo' } }), '切换视频通话'],
  [call(3), '已接听'],
  [call(4), '拒绝通话'],
  [call(5), '无应答'],
  [call(6), ''],
])('the note %s of a call says %s', (data, text) => {
  expect(note(data)).toEqual({ kind: 'c2cCalling', text })
  // The kind follows from the conversation's id, not from a `groupID` in the note.
  expect(note(data, 'GROUPg1')).toEqual({ kind: 'groupCalling', text })
})

// "constructor" is a name that every plain object inherits, so it would find a reader if the
// lookup didn't ask for own keys.
test.each(['', 'hello', 'null', '[1]', '{"businessID":2}', 'constructor', '{"businessID":1'])(
  'a card of the unknown kind %j says that it can’t be shown',
  (data) => expect(note(data)).toEqual({ kind: 'notSupport', text: '[自定义消息]' }),
)

// These ids exceed 2^53, beyond which a JavaScript number can't hold every integer, so they have
// to stay texts all the way.
test('what is sent as a card reads the same on the other side, ids to their last digit', () => {
  const order = {
    title: '春日花束 2 件',
    orderNo: '1727000000000000001',
    orderParentId: '',
    orderId: '1727000000000000002',
    orderTime: '2026-03-01 10:00:00',
    goods: [{ picUrl: '/a.svg', title: '花束', quantity: 2, price: '39.90' }],
  }
  const goods = { title: '马克杯', imageUrl: '', price: 68, goods_id: '1714000000000000003' }
  const post = { title: '绣球开了', describe: '今年的第一朵', imageUri: '' }
  const read = (payload: Parameters<typeof readCard>[1]) => readCard({ conversationID: 'C2Cc9' }, payload)
  expect(read(orderCard(order))).toEqual({ kind: 'order', ...order })
  expect(read(goodsCard(goods, '手作'))).toEqual({ kind: 'goods', description: '手作', ...goods })
  expect(read(contentCard('dynamic', post, { dynamicId: '7', user_id: 'c1' }))).toMatchObject({
    kind: 'dynamic',
    ...post,
    articleId: '',
    dynamicId: '7',
    user_id: 'c1',
  })
  expect(read(evaluationCard(4, '很耐心', '服务评价'))).toEqual({
    kind: 'evaluation',
    title: '服务评价',
    score: 4,
    comment: '很耐心',
  })
})

// The first `goods_id` with digits stands unquoted and still has to come out exactly. Goods that
// are no list become an empty one, a null entry is dropped, and a score of 900000000 is cut to 5.
test.each([
  ['goods', '', { price: 0, goods_id: '', title: '' }],
  [
    'goods',
    '{"goods_id":1714000000000000003,"price":"9.90"}',
    { price: '9.90', goods_id: '1714000000000000003' },
  ],
  ['order', '{"goods":{"title":"x"}}', { orderNo: '', goods: [] }],
  ['consultion', '{"title":"咨询","item":[{"key":"睡眠"},null]}', { title: '咨询', item: [{ key: '睡眠' }] }],
  ['evaluation', '{"score":"900000000"}', { score: 5, comment: '' }],
  ['group_create', '{"a":1}', { text: '{"a":1}' }],
])('a card of the kind %s with the fields %j reads as %j', (data, extension, card) => {
  expect(readCard({ conversationID: 'C2Cc9' }, { data, description: '', extension })).toMatchObject(card)
})
