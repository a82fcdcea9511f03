/*
 * Checks the rows that amountRows and factRows build for one basic order with a few fields changed
 * per case. Only the rows named in a case are compared, so a further row doesn't fail it;
 * undefined means that the row must be missing.
 */
import { expect, test, vi } from 'vitest'
import type { OrderInfo } from '@/utils/api'
import type { DetailRow } from '@/components/DetailRows.vue'
import { amountRows, factRows } from './rows'

// Gives the last part of the key with the sum behind it: 'orderDetail.less' with '￥0.30' becomes
// 'less￥0.30'. The expected titles and values are therefore keys, not words of a language.
vi.mock('@/app/translator', () => ({
  t: (key: string, { sum = '' } = {}) => key.split('.').pop()! + sum,
}))
vi.mock('@/app/globalData', () => ({ globalData: { currencySymbol: '￥' } }))

const order: OrderInfo = {
  id: '1',
  orderNo: 'N1',
  status: '2',
  isPay: '1',
  orderType: '1',
  deliveryWay: '1',
  paymentType: '0',
  salesPrice: 100,
  freightPrice: 8,
  paymentPrice: 79.9,
  paymentPoints: 30,
}
/** The values of the rows that a case names; a missing row has none. */
const values = (rows: DetailRow[], named: object) =>
  Object.fromEntries(
    Object.keys(named).map((name) => [name, rows.find(({ title }) => title === name)?.value]),
  )

// Discounts are added before they are shown: 0.1 and 0.2 give 0.30, while -3 with no second part
// is below zero and gives 'noDiscount'. An empty paymentType hides both discount rows.
test.each<[string, Partial<OrderInfo> & { isWorkGoods?: boolean }, Record<string, string | undefined>]>([
  [
    'paid',
    {},
    { orderAmount: '￥100.00', freight: '￥8.00', shopDiscount: 'less￥0.00', pointDeduction: undefined },
  ],
  [
    'with discounts',
    { paymentCouponPrice: 0.1, shopFullDecrement: 0.2, platformDiscountAmount: -3 },
    { shopDiscount: 'less￥0.30', platformDiscount: 'noDiscount' },
  ],
  ['unpaid', { paymentType: '' }, { shopDiscount: undefined, platformDiscount: undefined }],
  ['for points', { orderMarketType: '4' }, { orderAmount: '￥79.90+30integral' }],
  ['with points', { paymentPointsPrice: 2 }, { pointDeduction: 'less￥2.00' }],
  ['of type 6 with points', { paymentPointsPrice: 2, orderType: '6' }, { pointDeduction: undefined }],
  ['of work goods', { isWorkGoods: true }, { freight: undefined }],
])('the amounts of an order %s', (_, changes, expected) => {
  expect(values(amountRows({ ...order, ...changes }), expected)).toEqual(expected)
})

// Codes come as strings and as numbers, as with orderType 5. Payment type 99 has no label, so its
// row is dropped.
test.each<[string, Partial<OrderInfo>, Record<string, string | undefined>]>([
  ['by transfer', {}, { deliveryMethod: 'ordinaryExpress', payType: 'payType0', laborDeduction: undefined }],
  [
    'from a web page',
    { appType: 'H5-WX', paymentType: '99' },
    { orderSource: 'officialAccountH5', payType: undefined },
  ],
  ['of a card', { deliveryWay: '2', orderType: 5 }, { deliveryMethod: undefined }],
  [
    'partly paid by work',
    { goldDeductAmount: 0.5, goldDeductNum: 5 },
    { laborDeduction: '￥0.50 (goldIntegral5 silverIntegral0 copperIntegral0)' },
  ],
])('the facts of an order %s', (_, changes, expected) => {
  expect(values(factRows({ ...order, ...changes }), expected)).toEqual(expected)
})
