import { noteTold, orderOnce } from '@/components/payment/keptOrders'
import { usePayment } from '@/components/payment/usePayment'
import { attempt, getPayStatus, goodsGet, orderNew, type NewOrder } from '@/utils/api'
import { amountOf, orderOf, payRequestOf, type FormGoods } from './goodsOrder'

/**
 * Orders the goods that a form belongs to, and pays. Each step is taken once: after a failure, a cancelled payment or a
 * reload the next run goes on where the last one ended, with the same order.
 */
export function useGoodsPayment(goodsId: () => string | undefined) {
  let goods: FormGoods | undefined
  const payment = usePayment()

  const readGoods = async () => {
    const id = goodsId()
    goods = id ? (await attempt(goodsGet<FormGoods>(id)))?.data : undefined
  }

  async function payFor(order: NewOrder, goods: FormGoods) {
    const end = await payment.pay(payRequestOf(order, goods), {
      free: amountOf(goods) <= 0,
      confirm: ({ payChannel }) => (payChannel === 11 ? () => getPayStatus(order.id) : undefined),
    })
    return end === 'settled' || end === 'paid'
  }

  /** True once the user has paid. */
  async function pay(): Promise<boolean> {
    if (!goods) await readGoods()
    if (!goods) return false
    const bill = orderOf(goods)
    const placed = await orderOnce(bill, async () => {
      const order = (await attempt(orderNew<NewOrder>(bill)))?.data
      return order && { id: order.id, order }
    })
    if (!placed || !(placed.paid || (await payFor(placed.order, goods)))) return false
    noteTold(placed.order.id)
    return true
  }

  return { readGoods, pay }
}
