import { ledger } from '@/app/ledger'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { showToast } from '@/platform/dialogs'
import {
  appointOrderPage,
  appointOrderPaySuccess,
  appointOrderPlaceOrder,
  hasCode,
  isUnanswered,
  sendOnce,
  type AppointPlaceOrderRequest,
} from '@/utils/api'

interface Asked {
  schedulingId: string
  /** Missing while the server hasn't answered. */
  id?: string
}

/** Appointments by the order that pays for them: whoever comes back to the booking has one already. */
const asked = ledger<Asked>('appointments', { days: 1 })

/** Whether a time is taken by an appointment of the user's own, which may still have to be paid. */
export const isOwn = (schedulingId: string) =>
  asked.open().some(({ data }) => data.schedulingId === schedulingId)

/** The orders with which the user has asked for a time lately. */
export const ordersFor = (schedulingId: string) =>
  asked.open().flatMap(({ id, data }) => (data.schedulingId === schedulingId ? id : []))

/** The appointment that an order pays for, whether its answer has come or not. `others`: at another time. */
export async function appointmentOf(
  orderId: string,
  schedulingId: string,
): Promise<{ id: string; others: boolean } | undefined> {
  const known = asked.find(orderId)
  const { data } = await appointOrderPage(known?.id ? { orderId: known.id } : { parentId: orderId })
  const records = data?.records ?? []
  const standing = records.find(({ status }) => !isCode(status, 5))
  // What isn't listed yet still stands.
  const id = standing ? String(standing.orderId) : records.length ? undefined : known?.id
  return id ? { id, others: Boolean(known) && known!.schedulingId !== schedulingId } : undefined
}

/** Gives the id of the new appointment. Rejects when the shop refuses it, or doesn't answer. */
async function send(request: AppointPlaceOrderRequest, isPaid: boolean): Promise<string> {
  const reply = isPaid
    ? await appointOrderPaySuccess({ ...request })
    : await appointOrderPlaceOrder({ ...request })
  if (!hasCode(reply, 0)) {
    showToast('预约失败')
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
  const { schedulingId } = request
  const refused = orderId ? asked.note(orderId, { schedulingId }) : undefined
  let id: string | undefined
  try {
    const booking = () => send(request, isPaid)
    // Without an order only the user can know whether a lost request was taken.
    id = await (orderId ? booking() : sendOnce(`booking ${schedulingId}`, booking, 'booking.maybePlaced'))
  } catch (failure) {
    if (failure instanceof Error) throw failure
    if (!isUnanswered(failure)) refused?.()
  }
  if (id === undefined) return undefined
  if (orderId) asked.note(orderId, { schedulingId, id })
  showToast('预约成功')
  return id
}

/** The same for an order that stands already: the visit that it pays for is not booked again. */
export async function appointOnce(
  request: AppointPlaceOrderRequest,
  payer: { orderId: string; isPaid: boolean },
): Promise<string | undefined> {
  const standing = await appointmentOf(payer.orderId, request.schedulingId)
  if (standing?.others) showToast(t('booking.bookedBefore'))
  return standing?.id ?? appoint(request, payer)
}
