import { ledger } from '@/app/ledger'
import { isOn } from '@/common/isCode'
import { isCancelled, isPaid, orderIn } from '@/components/orders/codes'
import { showToast } from '@/platform/dialogs'
import { getStorage, setStorage } from '@/platform/storage'
import {
  enrollActivity,
  getActivityList,
  hasCode,
  inBackground,
  isUnanswered,
  listOf,
  orderGet,
  type ApiReply,
  type EnrolRequest,
} from '@/utils/api'
import { endPurchase, hasBegun, isDoubtful } from './purchases'

/**
 * What users have filled in for places in an activity, by the order that pays for them: the enrolment follows the
 * payment, and two orders may wait for theirs.
 */
const enrolments = ledger<Kept>('enrollData', { days: 30 })

interface Kept {
  request: EnrolRequest
  outTradeNo: string
  /** It was sent without an answer: the people may be enrolled. */
  isSent?: true
}

/**
 * `outTradeNo` is the number by which its order is paid. Names and numbers of people don't stay on the phone for longer
 * than it can be, unless its payment begins.
 */
export const keepEnrolment = (request: EnrolRequest, outTradeNo: string) =>
  void enrolments.note(String(request.orderId), { request, outTradeNo }, 1)

function keepFor(days: number | undefined, orderId: string) {
  const kept = enrolments.find(orderId)
  if (kept) enrolments.note(orderId, kept, days)
}
/** Keeps an enrolment for as long as its places are owed: they may be paid for from now on. */
export const keepForPayment = (orderId: string) => keepFor(undefined, orderId)
/** They haven't been, and may never be. */
export const keepWhilePayable = (orderId: string) => keepFor(1, orderId)

const openFor = (activityId?: string) =>
  enrolments.open().filter(({ data }) => !activityId || data.request.acvitityId === activityId)

/** The order for places in an activity whose payment may be on its way, if there is one. */
export const orderUnderWay = (activityId: string) =>
  openFor(activityId).find(({ data }) => isDoubtful(data.outTradeNo))?.id

/** The orders whose people are enrolled. Their cashier may be opened again. */
const enrolled = () => getStorage<string[]>('enrolledOrders') || []

export const hasEnrolment = (orderId: string) =>
  Boolean(enrolments.find(orderId)) || enrolled().includes(orderId)

/** What the server has already it would refuse, or take twice. */
async function isThere({ request, isSent }: Kept) {
  const reply = isSent && (await getActivityList({ id: request.acvitityId }))
  return Boolean(reply && isOn(listOf(reply.data?.records)[0]?.isSignUp))
}

async function send(orderId: string, kept: Kept) {
  try {
    const reply = await enrollActivity({ ...kept.request })
    if (!hasCode(reply, 0)) return await Promise.reject(reply)
  } catch (failure) {
    if (isUnanswered(failure)) enrolments.note(orderId, { ...kept, isSent: true })
    throw failure
  }
}

const enrol = (orderId: string) =>
  enrolments.deliver(orderId, async (kept) => {
    if (!(await isThere(kept))) await send(orderId, kept)
    setStorage('enrolledOrders', [orderId, ...enrolled()].slice(0, 10))
    // Whoever gives the places up and enrols again needs another order.
    endPurchase(orderId, true)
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

/** For whoever has left the cashier between the payment and the enrolment. */
export async function deliver(orderId: string): Promise<void> {
  const order = orderIn((await orderGet(orderId)).data)
  if (order && isPaid(order) && (await enrol(orderId))) showToast('报名活动成功')
  // Money that is on its way counts, even after the time to pay.
  if (order && isCancelled(order) && !hasBegun(order.orderNo)) enrolments.settle(orderId)
}

/** Delivers what is open, of one activity or of all, and gives whether anybody has been enrolled. */
export async function catchUp(activityId?: string): Promise<boolean> {
  const open = openFor(activityId)
  for (const { id } of open) await inBackground(() => deliver(id))
  return open.some(({ id }) => enrolled().includes(id))
}
