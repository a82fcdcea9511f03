import { t } from '@/app/translator'
import { money } from '@/common/money'
import { currentCause, stillInFront } from '@/platform/cause'
import { showToast } from '@/platform/dialogs'
import { appointOrderPage, inBackground, listOf, type AppointOrderRecord, type OrderInfo } from '@/utils/api'

/** A visit as it is by now; nothing when the server doesn't tell. */
export async function visitNow(orderId: string): Promise<AppointOrderRecord | undefined> {
  const reply = await inBackground(() => appointOrderPage({ orderId }))
  return listOf(reply?.data?.records).find((one) => String(one.orderId ?? orderId) === orderId)
}

/** What comes once the shop has written a visit off, or it was cancelled. */
const overWords: Record<string, string> = {
  3: 'appointList.Inservice',
  4: 'appointList.Servicecompletion',
  5: 'appointList.Canceled',
  9: 'appointList.arriveStore',
  10: 'appointList.billed',
}

/** How a visit stands that has been written off or cancelled, in a word; nothing for one that is still ahead. */
export const endOfVisit = ({ status, statusName }: AppointOrderRecord) => {
  const word = overWords[String(status)]
  return word && (statusName || t(word))
}

/**
 * Whether a visit can't be cancelled or written off any more, since it was on another phone: then the user reads how it
 * stands. What the server doesn't tell, it decides by itself.
 */
export function isOver(visit: AppointOrderRecord | undefined, wish: 'cancel' | 'writeOff'): boolean {
  const state = visit && endOfVisit(visit)
  if (state && stillInFront(currentCause())) showToast(t(`visits.${wish}Late`, { state }))
  return Boolean(state)
}

/** A package card has paid for it: nothing else made it cost nothing. */
const isPaidByCard = (order: OrderInfo) =>
  Number(order.paymentPrice) === 0 &&
  Number(order.salesPrice) > 0 &&
  ![
    order.paymentCouponPrice,
    order.platformDiscountAmount,
    order.shopFullDecrement,
    order.platformFullDecrement,
    order.paymentPointsPrice,
    order.paymentPoints,
  ].some(Number)

/** What the payer of a visit gets back when it is cancelled: money, or the use of a card. */
export const returnOf = (order: OrderInfo, refund: number | string) =>
  isPaidByCard(order) ? t('visits.useComesBack') : `${t('orderRefunds.refundAmount')} ${money(refund)}`
