import { appConfig } from '@/app/config'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { money } from '@/common/money'
import { dropMessages, showModal, showToast } from '@/platform/dialogs'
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
import { visitNow } from './useVisits'

async function isConfirmed(...lines: (string | undefined)[]) {
  const { confirm } = await showModal({ content: lines.filter(Boolean).join('\n') })
  return confirm
}

/**
 * Has a visit brought to one of some states, and gives what the server says of it. When only that got lost, the visit
 * itself tells that it is done, unless it was there before.
 */
export async function changeVisit(
  orderId: string,
  states: number[],
  change: () => Promise<{ msg?: string }>,
): Promise<{ msg?: string }> {
  const before = await visitNow(orderId)
  try {
    return await change()
  } catch (failure) {
    if (!isUnanswered(failure) || !before || isCode(before.status, ...states)) throw failure
    if (!isCode((await visitNow(orderId))?.status, ...states)) throw failure
    dropMessages()
    return {}
  }
}

/** Cancels an appointment that no order has paid for. True once it is done. */
export const cancelUnpaid = async ({ orderId }: AppointOrderRecord, question: string) =>
  (await isConfirmed(question)) && Boolean(await attempt(appointOrderUpdate({ orderId, status: 5 })))

/**
 * Cancels the order that has paid for an appointment, once the user has seen what comes back. `order` is its id or its
 * number. True once it is done.
 */
export async function cancelPaid(
  { orderId, salesPrice }: AppointOrderRecord,
  order: string,
  question: string,
  callbackUrl?: string,
): Promise<boolean> {
  const failed = () => {
    showToast(t('appointList.Failedcancel'))
    return false
  }
  const paid = (await inBackground(() => orderGet(order)))?.data?.paymentPrice ?? undefined
  const cost = await attempt(appointOrderCancelCost({ orderId, cost: paid ?? salesPrice ?? undefined }))
  if (!cost) return failed()
  const refundAmount = cost.data
  // An older visit tells the ordinary price of its service: without its order nobody knows what comes back.
  const refund = paid === undefined ? undefined : `${t('orderRefunds.refundAmount')} ${money(refundAmount)}`
  if (!(await isConfirmed(question, refund))) return false
  const reply = await attempt(
    changeVisit(String(orderId), [5], () =>
      cancelVirtualOrder({ orderId: order, refundAmount, callbackUrl }),
    ),
  )
  if (!reply) return failed()
  showToast(reply.msg || t('appointList.Canceled'))
  return true
}

/** Cancels an appointment from its own pages, with the first of its orders; the appointment service hears of it. */
export const cancelVisit = (visit: AppointOrderRecord, question: string) =>
  cancelPaid(
    visit,
    String(visit.subOrderNos?.[0] ?? visit.orderNo ?? ''),
    question,
    appConfig.appointCallbackUrl,
  )
