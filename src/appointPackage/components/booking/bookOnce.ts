import { mayCancel } from '@/components/payment/doubts'
import { orderOnce, prefersFormer, stateOf, type PlacedOrder } from '@/components/payment/orderOnce'
import {
  forgetPurchase,
  isDoubtful,
  nameOf,
  noteCancelled,
  purchasesAbout,
} from '@/components/payment/purchases'
import { inTurn } from '@/platform/turns'
import {
  orderCancel,
  orderNew,
  type AppointPlaceOrderRequest,
  type NewOrder,
  type OrderConfirmLine,
  type Params,
} from '@/utils/api'
import { appoint, appointmentOf, mayBookAgain, ownVisits } from './appointments'
import { isAtHome } from './booking'

interface Visit {
  /** What is ordered. */
  bill: Params
  lines: OrderConfirmLine[]
  schedulingId: string
  /** Only one can have that time. */
  alone?: boolean
  /** What the user pays for it. */
  price: number | string
  /** The appointment that the order pays for. */
  requestFor: (order: NewOrder) => AppointPlaceOrderRequest
}

/** What is done, whenever it is. */
const serviceIn = ({ lines }: Visit) =>
  nameOf(lines.map(({ spuId, skuId, quantity }) => [spuId, skuId, quantity]))

/** What tells one booking from another: whoever comes back and changes something else means a new one. */
function wantedIn(visit: Visit) {
  const { name, phoneTel, remark, serviceType, address, skuId, packageCard } = visit.requestFor({
    id: '',
    isPay: '',
  })
  const { remarkItems: answers } = visit.bill
  const place = isAtHome(serviceType ?? 0) && address
  const { schedulingId } = visit
  return {
    service: serviceIn(visit),
    schedulingId,
    name,
    phoneTel,
    remark,
    place,
    skuId,
    packageCard,
    answers,
  }
}

/**
 * The user's former order of the same service for the same time, with another contact, say, or without a coupon. It makes
 * room for the new one, unless money may be on its way to it, or the user would rather pay it: then it stays, and is
 * given. `declined`: nothing is to be ordered. They have been asked about the `unwanted` one.
 */
async function formerOrder(visit: Visit, unwanted?: string): Promise<NewOrder | 'declined' | undefined> {
  const visits = await ownVisits(visit.schedulingId)
  if (!(await mayBookAgain(visits))) return 'declined'
  for (const { isSettled, projectId, order } of visits) {
    const isOther = projectId && !visit.lines.some(({ spuId }) => spuId === String(projectId))
    if (isSettled || isOther || !order) continue
    const { id, orderNo } = order
    const stays =
      isDoubtful(orderNo) || (id !== unwanted && (await prefersFormer(order.paymentPrice, visit.price)))
    if (stays === undefined) return 'declined'
    if (stays) return { id, isPay: '0', orderNo }
    // A wallet that said "cancelled" may have taken its money.
    if (!(await mayCancel(orderNo))) return 'declined'
    await orderCancel(id)
    noteCancelled(id)
  }
  return undefined
}

/** An order of the same service at the same price whose time the shop has refused: it can have another. */
async function freeOrder(visit: Visit): Promise<PlacedOrder<NewOrder> | undefined> {
  for (const { orderId, order, visit: booked, bought } of purchasesAbout<NewOrder>(serviceIn(visit))) {
    if (!orderId || !order || booked || Number(bought?.price) !== Number(visit.price)) continue
    const state = await stateOf(orderId)
    if (state === 'open' || state === 'paid')
      return { id: orderId, outTradeNo: order.orderNo, order, paid: state === 'paid' }
    noteCancelled(orderId)
  }
  return undefined
}

async function standingOrder(
  visit: Visit,
  unwanted?: string,
): Promise<PlacedOrder<NewOrder> | 'declined' | undefined> {
  const former = visit.alone ? await formerOrder(visit, unwanted) : undefined
  if (former === 'declined') return former
  return former ? { id: former.id, outTradeNo: former.orderNo, order: former } : freeOrder(visit)
}

async function newOrder({ bill }: Visit): Promise<PlacedOrder<NewOrder>> {
  const { id = '', isPay = '0', orderNo, orderIds, orders } = (await orderNew(bill)).data ?? {}
  return { id, outTradeNo: orderNo, order: { id, isPay, orderNo, orderIds, orders } }
}

interface BookedVisit {
  order: NewOrder
  paid: boolean
  appointmentId: string
}

async function book(visit: Visit): Promise<BookedVisit | undefined> {
  const { schedulingId, requestFor, lines, price } = visit
  let isNew = false
  const found = await orderOnce<NewOrder>({
    wanted: wantedIn(visit),
    about: serviceIn(visit),
    bought: { name: lines[0]?.spuName, price },
    question: 'orderConfirm.maybePlaced',
    async place(unwanted) {
      const standing = await standingOrder(visit, unwanted)
      if (standing) return standing === 'declined' ? undefined : standing
      isNew = true
      return newOrder(visit)
    },
  })
  if (!found) return undefined
  const { order, paid } = found
  const standing = isNew ? undefined : await appointmentOf(order.id, schedulingId)
  if (standing?.others) {
    // That order is for another time after all.
    forgetPurchase(order.id)
    return book(visit)
  }
  const appointmentId =
    standing?.id ?? (await appoint(requestFor(order), { orderId: order.id, isPaid: paid }))
  return appointmentId === undefined ? undefined : { order, paid, appointmentId }
}

/**
 * Has a visit ordered and booked, once, whatever gets lost on the way and however often the user comes back. Nothing
 * when the shop refuses either. Whoever goes back before the answer and books another time waits for it: its order is
 * for the first.
 */
export const bookOnce = (visit: Visit) => inTurn('booking', () => book(visit))
