/*
 * Checks the sums and the request for a refund, from the lines left over to the finished body. The
 * limits and the form built from them by newForm are shared by the later tests; each case changes
 * only the fields it is about.
 */
import { expect, test } from 'vitest'
import type { OrderItem } from '@/utils/api'
import {
  goodsCap,
  mostRefunded,
  newForm,
  pointsBack,
  refundLines,
  refundRequest,
  type RefundForm,
} from './refundRequest'

const item = (id: string, quantity: number, refundNum: number | null, paymentPrice: number) =>
  ({ id, quantity, refundNum, paymentPrice }) as OrderItem

// Line a has 3 - 1 = 2 pieces left, b has none and drops out, c counts null as 0. The cap is 2 ×
// 10.1 + 0.2 = 20.4.
test('only what is left of a line can be asked for', () => {
  const lines = refundLines({ list: [item('a', 3, 1, 10.1), item('b', 2, 2, 7), item('c', 1, null, 0.2)] })
  expect(lines.map(({ id, count, maxQuantity }) => [id, count, maxQuantity])).toEqual([
    ['a', 2, 2],
    ['c', 1, 1],
  ])
  expect(goodsCap(lines)).toBe(20.4)
  expect(refundLines({})).toEqual([])
  // 500 points for 3 pieces give 333.33 for 2 of them, rounded down to 333.
  const [line] = refundLines({ list: [{ ...item('d', 3, 0, 0), paymentPoints: 500 }] })
  expect([pointsBack(lines), pointsBack([{ ...line!, count: 2 }])]).toEqual([0, 333])
})

/**
 * 40 is cut to the limit of 20, and 8 of freight make 28. A lone '-' is no amount and counts as 0,
 * so only the freight is left.
 */
const limits = { maxRefundAmount: 20, maxRefundFreightAmount: 8 }
test.each([
  ['20', 28],
  ['4.5', 12.5],
  ['', 28],
  ['40', 28],
  ['-', 8],
])('with %j in the field at most %d come back', (applyAmount, most) =>
  expect(mostRefunded({ ...newForm(limits, 1), applyAmount }, limits)).toBe(most),
)

const asked = (type: number, changes: Partial<RefundForm> = {}) =>
  refundRequest(
    { ...newForm(limits, type), ...changes },
    {
      orderId: 'o',
      afterSalesType: type,
      lines: refundLines({ list: [item('a', 2, 0, 10)] }),
      pictures: ['/1.png'],
    },
  )

// Each case answers one question more than the last, which fixes the order of the checks. Type 3
// skips the first two, as its form starts with 0 there.
test.each([
  ['received', 2, {}, 'orderLogistics.selectStatus'],
  ['the kind', 2, { received: '0' }, 'orderLogistics.selectType'],
  ['the reason', 2, { received: '0', OrNot: '0' }, 'orderLogistics.selectReason'],
  ['the reason alone', 3, {}, 'orderLogistics.selectReason'],
  ['an amount', 1, { afterReason: '个人原因', refundsFreightAmount: '-1' }, 'orderLogistics.wrongAmount'],
  ['whole cents', 1, { afterReason: '个人原因', applyAmount: '20.005' }, 'orderLogistics.wrongAmount'],
] as const)('a request waits for %s', (_, type, changes, lacks) =>
  expect(asked(type, changes)).toEqual({ lacks }),
)

// The number 0 stands for a question that wasn't asked, and an emptied amount is sent empty, not
// as 0.
test('goods that are kept are paid back without a question about them', () =>
  expect(asked(3, { afterReason: '供应商原因', applyAmount: '' })).toEqual({
    request: {
      applyAmount: '',
      refundsFreightAmount: 8,
      afterReason: '供应商原因',
      afterSaleRemark: '',
      orderItems: [{ orderItemId: 'a', num: 2 }],
      afterSalesType: 3,
      orderId: 'o',
      afterSalesPhoto: ['/1.png'],
      receivedOrNot: false,
      received: 0,
      returnOrNot: false,
      OrNot: 0,
    },
  }))

// The answers are strings, and '0' must still turn into false.
test('goods that may go back are asked about', () =>
  expect(asked(2, { received: '1', OrNot: '0', afterReason: '个人原因' })).toMatchObject({
    request: { receivedOrNot: true, received: '1', returnOrNot: false, OrNot: '0' },
  }))
