import { ledger } from '@/app/ledger'
import { t } from '@/app/translator'
import { isOn } from '@/common/isCode'
import { isCancelled, isPaid, orderIn } from '@/components/orders/codes'
import { askHere } from '@/components/use/askHere'
import { showModal, showToast } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import {
  attempt,
  enrollActivity,
  getActivityList,
  hasCode,
  inBackground,
  isRefused,
  isUnanswered,
  listOf,
  orderGet,
  type ApiReply,
  type EnrolRequest,
} from '@/utils/api'
import { isDoubtful, mayHaveMoney, noteDelivered, purchaseBy } from './purchases'
import { questionOf } from './questions'

/**
 * What users have filled in for places in an activity, by the order that pays for them: the enrolment follows the
 * payment, and two orders may wait for theirs.
 */
const enrolments = ledger<Kept>('enrollData', { days: 30 })

interface Kept {
  request: EnrolRequest
  /** It was sent without an answer: the people may be enrolled. */
  isSent?: true
  /** Its people know that they have paid and aren't enrolled. */
  isRefused?: true
}

/**
 * Names and numbers of people stay on the phone for a day, in which their order can be paid, and longer only if its money
 * may have gone: a wallet that says "cancelled" can take it all the same.
 */
const keep = (orderId: string, kept: Kept) =>
  void enrolments.note(orderId, kept, mayHaveMoney(orderId) || purchaseBy(orderId)?.isTold ? undefined : 1)

export const keepEnrolment = (request: EnrolRequest) => keep(String(request.orderId), { request })

/** The places of an order may be paid for from now on. */
export function keepForPayment(orderId: string) {
  const kept = enrolments.find(orderId)
  if (kept) enrolments.note(orderId, kept)
}
/** They haven't been, as far as the phone knows. */
export function keepWhilePayable(orderId: string) {
  const kept = enrolments.find(orderId)
  if (kept) keep(orderId, kept)
}

const openFor = (activityId?: string) =>
  enrolments.open().filter(({ data }) => !activityId || data.request.acvitityId === activityId)

/** The order for places in an activity whose payment may be on its way, if there is one. */
export const orderUnderWay = (activityId: string) => openFor(activityId).find(({ id }) => isDoubtful(id))?.id

/** The orders whose people are enrolled. Their cashier may be opened again. */
const enrolled = () => getStorage<string[]>('enrolledOrders') || []

export const hasEnrolment = (orderId: string) =>
  Boolean(enrolments.find(orderId)) || enrolled().includes(orderId)

async function isEnrolled({ request }: Kept) {
  const { data } = await getActivityList({ id: request.acvitityId })
  return isOn(listOf(data?.records)[0]?.isSignUp)
}

/** Asks whoever has enrolled on another phone meanwhile whether they want to pay for these places, too. */
export async function mayPayPlaces(orderId: string): Promise<boolean> {
  const kept = enrolments.find(orderId)
  if (!kept || !(await inBackground(() => isEnrolled(kept)))) return true
  const { confirm } = await askHere({
    title: t('shopDetail.Tips'),
    content: t('pay.enrolled'),
    confirmText: t('courses.payAllTheSame'),
  })
  return confirm
}

async function send(orderId: string, kept: Kept) {
  try {
    const reply = await enrollActivity(kept.request)
    if (!hasCode(reply, 0)) return await Promise.reject(reply)
  } catch (failure) {
    if (isUnanswered(failure)) enrolments.note(orderId, { ...kept, isSent: true })
    throw failure
  }
}

const enrol = (orderId: string) =>
  enrolments.deliver(orderId, async (kept) => {
    // What the server has already it would refuse, or take twice.
    if (!kept.isSent || !(await isEnrolled(kept))) await send(orderId, kept)
    setStorage('enrolledOrders', [orderId, ...enrolled()].slice(0, 10))
    // Whoever gives the places up and enrols again needs another order.
    noteDelivered(orderId)
    return true
  })

/** Enrols the people for whom this order has paid, once, and gives whether they are enrolled. */
export async function enrolPaid(orderId: string): Promise<boolean> {
  try {
    await enrol(orderId)
  } catch (failure) {
    if (failure instanceof Error) throw failure
    // Every other refusal has been shown.
    if (hasCode(failure as ApiReply, 200)) showToast('报名活动失败')
    return false
  }
  const isDone = enrolled().includes(orderId)
  if (!isDone) showToast('报名活动失败')
  return isDone
}

async function enrolIfPaid(orderId: string): Promise<void> {
  const order = orderIn((await orderGet(orderId)).data)
  if (!order) return
  // Its record may learn of the money later than its payer has.
  const isTold = purchaseBy(orderId)?.isTold && !isCancelled(order)
  const paid =
    isPaid(order) || isTold || (mayHaveMoney(orderId) && (await questionOf(order.orderNo)()).data === true)
  if (paid && (await enrol(orderId))) showToast('报名活动成功')
  // Money that is on its way counts, even after the time to pay.
  if (!paid && isCancelled(order) && !isDoubtful(orderId)) enrolments.settle(orderId)
}

/** Says once that nobody is enrolled though it is paid, and leads to where the form can be corrected. */
async function tellRefusal(orderId: string, kept: Kept) {
  enrolments.note(orderId, { ...kept, isRefused: true })
  const { confirm } = await showModal({
    title: t('shopDetail.Tips'),
    content: t('pay.notEnrolled'),
    cancelText: t('goodsDetail.determines'),
    confirmText: t('pay.enrolAgain'),
  })
  const { acvitityId: id } = kept.request
  if (confirm) await attempt(push('/activePackage/pages/activity/activityList/detail', { id }))
}

/** For whoever has left the cashier between the payment and the enrolment. */
export async function deliver(orderId: string): Promise<void> {
  try {
    await enrolIfPaid(orderId)
  } catch (failure) {
    const kept = enrolments.find(orderId)
    if (!isRefused(failure) || !kept || kept.isRefused) throw failure
    await tellRefusal(orderId, kept)
  }
}

/** Delivers what is open, of one activity or of all, and gives whether anybody has been enrolled. */
export async function catchUp(activityId?: string): Promise<boolean> {
  const open = openFor(activityId)
  for (const { id } of open) await inBackground(() => enrolIfPaid(id))
  return open.some(({ id }) => enrolled().includes(id))
}
