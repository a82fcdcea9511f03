import { usePayment } from '@/components/payment/usePayment'
import { attempt, getPayStatus, goodsGet, orderNew, type NewOrder } from '@/utils/api'
import { amountOf, orderOf, payRequestOf, type FormGoods } from './goodsOrder'

/**
 * Orders the goods that a form belongs to, and pays. Each step is taken once: after a failure or a cancelled payment
 * the next run goes on where the last one ended, with the same order.
 */
export function useGoodsPayment(goodsId: () => string | undefined) {
  let goods: FormGoods | undefined
  let order: NewOrder | undefined
  const payment = usePayment()

  const readGoods = async () => {
    const id = goodsId()
    // An order belongs to the goods that it was made for.
    order = undefined
    goods = id ? (await attempt(goodsGet<FormGoods>(id)))?.data : undefined
  }

  /** True once the user has paid. */
  async function pay(): Promise<boolean> {
    if (!goods) await readGoods()
    if (!goods) return false
    order ??= (await attempt(orderNew<NewOrder>(orderOf(goods))))?.data
    if (!order) return false
    const { id } = order
    const end = await payment.pay(payRequestOf(order, goods), {
      free: amountOf(goods) <= 0,
      confirm: ({ payChannel }) => (payChannel === 11 ? () => getPayStatus(id) : undefined),
    })
    return end === 'settled' || end === 'paid'
  }

  return { readGoods, pay }
}
