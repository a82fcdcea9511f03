import { isPaid, orderIn } from '@/components/orders/codes'
import { showToast } from '@/platform/dialogs'
import { getStorage, setStorage } from '@/platform/storage'
import {
  attempt,
  enrollActivity,
  hasCode,
  inBackground,
  orderGet,
  type EnrolRequest,
  type PayableOrder,
} from '@/utils/api'
import { noteTold } from './keptOrders'

/**
 * What users have filled in for places in an activity, by the order that pays for them: the enrolment follows the
 * payment, and two orders may wait for theirs. Of a finished one only the numbers are kept.
 */
const kept = () => [getStorage<EnrolRequest | EnrolRequest[]>('enrollData') || []].flat()
const isOpen = ({ data }: EnrolRequest) => data.length > 0

const isOf = (orderId: string) => (one: EnrolRequest) => String(one.orderId) === orderId

export function keepEnrolment(enrolment: EnrolRequest) {
  const isSame = isOf(String(enrolment.orderId))
  setStorage('enrollData', [enrolment, ...kept().filter((one) => !isSame(one))].slice(0, 10))
}

export const hasEnrolment = (orderId: string) => kept().some(isOf(orderId))

async function post(orderId: string): Promise<boolean> {
  const enrolment = kept().find(isOf(orderId))
  if (enrolment && !isOpen(enrolment)) return true
  const reply = enrolment && (await attempt(enrollActivity({ ...enrolment })))
  if (!hasCode(reply, 0)) {
    // A refusal has been shown.
    if (reply || !enrolment) showToast('报名活动失败')
    return false
  }
  const isDone = isOf(orderId)
  setStorage(
    'enrollData',
    kept().map((one) => (isDone(one) ? { ...one, data: [] } : one)),
  )
  // Whoever gives the places up and enrols again needs another order.
  noteTold(orderId)
  return true
}

const underWay = new Map<string, Promise<boolean>>()
/** Enrols the people for whom this order has paid, once. */
export function enrolPaid(orderId: string): Promise<boolean> {
  const posting = underWay.get(orderId) ?? post(orderId).finally(() => underWay.delete(orderId))
  underWay.set(orderId, posting)
  return posting
}

/** For whoever has left the cashier between the payment and the enrolment: true when that is made up for now. */
export async function catchUp(activityId: string): Promise<boolean> {
  for (const one of kept()) {
    if (one.acvitityId !== activityId || !isOpen(one)) continue
    const reply = await inBackground(() => orderGet<PayableOrder | null>(one.orderId))
    const order = orderIn(reply?.data)
    if (!order || !isPaid(order) || !(await enrolPaid(String(one.orderId)))) continue
    showToast('报名活动成功')
    return true
  }
  return false
}
