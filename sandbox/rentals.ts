/*
 * Rents out devices by lessons of 45 minutes, with or without a partner. Loading the module enters
 * devices and partners as parties of the schedules, whose slots of 5 minutes tell what is free.
 * rent checks the wished time against those slots, stores the rental and registers its payment,
 * which pay then starts. A rental's state isn't stored: stateOf works it out from its times at
 * each call.
 */
import type { Context } from 'hono'
import { acceptOrder } from './appointments.ts'
import { awaitPayment, payableBy, receivePayments, startPayment } from './payments.ts'
import { found, Refusal } from './refusal.ts'
import { addParties, isFree, partyBy, slotAt, slotsOf, takePlaces, today } from './schedules.ts'
import { partners, points, type Device, type Partner, type Point } from './tenant/pianoRooms.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

const minute = 60_000
const day = 24 * 60 * minute
const step = 5
const lesson = 45

// Devices and partners share one run of numbers from 1000, since a slot's id is built from its
// party's number and two parties with the same number would share slots.
addParties(
  [
    ...points.flatMap(({ shopId, devices }) => devices.map(({ appointId }) => ({ appointId, shopId }))),
    ...partners.map(({ appointId }) => ({ appointId, shopId: points[0]!.shopId })),
  ].map((party, at) => ({
    ...party,
    number: 1000 + at,
    opens: 8 * 60,
    closes: 23 * 60,
    step,
    places: 1,
    busy: 10,
  })),
)

export interface Rental {
  orderNo: string
  userId: string
  point: Point
  device: Device
  partner?: Partner
  start: number
  end: number
  /** Yuan. */
  amount: number
  placedAt: number
  paidAt: number | null
}

/** A room waits so long for its payment. */
const patience = 15 * minute

/** 0 to be paid, 1 in effect, 2 over, -1 cancelled. */
export function stateOf({ paidAt, placedAt, end }: Rental): 0 | 1 | 2 | -1 {
  // Payment is asked first, so a paid rental can't turn into a cancelled one.
  if (paidAt) return end < Date.now() ? 2 : 1
  // No timer is needed: placed at 12:00 and unpaid, it is 0 until 12:15 and -1 after that.
  return placedAt + patience < Date.now() ? -1 : 0
}

export function deviceBy(deviceId: string) {
  for (const point of points)
    for (const device of point.devices) if (device.id === deviceId) return { point, device }
  throw new Refusal('设备不存在')
}

/** Of the demo user's, by the place of the room in the list of points. */
export const rentalNo = (point: number) => `QF20260000000${point}`

/** What the demo user has rented: a lesson with a partner, one that was never paid, and two on their own. */
function history(c: Context): Rental[] {
  const userId = newUser('13800138000').id
  // What more holds is spread last and so replaces the defaults, which describe a rental placed
  // two days ahead and paid a minute later.
  const rental = (
    at: number,
    ahead: number,
    hour: number,
    lessons: number,
    more: Partial<Rental>,
  ): Rental => {
    const { point, device } = deviceBy(points[at]!.devices[0]!.id)
    const midnight = new Date()
    midnight.setHours(0, 0, 0, 0)
    const start = midnight.getTime() + ahead * day + hour * 60 * minute
    return {
      orderNo: rentalNo(at),
      userId,
      point,
      device,
      start,
      end: start + lessons * lesson * minute,
      amount: point.price * lessons + (more.partner?.price ?? 0),
      placedAt: start - 2 * day,
      paidAt: start - 2 * day + minute,
      ...more,
    }
  }
  const next = rental(1, 1, 19, 1, { placedAt: Date.now() - day, paidAt: Date.now() - day + minute })
  // The other rentals are past, so this one alone takes slots. The slot that begins as the lesson
  // ends is included: 19:00 to 19:45 takes ten slots, the last until 19:50.
  takePlaces(
    c,
    slotsOf(partyBy(next.device.appointId), today() + 1)
      .filter(({ start }) => start >= next.start && start <= next.end)
      .map((slot) => slot.id),
    1,
  )
  // Newest first, an order that rent keeps by adding at the front.
  return [
    next,
    rental(0, -6, 20, 1, { partner: partners[0] }),
    rental(2, -13, 15, 2, {}),
    rental(3, -20, 10, 1, { paidAt: null }),
  ]
}

/**
 * Undefined until first use, because history needs the context to take its places.
 */
const book = part(() => ({ rentals: undefined as Rental[] | undefined }))
/** What is rented already takes its time as soon as somebody looks at a room. */
export const rentals = (c: Context) => (book(c).rentals ??= history(c))

export function rentalsOf(c: Context, userId: string) {
  receivePayments(c)
  return rentals(c).filter((one) => one.userId === userId)
}

/**
 * Searches the user's own rentals alone, so somebody else's order number is refused like an
 * unknown one.
 */
export const rentalBy = (c: Context, userId: string, orderNo: string) =>
  found(
    rentalsOf(c, userId).find((one) => one.orderNo === orderNo),
    '订单不存在',
  )

/** The lessons between two moments: what others have taken in between doesn't count, nor do lessons end with it. */
function lessonsBetween(c: Context, appointIds: string[], start: number, end: number) {
  // The slots come from the first party, the device, and a partner is checked at the same day and
  // place. That works because both have slots of the same length.
  const together = appointIds.map(partyBy)
  const free = Array.from({ length: 8 }, (_, ahead) => today() + ahead)
    .flatMap((one) => slotsOf(together[0]!, one))
    .filter((slot) => slot.start >= start && slot.start < end)
    .filter(({ day, place }) => together.every((party) => isFree(c, slotAt(party, day, place))))
  // The last free slot must end exactly at the end, or the result is 0. From 19:00 to 19:45, nine
  // free slots give 9 * 5 / 45 = 1; with one in the middle taken it is 8 * 5 / 45, a fraction that
  // rent refuses.
  return free.at(-1)?.end === end ? (free.length * step) / lesson : 0
}

interface Wish {
  device_sn: string
  str_time: string
  end_time: string
  service_template_id?: string
}

export function rent(c: Context, user: User, { device_sn, str_time, end_time, service_template_id }: Wish) {
  const { point, device } = deviceBy(device_sn)
  const partner = service_template_id
    ? found(
        partners.find(({ templateId }) => templateId === service_template_id),
        '陪练官不存在',
      )
    : undefined
  // With a T for the space the text is read as local time, which the slots are counted in as well.
  const [start, end] = [str_time, end_time].map((text) => new Date(text.replace(' ', 'T')).getTime()) as [
    number,
    number,
  ]
  // Written as a negation so that an unreadable time, which becomes NaN, is refused too.
  if (!(start >= Date.now())) throw new Refusal('预约时间已过，请重新选择')
  const lessons = lessonsBetween(
    c,
    [device, partner].flatMap((one) => one?.appointId ?? []),
    start,
    end,
  )
  if (lessons !== 1 && lessons !== 2) throw new Refusal('该时段已被预约，请重新选择时间')
  const rental: Rental = {
    orderNo: `QF${Date.now()}${rentals(c).length}`,
    userId: user.id,
    point,
    device,
    partner,
    start,
    end,
    amount: point.price * lessons + (partner?.price ?? 0),
    placedAt: Date.now(),
    paidAt: null,
  }
  rentals(c).unshift(rental)
  const { orderNo: no, amount } = rental
  awaitPayment(c, user, {
    no,
    amount,
    // Once the 15 minutes have passed, stateOf gives -1 and the payment is no longer open.
    isOpen: () => stateOf(rental) === 0,
    paid: () => (rental.paidAt = Date.now()),
  })
  // Since paidAt is asked first, a state other than 0 can only mean cancelled here.
  acceptOrder(c, no, () => (rental.paidAt ? 'paid' : stateOf(rental) ? 'closed' : 'open'))
  return rental
}

/** What the phone goes on with; nothing when the balance has paid. */
export function pay(c: Context, rental: Rental, way: string) {
  if (stateOf(rental) === -1) throw new Refusal('订单已取消，请重新预约')
  const payable = found(payableBy(c, rental.orderNo), '订单已支付，请勿重复付款')
  const reply = startPayment(c, payable, { amount: rental.amount, payType: way === 'yue' ? '3' : '1' })
  return reply === true ? {} : reply
}
