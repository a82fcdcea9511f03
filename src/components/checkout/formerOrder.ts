import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { sumText } from '@/common/decimal'
import { awaitsPayment, orderIn } from '@/components/orders/codes'
import { hasBegun } from '@/components/payment/begunPayments'
import { showModal } from '@/platform/dialogs'
import { inBackground, orderNoPayGet, type NewOrder, type OrderInfo } from '@/utils/api'
import { placedFor, type Bought } from './unansweredOrder'

/**
 * An unpaid order holds the coupon that made it cheaper: whoever orders the same again isn't offered it any more. True
 * for the former one, false for a new one, nothing for neither.
 */
export async function prefersFormer(
  { paymentPrice }: Pick<OrderInfo, 'paymentPrice'>,
  price: number | string | undefined,
): Promise<boolean | undefined> {
  if (!(Number(paymentPrice) < Number(price))) return false
  const { confirm, cancel } = await showModal({
    title: t('shopDetail.Tips'),
    content: t('orderConfirm.cheaper', { price: `${globalData.currencySymbol}${sumText(paymentPrice)}` }),
    confirmText: t('orderConfirm.payFormer'),
    cancelText: t('orderConfirm.orderAnew'),
  })
  return confirm || (cancel ? false : undefined)
}

/** The buyer's unpaid order of the same goods, if they would rather pay that one. `declined`: nothing is to be ordered. */
export async function formerOrder(
  lines: Bought[],
  price: number | string | undefined,
): Promise<NewOrder | 'declined' | undefined> {
  const id = placedFor(lines)
  const order = id && orderIn((await inBackground(() => orderNoPayGet(id)))?.data)
  if (!order || !awaitsPayment(order) || !(Number(order.outTime) > 0)) return undefined
  // The buyer has just said that they want another one, though this may be paid.
  if (hasBegun(order.orderNo)) return undefined
  const prefers = await prefersFormer(order, price)
  if (prefers === undefined) return 'declined'
  return prefers ? { id, isPay: '0', orderNo: order.orderNo } : undefined
}
