/*
 * Answers for piano rooms: finding a place, renting a device by the hour of need, paying, and
 * applying to become a practice partner. Most calls are operations that wrap their result in code
 * 0, while the partner list is a plain route. Calls about a user resolve user_id through userIn,
 * and rental data then comes from the rentals module and is shaped by orderRecord. Applications
 * are the only state kept here.
 */
import type { Context } from 'hono'
import type { Calls, Operations } from '../index.ts'
import { pace } from '../orders/life.ts'
import { found } from '../refusal.ts'
import { deviceBy, pay, rent, rentalBy, rentals, rentalsOf, stateOf, type Rental } from '../rentals.ts'
import { ok } from '../reply.ts'
import { userById } from '../session.ts'
import { partners, points } from '../tenant/pianoRooms.ts'
import { kilometres } from '../tenant/shops.ts'
import { timeText } from '../tenant/time.ts'
import { part } from '../world.ts'

interface OfUser {
  user_id?: string
}
/**
 * The user is named by the request's own user_id and not read from the session. A missing one
 * becomes an empty text and is looked up like any other.
 */
const userIn = (c: Context, { user_id = '' }: OfUser) => found(userById(c, user_id), '请先登录')

interface Paged {
  currentPage?: number | string
  perPage?: number | string
}
/**
 * Pages count from 1. Page 2 of 10 takes slice(10, 20), and a page past the end is empty. Texts
 * are converted before the arithmetic.
 */
const pageOf = <T>(list: T[], { currentPage = 1, perPage = 10 }: Paged) =>
  list.slice((Number(currentPage) - 1) * Number(perPage), Number(currentPage) * Number(perPage))

/** `ChargingOrder` */
const orderRecord = (rental: Rental) => ({
  order_no: rental.orderNo,
  fee_status: stateOf(rental),
  start_time: timeText(rental.start),
  end_time: timeText(rental.end),
  lease_fee: rental.amount.toFixed(2),
  package_fee: rental.amount.toFixed(2),
  service_user_name: rental.partner?.name ?? '',
  // One of the services writes them the other way round.
  lat: rental.point.longitude,
  lng: rental.point.latitude,
  device_sn: rental.device.id,
  dt_name: rental.point.name,
  owner_user_id: '木棉里生活',
  created_at: timeText(rental.placedAt),
  pay_time: rental.paidAt ? timeText(rental.paidAt) : '',
})

interface Application extends OfUser {
  name: string
  phone: string
  image1: string
  image2: string
  other_image: string
}
/** The last of each user, and when it is approved. */
const applications = part(() => new Map<string, Application & { approvedAt: number }>())

const calls: Calls = (app) => {
  /** The partners of a place; other technicians are listed elsewhere. */
  app.get('/workorder/api/appointment/shopper/list', (c) => {
    // An isRest of "2" keeps busy partners, any other non-empty value keeps the free ones, and
    // leaving it out keeps both. Without dtId the partners of all places are listed.
    const { dtId, isRest } = c.req.query()
    return ok(c, {
      appointListResponses: partners
        .filter((one) => !dtId || one.pointIds.includes(dtId))
        .filter((one) => !isRest || one.isBusy === (isRest === '2'))
        .map(({ appointId, name, avatar, served, lessons, price, templateId, title }) => ({
          appointId: [appointId],
          name,
          avatar,
          serviceUserCount: served,
          serviceCount: lessons,
          templateUnitPrice: price,
          templateId,
          pos: title,
        })),
    })
  })
}
export default calls

interface Search extends Paged {
  lat?: number | string
  lng?: number | string
  dt_name?: string
}

export const operations: Operations = {
  php: {
    'rent.dtList': (c, { lat, lng, dt_name = '', ...page }: Search) => {
      // Distances need both coordinates. Without them each distance is an empty text, which the
      // sort reads as 0, so the places keep their original order.
      const from = lat && lng ? { latitude: Number(lat), longitude: Number(lng) } : undefined
      // An empty dt_name is contained in every text and so matches all places. Otherwise it may
      // occur in the name or the address.
      const list = points
        .filter(({ name, address }) => (name + address).includes(dt_name))
        .map((point) => ({
          dt_id: point.id,
          dt_name: point.name,
          address: point.address,
          picture: point.pictures[0],
          start_time: point.opens,
          end_time: point.closes,
          distance: from ? kilometres(from, point) : '',
          device_info: point.devices.map((device) => ({ device_id: device.id })),
        }))
        .toSorted((a, b) => Number(a.distance) - Number(b.distance))
      // Cut into pages only after sorting, so the first page holds the nearest of all matches and
      // not just of some.
      return c.json({ code: 0, data: { list: pageOf(list, page) } })
    },
    'rent.GetDeviceDetails': (c, { device_sn = '' }: { device_sn?: string }) => {
      // The device number alone leads to both the device and the place it stands in.
      const { point, device } = deviceBy(device_sn)
      rentals(c)
      return c.json({
        code: 0,
        data: {
          device_dt_info: {
            picture: point.pictures.join(','),
            dt_name: point.name,
            address: point.address,
            start_time: point.opens,
            end_time: point.closes,
            lat: point.latitude,
            lng: point.longitude,
          },
          device_template_info: { template_unit_price: point.price, template_unit_num: 45 },
          appoint_id: [device.appointId],
        },
      })
    },
    'rent.chargingOrderConfirm': (c, wish: Parameters<typeof rent>[2] & OfUser) =>
      c.json({ code: 0, order: { order_no: rent(c, userIn(c, wish), wish).orderNo } }),
    'rent.chargingOrderList': (c, asked: Paged & OfUser & { fee_status?: string | number }) => {
      // Turned into text before it is tested, because a status of 0 would be falsy as a number. As
      // "0" it still filters, and only a missing or empty status lists everything.
      const status = String(asked.fee_status ?? '')
      // Works on the rentals of this user only, and compares the state that stateOf gives at the
      // time of the call.
      const list = rentalsOf(c, userIn(c, asked).id).filter(
        (one) => !status || String(stateOf(one)) === status,
      )
      return c.json({ code: 0, list: pageOf(list, asked).map(orderRecord) })
    },
    'rent.chargingOrderDetail': (c, { order_id = '', ...asked }: OfUser & { order_id?: string }) =>
      c.json({ code: 0, list: orderRecord(rentalBy(c, userIn(c, asked).id, order_id)) }),
    'rent.getChargingPayParam': (
      c,
      { order_id = '', pay_type = '', ...asked }: OfUser & { order_id?: string; pay_type?: string },
    ) => c.json({ code: 0, result_sign: pay(c, rentalBy(c, userIn(c, asked).id, order_id), pay_type) }),
    'appoint.getAppointStaffData': (c, { appoint_id = '' }: { appoint_id?: string }) => {
      // Looks for the partner whose appointId equals the one asked for; an absent id becomes an
      // empty text.
      const one = found(
        partners.find(({ appointId }) => appointId === appoint_id),
        '陪练官不存在',
      )
      // The level is the part of the title before " · ", or the whole title if it has no such
      // separator. The working hours, plan, feature and grade are the same for every partner.
      return c.json({
        code: 0,
        result: {
          avatar: one.avatar,
          name: one.name,
          level: one.title.split(' · ')[0],
          job_time: '工作日晚上，周末全天',
          course: one.course,
          course_plan: '每周二至周日',
          feature: '先听你弹一遍，再说从哪里开始',
          profession_level: '社会艺术水平考级 钢琴十级',
          experience_discription: one.experience,
          service_person_num: one.served,
          service_time: one.lessons,
        },
      })
    },
  },
  course: {
    'education.partner_findApplication': (c, asked: OfUser) => {
      const info = applications(c).get(userIn(c, asked).id)
      // Approval is not an event but a comparison with the clock: the status is 0 until approvedAt
      // has come and 1 from then on, with nothing to run in between.
      const status = Date.now() < (info?.approvedAt ?? 0) ? 0 : 1
      // Without an application info stays undefined and drops out of the JSON, so the status is
      // never sent alone.
      return c.json({ code: 0, data: { info: info && { ...info, status } } })
    },
    'education.partner_apply': (c, asked: Application) => {
      // A new application replaces the user's earlier one and starts the wait again. approvedAt
      // stands after the spread so that a field of that name in the request can't override it.
      applications(c).set(userIn(c, asked).id, { ...asked, approvedAt: Date.now() + pace.review })
      return c.json({ code: 0, data: null })
    },
  },
}
