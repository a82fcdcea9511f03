import { t } from '@/app/translator'
import { prefersFormer } from '@/components/checkout/formerOrder'
import { mayOrder, noteSent } from '@/components/checkout/unansweredOrder'
import { hasBegun } from '@/components/payment/begunPayments'
import { noteUsed, orderOnce } from '@/components/payment/keptOrders'
import { showToast } from '@/platform/dialogs'
import { inTurn } from '@/platform/turns'
import {
  isUnanswered,
  orderCancel,
  orderNew,
  type AppointPlaceOrderRequest,
  type NewOrder,
  type OrderConfirmLine,
} from '@/utils/api'
import { appoint, appointmentOf, mayBookAgain, ownVisits } from './appointments'
import { isAtHome } from './booking'

interface Visit {
  /** What is ordered. */
  bill: object
  lines: OrderConfirmLine[]
  schedulingId: string
  /** Only one can have that time. */
  alone?: boolean
  /** What the user pays for it. */
  price?: number | string
  /** The appointment that the order pays for. */
  requestFor: (order: NewOrder) => AppointPlaceOrderRequest
}

/** What tells one booking from another: whoever comes back and changes something else means a new one. */
function keyOf({ bill, schedulingId, requestFor }: Visit) {
  const { name, phoneTel, remark, serviceType, address, skuId } = requestFor({ id: '', isPay: '' })
  const place = isAtHome(serviceType ?? 0) && address
  return { ...bill, schedulingId, name, phoneTel, remark, place, skuId }
}

/**
 * The user's former order of the same service for the same time, with another contact, say, or without a coupon. It makes
 * room for the new one, unless money may be on its way to it, or the user would rather pay it: then it stays, and is
 * given. `declined`: nothing is to be ordered.
 */
async function formerOrder(visit: Visit): Promise<NewOrder | 'declined' | undefined> {
  const visits = await ownVisits(visit.schedulingId)
  if (!(await mayBookAgain(visits))) return 'declined'
  for (const { isSettled, projectId, order } of visits) {
    const isOther = projectId && !visit.lines.some(({ spuId }) => spuId === String(projectId))
    if (isSettled || isOther || !order) continue
    const { id, orderNo } = order
    const stays = hasBegun(orderNo) || (await prefersFormer(order, visit.price))
    if (stays === undefined) return 'declined'
    if (stays) return { id, isPay: '0', orderNo }
    await orderCancel(id)
  }
  return undefined
}

/** Orders the service; nothing when the server refuses it, or doesn't answer. */
async function order({ bill, lines }: Visit) {
  if (!(await mayOrder(lines))) return undefined
  const sent = noteSent(lines)
  try {
    const { data } = await orderNew({ ...bill })
    if (!data?.id) return void showToast(t('goodsDetail.networkBusy'))
    const { id, isPay, orderNo, orderIds, orders } = data
    sent.taken(orderNo ?? id)
    return { id, order: { id, isPay, orderNo, orderIds, orders } }
  } catch (failure) {
    if (failure instanceof Error) throw failure
    if (!isUnanswered(failure)) sent.refused()
    return undefined
  }
}

/**
 * The order for a visit: the one that this time has been booked with before, or one whose appointment the shop has
 * refused, or a new one.
 */
async function orderFor(visit: Visit) {
  const { bill } = visit
  let isNew = false
  let paid = false
  const found = await orderOnce(keyOf(visit), async () => {
    const former = visit.alone ? await formerOrder(visit) : undefined
    if (former === 'declined') return undefined
    if (former) return { id: former.id, order: former }
    const free = await orderOnce(bill, () => {
      isNew = true
      return order(visit)
    })
    paid = free?.paid ?? false
    return free && { id: free.order.id, order: free.order }
  })
  return found && { order: found.order, paid: found.paid || paid, isNew }
}

interface BookedVisit {
  order: NewOrder
  paid: boolean
  appointmentId: string
}

async function book(visit: Visit): Promise<BookedVisit | undefined> {
  const { bill, schedulingId, requestFor } = visit
  const found = await orderFor(visit)
  if (!found) return undefined
  const { order, paid, isNew } = found
  const standing = isNew ? undefined : await appointmentOf(order.id, schedulingId)
  if (standing?.others) {
    // That order is for another time after all.
    noteUsed(bill)
    noteUsed(keyOf(visit))
    return book(visit)
  }
  const appointmentId =
    standing?.id ?? (await appoint(requestFor(order), { orderId: order.id, isPaid: paid }))
  if (appointmentId === undefined) return undefined
  noteUsed(bill)
  return { order, paid, appointmentId }
}

/**
 * Has a visit ordered and booked, once, whatever gets lost on the way and however often the user comes back. Nothing
 * when the shop refuses either. Whoever goes back before the answer and books another time waits for it: its order is
 * for the first.
 */
export const bookOnce = (visit: Visit) => inTurn('booking', () => book(visit))
