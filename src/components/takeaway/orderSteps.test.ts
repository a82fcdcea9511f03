/*
 * Checks how the pair of status codes of a takeaway order becomes a step, a text and the things a
 * user can do, and how the time left to pay runs down. The functions are called on bare codes,
 * without a server.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import { timeOf } from '@/common/date'
import { canCancel, canChange, canRemind, isPaid, leftToPay, stepOf, steps, stepText } from './orderSteps'

// `stepText` goes through the translator, so the messages must be there before the texts are
// compared.
beforeAll(() => loadMessages())

type Code = number | string | null | undefined

test.each<[status: Code, deliveryStatus: Code, step: number | undefined, text: string]>([
  [undefined, undefined, steps.unpaid, '待付款'],
  [0, 20, steps.unpaid, '待付款'],
  [1, 0, steps.paid, '商家待接单'],
  [1, 1, undefined, ''],
  ['2', '1', steps.accepted, '商家已接单'],
  [2, 20, steps.riderFound, '骑手已接单'],
  [2, 21, steps.riderAtShop, '骑手已到店'],
  [2, 30, steps.onTheWay, '骑手配送中'],
  [2, 31, steps.done, '已完成'],
  [3, 0, steps.done, '已完成'],
  [4, 0, undefined, ''],
  [5, 31, steps.refunding, '退款中'],
  [6, 0, steps.cancelled, '已取消'],
  ['7', null, steps.refunded, '已退款'],
])('status %s with delivery %s', (status, deliveryStatus, step, text) => {
  expect(stepOf({ status, deliveryStatus })).toBe(step)
  expect(stepText({ status, deliveryStatus })).toBe(text)
})

// `can` lists the rules that hold, in the order of the keys of `rules`, and is empty when none
// does. Status 4 has no step, which `canChange` treats like unpaid, hence 'change' alone.
test.each<[status: Code, deliveryStatus: Code, can: string]>([
  [null, 0, 'cancel change'],
  [1, 0, 'cancel change paid'],
  // A pair that is no step is paid all the same.
  [1, 1, 'cancel change paid'],
  [2, 0, 'change paid'],
  [2, 1, 'change remind paid'],
  [2, 20, 'change remind paid'],
  [2, 30, 'change paid'],
  [2, 31, 'change paid'],
  [3, 31, 'paid'],
  [4, 0, 'change'],
  [5, 0, 'paid'],
  [6, 0, ''],
])('what can be done at status %s with delivery %s', (status, deliveryStatus, can) => {
  const order = { status, deliveryStatus }
  const rules = {
    cancel: canCancel(order),
    change: canChange(order),
    remind: canRemind(order),
    paid: isPaid(order),
  }
  expect(
    Object.entries(rules)
      .filter(([, holds]) => holds)
      .map(([name]) => name)
      .join(' '),
  ).toBe(can)
})

test('an order waits five minutes for its payment', () => {
  const createTime = '2026-03-05 12:00:00'
  const after = (seconds: number) => leftToPay({ createTime }, timeOf('2026-03-05 12:00') + seconds * 1000)
  // After 61 seconds 300,000 - 61,000 = 239,000 ms are left; after 900 the difference is negative
  // and is held at 0.
  expect([after(0), after(61), after(300), after(900)]).toEqual([300_000, 239_000, 0, 0])
  expect(leftToPay({ createTime: null })).toBe(0)
})
