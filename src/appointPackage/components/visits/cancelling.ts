import { appConfig } from '@/app/config'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { isOver, returnOf, visitNow } from '@/components/orders/visits'
import { askHere } from '@/components/use/askHere'
import { dropMessages, showToast } from '@/platform/dialogs'
import {
  appointOrderCancelCost,
  appointOrderUpdate,
  attempt,
  cancelVirtualOrder,
  inBackground,
  isUnanswered,
  orderGet,
  type AppointOrderRecord,
} from '@/utils/api'

async function isConfirmed(...lines: (string | undefined)[]) {
  const { confirm } = await askHere({ content: lines.filter(Boolean).join('\n') })
  return confirm
}

/** The states in which it is done. */
const done = { cancel: [5], writeOff: [3, 9] }

/**
 * Has a visit cancelled or written off, and gives what the server says of it; nothing when it can't be any more, which the
 * user has read. When only the answer got lost, the visit itself tells that it is done.
 */
export async function changeVisit(
  orderId: string,
  wish: 'cancel' | 'writeOff',
  change: () => Promise<{ msg?: string }>,
): Promise<{ msg?: string } | undefined> {
  const before = await visitNow(orderId)
  if (isOver(before, wish)) return undefined
  try {
    return await change()
  } catch (failure) {
    if (!isUnanswered(failure) || !before) throw failure
    if (!isCode((await visitNow(orderId))?.status, ...done[wish])) throw failure
    dropMessages()
    return {}
  }
}

/** Cancels an appointment that no order has paid for. True once it is done. */
export const cancelUnpaid = async ({ orderId }: AppointOrderRecord, terms?: string | null) =>
  (await isConfirmed(terms || t('booking.mayCancel'))) &&
  Boolean(
    await attempt(changeVisit(String(orderId), 'cancel', () => appointOrderUpdate({ orderId, status: 5 }))),
  )

/**
 * Cancels the order that has paid for an appointment, once the user has seen what comes back. `order` is its id or its
 * number, `question` the tenant's terms or the page's own words. True once it is done.
 */
export async function cancelPaid(
  { orderId, salesPrice }: AppointOrderRecord,
  order: string,
  question?: string | null,
  callbackUrl?: string,
): Promise<boolean> {
  const failed = () => {
    showToast(t('appointList.Failedcancel'))
    return false
  }
  // The shop may have written it off since the page was read.
  const [visit, payer] = await Promise.all([visitNow(String(orderId)), inBackground(() => orderGet(order))])
  if (isOver(visit, 'cancel')) return false
  const paid = payer?.data
  const cost = await attempt(
    appointOrderCancelCost({ orderId, cost: paid?.paymentPrice ?? salesPrice ?? undefined }),
  )
  if (!cost) return failed()
  const refundAmount = cost.data
  // An older visit tells the ordinary price of its service: without its order nobody knows what comes back.
  const comesBack = Number(paid?.paymentPrice ?? NaN) >= 0 ? returnOf(paid!, refundAmount) : undefined
  if (!(await isConfirmed(question || t('showModal.isCancelReservation'), comesBack))) return false
  let reply
  try {
    reply = await changeVisit(String(orderId), 'cancel', () =>
      cancelVirtualOrder({ orderId: order, refundAmount, callbackUrl }),
    )
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return failed()
  }
  if (!reply) return false
  showToast(reply.msg || t('appointList.Canceled'))
  return true
}

/** Cancels an appointment from its own pages, with the first of its orders; the appointment service hears of it. */
export const cancelVisit = (visit: AppointOrderRecord, terms?: string | null) =>
  cancelPaid(
    visit,
    String(visit.subOrderNos?.[0] ?? visit.orderNo ?? ''),
    terms,
    appConfig.appointCallbackUrl,
  )
