import { t } from '@/app/translator'
import { orderOnce } from '@/components/payment/orderOnce'
import { endPurchase } from '@/components/payment/purchases'
import { usePayment } from '@/components/payment/usePayment'
import { showToast } from '@/platform/dialogs'
import { attempt, getPayStatus, goodsGet, orderNew, type NewOrder, type RemarkAnswer } from '@/utils/api'
import { amountOf, orderOf, payRequestOf, type FormGoods } from './goodsOrder'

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
    const placed = await orderOnce<NewOrder>({
      wanted: { form: id, answers },
      bought: { name: goods.name, price: amountOf(goods) },
      question: 'orderConfirm.maybePlaced',
      async place() {
        const { id = '', isPay = '0', orderNo } = (await orderNew(bill)).data ?? {}
        return { id, outTradeNo: orderNo, order: { id, isPay, orderNo } }
      },
    })
    if (!placed || !(placed.paid || (await payFor(placed.order, goods)))) return false
    endPurchase(placed.order.id)
    return true
  }
}
