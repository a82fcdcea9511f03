/*
 * Books visits and tickets against the places of the schedules and moves them on as time passes.
 * There is no timer: reading the list through appointments runs passTime over it, which follows
 * the order that pays and takes a step that is due. Placing resolves the slots, checks the order,
 * chooses places, takes them and then records the appointment, so a refusal comes before any place
 * is taken. Cancelling gives the places back, whether the user asks for it or the order was
 * closed. Code that needs a current status has to start from appointments or appointmentBy.
 */
import type { Context } from 'hono'
import * as orders from './orders/book.ts'
import { bookedVisits } from './orders/history.ts'
import { fen, yuan } from './orders/money.ts'
import { found, Refusal } from './refusal.ts'
import { isFree, partyBy, slotBy, slotsOf, takePlaces, today, visitsOf, type Slot } from './schedules.ts'
import { userById } from './session.ts'
import { goods, type Spu } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import { shops } from './tenant/shops.ts'
import { technicians } from './tenant/technicians.ts'
import { newUser, type User } from './tenant/users.ts'
import { part, worldOf } from './world.ts'

/** How something that pays for an appointment stands. */
type PaidState = 'open' | 'paid' | 'closed'

export interface Appointment {
  id: string
  userId: string
  userName: string
  shopId: string
  /** The places that it takes. */
  slots: Slot[]
  start: number
  end: number
  /** Who performs it, as a list; a ticket is nobody's. */
  appointId: string
  project: string
  projectId: string
  goodsName: string
  contact: string
  phone: string
  remark: string
  atHome: boolean
  address: string
  price: number | string
  /** What pays for it, by its number. */
  orderNo: string
  subOrderNos: string[]
  /** 0 while it waits for the payment; otherwise as the servers count. */
  status: number
  /**
   * When the status began. Infinity, as in the history, keeps `steps` from moving it on.
   */
  since: number
  placedAt: number
  paidAt: number | null
  commentId: string | null
}

/** `AppointPlaceOrderRequest`, as far as it is read. */
export interface AppointmentRequest {
  shopId?: string
  name?: string
  phoneTel?: string
  remark?: string
  /** The ids of all slots. */
  schedulingId: string
  project?: string
  projectId?: string
  /** 3: a ticket. */
  orderType?: string | number
  appointId?: string
  serviceType?: string | number
  address?: string | null
  goodsList?: { goodsName?: string }[]
  orderNo?: string
  salesPrice?: number | string
  serviceTime?: string | number
  /** The shop picks somebody of these plans. */
  shopPlanId?: string
  skuId?: { sku_code: string }[]
}

const second = 1000
const hour = 3600 * second
const day = 24 * hour
const cancelled = 5

/** The shop accepts an appointment soon, and is quick to serve: what comes after a status, and when. */
const steps: Record<number, [next: number, after: number]> = {
  1: [2, 20 * second],
  3: [4, 30 * second],
  9: [10, 30 * second],
  10: [4, 30 * second],
}

/** 2: without orders; those appointments are counted in another way. */
export const appointModel = (c: Context) => (worldOf(c).booking === 'unpaid' ? 2 : 1)

/** The tenant's setting "appointment". */
export function appointmentSetting(c: Context) {
  const { booking } = worldOf(c)
  const modes = { unpaid: ['normal'], multiShop: ['normal', 'multiShop'] }[booking as string] ?? [booking]
  return { modes, enableShareTechnician: booking === 'share', orderOnlyToStore: false }
}

/**
 * The list starts undefined because building the history needs the request, which this function
 * does not get.
 */
const book = part(() => ({
  list: undefined as Appointment[] | undefined,
  count: 100,
  /** What else than the mall's orders can pay, by its number. */
  others: new Map<string, () => PaidState>(),
}))

/** Lets something pay for appointments that is no order of the mall. */
export const acceptOrder = (c: Context, orderNo: string, state: () => PaidState) =>
  void book(c).others.set(orderNo, state)

/**
 * A number given to `acceptOrder` goes before the mall's orders. An unknown user or order counts
 * as closed, and so does a purchase whose orders all have status 5 or 6; a single order in another
 * status is enough to keep it alive.
 */
function paidState(c: Context, userId: string, orderNo: string): PaidState {
  const other = book(c).others.get(orderNo)
  if (other) return other()
  const user = userById(c, userId)
  const purchase = user && orders.purchaseBy(c, user, orderNo)
  if (!purchase || purchase.orders.every(({ status }) => status === '5' || status === '6')) return 'closed'
  return purchase.paidAt ? 'paid' : 'open'
}

/** What the demo user has booked so far: something for every tab. */
function history(c: Context): Appointment[] {
  const user = newUser('13800138000')
  const { booking } = worldOf(c)
  const tickets = booking === 'baby'
  const shop = shops[2]!
  const [care, massage] = ['深层补水护理', '肩颈舒缓'].map((name) =>
    goods.find((spu) => spu.name.startsWith(name))!,
  ) as [Spu, Spu]
  const visit = (
    number: number,
    ahead: number,
    status: number,
    spu: Spu,
    more: Partial<Appointment> = {},
  ) => {
    const { appointId } = technicians[number % 3]!
    const slots = slotsOf(partyBy(tickets ? visitsOf(shop.id) : appointId), today() + ahead).slice(2, 4)
    // Placed a day ago if the visit is today or later, otherwise a day before it: a visit 9 days
    // back was placed 10 days ago.
    const placedAt = Date.now() + (Math.min(ahead, 0) - 1) * day
    // Past and cancelled visits take no places; the others must, because `cancel` will give them
    // back.
    if (status !== cancelled && ahead >= 0)
      takePlaces(
        c,
        slots.map((slot) => slot.id),
        1,
      )
    return {
      id: id('appointment', number),
      userId: user.id,
      userName: user.nickName,
      shopId: shop.id,
      slots,
      start: slots[0]!.start,
      end: slots[1]!.end,
      appointId: tickets ? '' : appointId,
      project: spu.name,
      projectId: spu.id,
      goodsName: '',
      contact: '陈小满',
      phone: user.phone,
      remark: number % 2 ? '皮肤有点敏感，力度轻一些' : '',
      atHome: false,
      address: '',
      price: spu.priceDown,
      orderNo: '',
      subOrderNos: [],
      status,
      since: Infinity,
      placedAt,
      paidAt: booking === 'unpaid' ? null : placedAt + 40_000,
      commentId: null,
      ...more,
    }
  }
  const over = [
    visit(11, -9, 4, care),
    visit(12, -38, 4, massage, { commentId: id('appraisal', 700_001) }),
    visit(13, -20, cancelled, care),
  ]
  if (booking === 'unpaid')
    return [visit(14, 2, 8, massage), visit(15, 0, 9, care), visit(16, -1, 10, massage), ...over]
  // These visits take their price and times of payment from a demo order, and are left out if
  // there is none. The first is tomorrow with status 2, the second in two days with status 1.
  const booked = bookedVisits.flatMap((visitId, at) => {
    const { order, purchase } =
      orders.ordersOf(c, user).find((entry) => entry.order.subscribeNo === visitId) ?? {}
    return order && purchase
      ? visit(at + 1, at + 1, 2 - at, at ? massage : care, {
          orderNo: purchase.orderNo,
          subOrderNos: [order.id],
          price: order.amounts.paymentPrice,
          placedAt: purchase.createdAt,
          paidAt: purchase.paidAt,
        })
      : []
  })
  return [...booked.toReversed(), visit(17, -3, 3, care), ...over]
}

/**
 * An appointment may pass here once, or its places would be given back twice. The callers see to
 * that by checking the status first.
 */
function cancel(c: Context, one: Appointment) {
  takePlaces(
    c,
    one.slots.map((slot) => slot.id),
    -1,
  )
  Object.assign(one, { status: cancelled, since: Date.now() })
}

function passTime(c: Context, one: Appointment) {
  const now = Date.now()
  // Up to status 2 a closed order takes the appointment with it; from 3 on the order is not asked
  // any more.
  if (one.orderNo && one.status < 3) {
    const state = paidState(c, one.userId, one.orderNo)
    if (state === 'closed') return cancel(c, one)
    if (state === 'paid' && !one.status) Object.assign(one, { status: 1, since: now, paidAt: now })
  }
  const [next, after] = steps[one.status] ?? [0, Infinity]
  // One step a call, counted from when it was due and not from now. Status 9 read after 70 seconds
  // becomes 10 as of second 30, and the next reading makes it 4 as of second 60.
  if (now >= one.since + after) Object.assign(one, { status: next, since: one.since + after })
}

/** All appointments as they are by now, the newest first. */
export function appointments(c: Context): Appointment[] {
  const kept = book(c)
  kept.list ??= history(c)
  for (const one of kept.list) passTime(c, one)
  return kept.list
}

export const appointmentBy = (c: Context, appointmentId: string | undefined) =>
  found(
    appointments(c).find((one) => one.id === appointmentId),
    '预约单不存在',
  )

const taken = '该时段已被预约，请重新选择时间'

/** A ticket takes one place of its period. */
const ofTicket = (c: Context, slots: Slot[]) => [
  found(
    slots.find((slot) => isFree(c, slot)),
    '当前时间段票已售罄！',
  ),
]

const tooShort = '预约时长不足'

/** The shop picks one person for the whole visit. */
function ofAnybody(c: Context, slots: Slot[], { serviceTime }: AppointmentRequest) {
  // Slots of several people share their starts. Three people with 15:00 and 15:30 give six slots
  // but two starts, which is 60 minutes at a step of 30.
  const starts = new Set(slots.map(({ start }) => start))
  if (starts.size * slots[0]!.party.step < Number(serviceTime ?? 0)) throw new Refusal(tooShort)
  const free = slots.filter((slot) => isFree(c, slot))
  // For each free slot, all free slots of the same person. A run as long as the number of starts
  // means that this person is free throughout; the first such run wins.
  const runs = free.map(({ party }) => free.filter((slot) => slot.party === party))
  return found(
    runs.find((run) => run.length === starts.size),
    taken,
  )
}

function ofNamed(c: Context, slots: Slot[], { appointId, serviceTime }: AppointmentRequest) {
  if (!slots.every((slot) => isFree(c, slot))) throw new Refusal(taken)
  const parties = new Set(slots.map(({ party }) => party))
  const named = String(appointId ?? '').split(',')
  if (![...parties].every((party) => named.includes(party.appointId))) throw new Refusal('预约信息有误')
  // The people named serve side by side: four slots for two people at a step of 30 are 60 minutes,
  // not 120.
  const minutes = (slots.length / parties.size) * slots[0]!.party.step
  if (minutes < Number(serviceTime ?? 0)) throw new Refusal(tooShort)
  return slots
}

/** An order pays for one appointment only. */
function checkOrder(c: Context, user: User, orderNo: string, isPaid: boolean) {
  const state = paidState(c, user.id, orderNo)
  if (state === 'closed') throw new Refusal('订单不存在或已取消')
  if (isPaid && state !== 'paid') throw new Refusal('订单尚未支付')
  // A cancelled appointment does not count, so an order that is still alive can pay for another
  // one.
  if (appointments(c).some((one) => one.orderNo === orderNo && one.status !== cancelled))
    throw new Refusal('该订单已经预约过了')
}

export function placeAppointment(
  c: Context,
  user: User,
  request: AppointmentRequest,
  { isPaid = false } = {},
): Appointment {
  const slots = request.schedulingId.split(',').filter(Boolean).map(slotBy)
  if (!slots.length) throw new Refusal('请选择预约时间')
  const isTicket = Number(request.orderType) === 3
  // Whoever has a ticket may come at any time of its period.
  const isOver = isTicket
    ? slots.every(({ end }) => end <= Date.now())
    : slots.some(({ start }) => start < Date.now())
  if (isOver) throw new Refusal('当前时段不可预约')
  // Read before places are chosen, as this also gives back the places of appointments whose orders
  // have been closed meanwhile.
  const list = appointments(c)
  const purchase = request.orderNo ? orders.purchaseBy(c, user, request.orderNo) : undefined
  // The purchase's own number is kept, so that `checkOrder` recognises the order however the
  // request named it. A number that the mall does not know stays as it came.
  const orderNo = purchase?.orderNo ?? request.orderNo ?? ''
  if (orderNo) checkOrder(c, user, orderNo, isPaid)
  else if (appointModel(c) === 1) throw new Refusal('请先下单')

  // Each of the three refuses by throwing, before anything is taken. They hold different places:
  // one for a ticket, one person's run, or all the slots asked for.
  const places = isTicket
    ? ofTicket(c, slots)
    : request.shopPlanId
      ? ofAnybody(c, slots, request)
      : ofNamed(c, slots, request)
  takePlaces(
    c,
    places.map((slot) => slot.id),
    1,
  )
  const now = Date.now()
  // The times span all the slots asked for, while `slots` has just the places taken: a ticket for
  // a whole afternoon holds one place, yet runs from the first start to the last end.
  const one: Appointment = {
    id: id('appointment', ++book(c).count),
    userId: user.id,
    userName: user.nickName,
    shopId: String(request.shopId ?? ''),
    slots: places,
    start: Math.min(...slots.map(({ start }) => start)),
    end: Math.max(...slots.map(({ end }) => end)),
    appointId: isTicket ? '' : [...new Set(places.map(({ party }) => party.appointId))].join(','),
    project: request.project ?? '',
    projectId: String(request.projectId ?? ''),
    goodsName: request.skuId?.[0]?.sku_code ?? request.goodsList?.[0]?.goodsName ?? '',
    contact: request.name ?? '',
    phone: request.phoneTel ?? user.phone,
    remark: request.remark ?? '',
    atHome: Number(request.serviceType) === 2,
    address: request.address ?? '',
    price: request.salesPrice ?? '',
    orderNo,
    subOrderNos: purchase?.orders.map((order) => order.id) ?? [],
    status: orderNo ? 0 : 8,
    since: now,
    placedAt: now,
    paidAt: null,
    commentId: null,
  }
  for (const order of purchase?.orders ?? []) order.subscribeNo = one.id
  list.unshift(one)
  // An order that is paid already brings the appointment to status 1 before it is returned.
  passTime(c, one)
  return one
}

/** Where it needs no order, the user cancels it here; otherwise its order is cancelled. */
export function cancelAppointment(c: Context, user: User, one: Appointment) {
  // Placing without an order gives 8, and the scan makes it 9; an appointment with an order goes
  // through other statuses.
  if (one.userId !== user.id || ![8, 9].includes(one.status)) throw new Refusal('当前状态不能取消')
  cancel(c, one)
}

/** Somebody of the shop has scanned the code. */
export function writeOff(c: Context, one: Appointment) {
  if (![1, 2, 8].includes(one.status)) throw new Refusal('该预约不能核销')
  // `since` starts anew, so the next step counts from the scan: 3 becomes 4 after 30 seconds, and
  // 9 becomes 10.
  Object.assign(one, { status: one.status === 8 ? 9 : 3, since: Date.now() })
  const payer = userById(c, one.userId)
  if (payer && one.orderNo) orders.serve(c, payer, one.orderNo)
}

/** Free until two hours before; afterwards the shop keeps a half. What was paid it is told. */
export function refundFor(one: Appointment, cost: string | undefined): number {
  const amount = fen(cost)
  // Exactly two hours is not enough for the full amount. The half is rounded down to a whole fen:
  // of 99.99 the user gets 49.99 back.
  return yuan(one.start - Date.now() > 2 * hour ? amount : Math.floor(amount / 2))
}
