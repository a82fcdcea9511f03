import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { awaitsPayment, isPaid as isOrderPaid, orderIn } from '@/components/orders/codes'
import { bookedVisits, noteVisit, purchaseBy } from '@/components/payment/purchases'
import { showModal, showToast } from '@/platform/dialogs'
import { inTurn } from '@/platform/turns'
import {
  appointOrderPage,
  appointOrderPaySuccess,
  appointOrderPlaceOrder,
  hasCode,
  inBackground,
  isUnanswered,
  listOf,
  sendOnce,
  orderNoPayGet,
  type AppointPlaceOrderRequest,
  type Id,
  type OrderInfo,
} from '@/utils/api'

/** Where the shop picks the technician, a time has the slots of all who are free, which change: one in common is enough. */
function isSameTime(one: string, other: string) {
  const slots = other.split(',')
  return one.split(',').some((slot) => slots.includes(slot))
}

/** The appointment that an order pays for, whether its answer has come or not. `others`: at another time. */
export async function appointmentOf(
  orderId: string,
  schedulingId: string,
): Promise<{ id: string; others: boolean } | undefined> {
  const known = purchaseBy(orderId)?.visit
  const { data } = await appointOrderPage(known?.id ? { orderId: known.id } : { parentId: orderId })
  const records = listOf(data?.records)
  const standing = records.find(({ status }) => !isCode(status, 5))
  // What isn't listed yet still stands.
  const id = standing ? String(standing.orderId) : records.length ? undefined : known?.id
  return id ? { id, others: Boolean(known) && !isSameTime(known!.schedulingId, schedulingId) } : undefined
}

interface OwnVisit {
  /** Nothing is left to pay. */
  isSettled: boolean
  /** The service, where it is known. */
  projectId?: Id
  /** What pays for it. */
  order?: OrderInfo
}

/** The visits that the user has booked at a time lately, and that still stand. */
export async function ownVisits(schedulingId: string): Promise<OwnVisit[]> {
  const visits: OwnVisit[] = []
  for (const { orderId, visit } of bookedVisits()) {
    if (!isSameTime(visit.schedulingId, schedulingId)) continue
    if (!(await appointmentOf(orderId, visit.schedulingId))) continue
    if (visit.withoutOrder) visits.push({ isSettled: true })
    else {
      const order = orderIn((await orderNoPayGet(orderId)).data)
      if (!order || !(isOrderPaid(order) || awaitsPayment(order))) continue
      // Its record may learn of the money later than its payer has.
      const isSettled = isOrderPaid(order) || Boolean(purchaseBy(orderId)?.isTold)
      visits.push({ isSettled, projectId: visit.projectId, order })
    }
  }
  return visits
}

/** Asks whoever has booked the same time already whether they want it once more, for a friend, say. */
export const mayBookAgain = async (visits: OwnVisit[]): Promise<boolean> =>
  !visits.some(({ isSettled }) => isSettled) ||
  (
    await showModal({
      title: t('shopDetail.Tips'),
      content: t('booking.bookedAlready'),
      confirmText: t('booking.bookAnother'),
    })
  ).confirm

/** Gives the id of the new appointment. Rejects when the shop refuses it, or doesn't answer. */
async function send(request: AppointPlaceOrderRequest, isPaid: boolean): Promise<string> {
  const reply = isPaid ? await appointOrderPaySuccess(request) : await appointOrderPlaceOrder(request)
  if (!hasCode(reply, 0)) {
    showToast(t('booking.failed'))
    return Promise.reject(reply)
  }
  const { data } = reply
  return String((typeof data === 'object' ? data?.orderId : data) ?? '')
}

interface Payer {
  /** The order that pays, if there is one. */
  orderId?: string
  isPaid?: boolean
}

/** Has a visit booked, and gives the id of its appointment; nothing when the shop refuses it. */
export async function appoint(
  request: AppointPlaceOrderRequest,
  { orderId, isPaid = false }: Payer,
): Promise<string | undefined> {
  const { schedulingId, projectId } = request
  if (orderId) noteVisit(orderId, { schedulingId, projectId })
  let id: string | undefined
  try {
    const booking = () => send(request, isPaid)
    // Without an order only the user can know whether a lost request was taken. If it was, its time looks like somebody
    // else's, and they take another.
    id = await (orderId ? booking() : sendOnce(`booking ${projectId}`, booking, 'booking.maybePlaced'))
  } catch (failure) {
    if (failure instanceof Error) throw failure
    if (!isUnanswered(failure) && orderId) noteVisit(orderId, undefined)
  }
  if (id === undefined) return undefined
  // An answer without it leaves it to the order.
  if (!id && orderId) id = (await inBackground(() => appointmentOf(orderId, schedulingId)))?.id ?? ''
  if (orderId) noteVisit(orderId, { schedulingId, projectId, id })
  else if (id) noteVisit(id, { schedulingId, id, withoutOrder: true })
  // An order that isn't paid yet loses its time again.
  if (isPaid || !orderId) showToast(t('appointSuccess.title'))
  return id
}

/** The same for an order that stands already: the visit that it pays for is not booked again. */
export const appointOnce = (
  request: AppointPlaceOrderRequest,
  payer: { orderId: string; isPaid: boolean },
): Promise<string | undefined> =>
  inTurn('booking', async () => {
    const standing = await appointmentOf(payer.orderId, request.schedulingId)
    if (standing?.others) showToast(t('booking.bookedBefore'))
    return standing?.id ?? appoint(request, payer)
  })
