import { shopPayOrderSub, type CounterBill, type CounterOrder } from '@/utils/api'
import { orderOnce } from './orderOnce'

/**
 * The order that pays a shop's bill; nothing when the server refuses it. Whoever never saw that an earlier bill of the
 * same sum is paid hears of it, and decides whether this is another one.
 */
export async function counterOrder(bill: CounterBill): Promise<CounterOrder | undefined> {
  const found = await orderOnce<CounterOrder>({
    wanted: bill,
    bought: { price: bill.amount },
    staysHere: true,
    async place() {
      const { data } = await shopPayOrderSub(bill)
      const { id = '', isPay = '0' } = data ?? {}
      return { id, order: { id, isPay } }
    },
  })
  return found?.order
}
