/*
 * Answers the user's payment record as one flat, paged list. Paid purchases are sorted with the
 * latest first, turned into one record per order, and then narrowed by kind, amount and day. The
 * narrowing comes last because it works on the finished records, not on the purchases.
 */
import type { Calls } from '../index.ts'
import { purchasesOf } from '../orders/book.ts'
import type { Purchase } from '../orders/purchase.ts'
import { paged } from '../reply.ts'
import { forUser } from '../session.ts'
import { timeText } from '../tenant/time.ts'
import { wayName } from './payments.ts'

/**
 * Each filter may be left out, and then it lets everything through. Both ranges include their
 * ends.
 */
interface Narrowed {
  priceRange?: [string, string]
  timesRange?: [string, string]
  orderTypes?: number[]
}

/** Things, services and cards; the rest are vouchers and the like. */
const kinds: Record<string, number> = { 1: 11, 2: 12, 3: 13 }
const atCounter = 14
const other = 15

/**
 * Needs a paid purchase, as `paidAt` is taken for granted; the route filters for that first. A
 * purchase without a payment type is shown as paid with points.
 */
function recordsOf(purchase: Purchase) {
  const shared = {
    createTime: timeText(purchase.paidAt!),
    paymentType: purchase.paymentType ? wayName(purchase.paymentType) : '积分兑换',
  }
  // A purchase without orders stands for itself and takes the counter kind, 14.
  if (!purchase.orders.length) {
    const { id: orderId, orderNo, name: spuInfo, amounts } = purchase
    return [{ ...shared, orderType: atCounter, orderId, orderNo, spuInfo, amount: amounts.paymentPrice }]
  }
  return purchase.orders
    .filter(({ deleted }) => !deleted)
    .map(({ id: orderId, orderNo, orderType: kind, items, amounts }) => ({
      ...shared,
      orderType: kinds[kind] ?? other,
      orderId,
      orderNo,
      spuInfo: items.map(({ spuName }) => spuName).join('、'),
      amount: amounts.paymentPrice,
    }))
}

const calls: Calls = (app) => {
  app.post(
    '/mallapi/orderinfo/order-record',
    forUser(async (c, user) => {
      const { priceRange, timesRange, orderTypes } = await c.req.json<Narrowed>()
      // Without a price range the bounds are 0 and Infinity. Text bounds become numbers, so ['50',
      // '100'] keeps an amount of 100.
      const [low, high] = (priceRange ?? [0, Infinity]).map(Number) as [number, number]
      return paged(
        c,
        purchasesOf(c, user)
          .filter(({ paidAt }) => paidAt)
          .toSorted((a, b) => b.paidAt! - a.paidAt!)
          .flatMap(recordsOf)
          .filter(({ orderType }) => !orderTypes || orderTypes.includes(orderType))
          .filter(({ amount }) => amount >= low && amount <= high)
          .filter(({ createTime }) => {
            // Days are compared as text, so the range has to be written in the same form as the
            // first ten characters of `createTime`.
            const day = createTime.slice(0, 10)
            return !timesRange || (day >= timesRange[0] && day <= timesRange[1])
          }),
      )
    }),
  )
}
export default calls
