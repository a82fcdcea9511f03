import { t } from '@/app/translator'
import { noteTold, orderOnce } from '@/components/payment/keptOrders'
import { usePayment } from '@/components/payment/usePayment'
import { showToast } from '@/platform/dialogs'
import { attempt, creating, getPayStatus, goodsGet, orderNew, type NewOrder } from '@/utils/api'
import { amountOf, orderOf, payRequestOf, type FormGoods } from './goodsOrder'

const placeOrder = creating('form goods', (order: ReturnType<typeof orderOf>) => orderNew(order), {
  by: ['skus', 'skuId'],
  question: 'orderConfirm.maybePlaced',
  numberIn: ({ data }) => data?.id,
})

/**
 * Orders the goods that a form belongs to, and pays. Each step is taken once: after a failure, a cancelled payment or a
 * reload the next run goes on where the last one ended, with the same order.
 */
export function useGoodsPayment(goodsId: () => string | undefined) {
  const payment = usePayment()

  async function payFor(order: NewOrder, goods: FormGoods) {
    const end = await payment.pay(payRequestOf(order, goods), {
      free: amountOf(goods) === 0,
      confirm: ({ payChannel }) => (payChannel === 11 ? () => getPayStatus(order.id) : undefined),
    })
    return end === 'settled' || end === 'paid'
  }

  /** Orders at the price of this moment: the form may have stood there for days. True once the user has paid. */
  return async function pay(): Promise<boolean> {
    const id = goodsId()
    const goods = id ? (await attempt(goodsGet(id)))?.data : undefined
    if (!goods) return false
    if (!(amountOf(goods) >= 0)) {
      showToast(t('pay.noAmount'))
      return false
    }
    const bill = orderOf(goods)
    const placed = await orderOnce(bill, async () => {
      const order = (await attempt(placeOrder(bill)))?.data
      if (!order) return undefined
      const { id, isPay, orderNo } = order
      return { id, order: { id, isPay, orderNo } }
    })
    if (!placed || !(placed.paid || (await payFor(placed.order, goods)))) return false
    noteTold(placed.order.id)
    return true
  }
}
