import { t } from '@/app/translator'
import { orderOnce, stateOf } from '@/components/payment/orderOnce'
import { usePayment } from '@/components/payment/usePayment'
import { showToast } from '@/platform/dialogs'
import { attempt, getPayStatus, goodsGet, orderNew, type RemarkAnswer } from '@/utils/api'
import { amountOf, orderOf, payRequestOf, type FormGoods, type FormOrder } from './goodsOrder'

/**
 * Orders the goods that a form belongs to, and pays. Each step is taken once: after a failure, a cancelled payment or a
 * reload the next run goes on where the last one ended, with the same order.
 */
export function useGoodsPayment(goodsId: () => string | undefined) {
  const payment = usePayment({ isCashier: false })
  /** Until this form has seen it paid: its payer may have heard of that elsewhere. */
  let ordered: FormOrder | undefined

  async function payFor(order: FormOrder, goods: FormGoods) {
    const end = await payment.pay(payRequestOf(order, goods), {
      ofOrder: order.id,
      free: order.amount === 0,
      confirm: ({ payChannel }) => (payChannel === 11 ? () => getPayStatus(order.id) : undefined),
    })
    return end === 'settled' || end === 'paid'
  }

  /**
   * Orders what the answers are about, at the price of this moment: the form may have stood there for days. True once the
   * user has paid.
   */
  return async function pay(answers: RemarkAnswer[]): Promise<boolean> {
    const id = goodsId()
    const goods = id ? (await attempt(goodsGet(id)))?.data : undefined
    if (!goods) return false
    if (!(amountOf(goods) >= 0)) {
      showToast(t('pay.noAmount'))
      return false
    }
    const bill = orderOf(goods)
    const amount = amountOf(goods)
    const state = ordered && (await stateOf(ordered.id))
    const placed =
      state === 'open' || state === 'paid'
        ? { order: ordered!, paid: state === 'paid' }
        : await orderOnce<FormOrder>({
            wanted: { form: id, answers },
            bought: { name: goods.name, price: amount },
            question: 'orderConfirm.maybePlaced',
            async place() {
              const { id = '', isPay = '0', orderNo } = (await orderNew(bill)).data ?? {}
              return { id, outTradeNo: orderNo, order: { id, isPay, orderNo, amount } }
            },
          })
    ordered = placed?.order
    if (!placed || !(placed.paid || (await payFor(placed.order, goods)))) return false
    // The form says that it is paid.
    payment.sayPaid(placed.order.id)
    ordered = undefined
    return true
  }
}
