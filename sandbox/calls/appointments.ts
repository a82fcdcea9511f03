/*
 * Lets a user find a technician and a free time, place an appointment, look it up, cancel it and
 * comment on it. The rules for placing, cancelling and writing off belong to the appointments
 * module; the code here picks the entries, checks the request and shapes the answer. Plans are
 * read after a call to `appointments(c)`, since that call first frees the places of visits not
 * paid for in time. The technicians and shops are fixed tables, whereas appointments and comments
 * are state reached through the request's context. `operations` offers plans and tickets to
 * callers of the other interface.
 */
import type { Context } from 'hono'
import {
  appointmentBy,
  appointments,
  appointModel,
  cancelAppointment,
  placeAppointment,
  refundFor,
  writeOff,
  type Appointment,
  type AppointmentRequest,
} from '../appointments.ts'
import type { Calls, Operations } from '../index.ts'
import * as orders from '../orders/book.ts'
import { found, Refusal } from '../refusal.ts'
import { ok, paged, refuse, routerOk } from '../reply.ts'
import { jointPlan, partyBy, plainPlan, shopPlan } from '../schedules.ts'
import { forUser, userOf } from '../session.ts'
import { goodsById } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { spuDetail } from '../tenant/records.ts'
import { kilometres, shopById } from '../tenant/shops.ts'
import { servicesOf, technicians, type Technician } from '../tenant/technicians.ts'
import { timeText } from '../tenant/time.ts'
import { part, worldOf } from '../world.ts'

/**
 * The sender supplies everything but the id, which the save route gives out.
 */
interface Comment {
  id: string
  userName: string
  avatar: string
  stars: number
  comment: string
  /** Addresses, joined by ";". */
  picture: string
  appointId: string
  projectId: string
  orderId: string
}
const comments = part(() => ({ list: [] as Comment[] }))

/**
 * A status without an entry, such as 6 or 7, leaves `statusName` undefined, and JSON then drops
 * the field.
 */
const statusNames: Record<number, string> = {
  1: '待接单',
  2: '待服务',
  3: '服务中',
  4: '服务完成',
  5: '已取消',
  8: '待到店',
  9: '已到店',
  10: '已开单',
}

/**
 * An appointment may name several parties, joined by commas. The first one stands for it: 'a,b'
 * looks up 'a'. The result is undefined if no technician has that id.
 */
const technicianOf = ({ appointId }: Appointment) => {
  const [own] = appointId.split(',')
  return technicians.find((one) => one.appointId === own)
}

/** `AppointOrderRecord` */
function appointmentRecord(one: Appointment) {
  // Either lookup may come back empty. The names then turn into empty text, while the address and
  // the coordinates are undefined and drop out of the JSON.
  const shop = shopById(one.shopId)
  const technician = technicianOf(one)
  // Times leave as text, so sorting has to happen before this step. Mind the two kinds of nothing:
  // a missing comment is the text 'null', a missing payment time a real null.
  return {
    orderId: one.id,
    status: one.status,
    statusName: statusNames[one.status],
    project: one.project,
    projectId: one.projectId,
    projectSubject: one.project,
    appointId: one.appointId,
    appointName: technician?.name ?? '',
    staffId: technician?.staffId ?? '',
    serviceType: one.atHome ? 2 : 1,
    shopId: one.shopId,
    shopName: shop?.name ?? '',
    address: shop && `${shop.city}${shop.area}${shop.address}`,
    latitude: shop?.latitude,
    longitude: shop?.longitude,
    startTime: timeText(one.start),
    endTime: timeText(one.end),
    dateTime: timeText(one.start).slice(0, 10),
    salesPrice: one.price,
    subOrderNos: one.subOrderNos,
    orderNo: one.orderNo,
    commentId: one.commentId ?? 'null',
    goodsList: one.goodsName ? [{ goodsName: one.goodsName }] : null,
    userName: one.userName,
    createdAt: timeText(one.placedAt),
    payTime: one.paidAt ? timeText(one.paidAt) : null,
  }
}

/**
 * The keys are the field names that `orderBy` may carry. Two of them read the same `since`.
 */
const sorts: Record<string, (one: Appointment) => number> = {
  createdAt: ({ placedAt }) => placedAt,
  appointStartTime: ({ start }) => start,
  writeOffTime: ({ since }) => since,
  updatedAt: ({ since }) => since,
}
function sorted(list: Appointment[], orderBy = '') {
  // 'createdAt_desc' splits into the field and the direction. Any direction other than 'desc', or
  // none, sorts upwards.
  const [field = '', way] = orderBy.split('_')
  const by = sorts[field]
  // An unknown or empty field leaves the list in the order it came in.
  if (!by) return list
  const down = way === 'desc' ? -1 : 1
  // `toSorted` makes a new array, so the caller's list keeps its order. Equal values stay in the
  // order they had.
  return list.toSorted((a, b) => (by(a) < by(b) ? -1 : by(a) > by(b) ? 1 : 0) * down)
}

/** By its own id, or by the order that pays for it. */
function wanted(c: Context): ((one: Appointment) => boolean) | undefined {
  // `orderId` wins if both are given. With neither the result is undefined, which the list route
  // takes as "the user's own" and the code route as "not found".
  const { orderId, parentId } = c.req.query()
  if (orderId) return (one) => one.id === orderId
  if (!parentId) return undefined
  const user = userOf(c)
  // Without a signed-in user there is no purchase to look up, and `parentId` itself is compared
  // with the order number.
  const purchase = user && orders.purchaseBy(c, user, parentId)
  // What isn't an order of the mall is known by its number alone.
  return ({ orderNo }) => orderNo === (purchase?.orderNo ?? parentId)
}

/** `AppointTechnician` */
function technicianRecord(one: Technician, { latitude, longitude }: Record<string, string | undefined>) {
  // Each technician must belong to a shop of the table; otherwise reading its latitude below
  // throws.
  const shop = shopById(one.shopId)!
  // The distance needs both coordinates. They come from the query as text, hence the `Number`; if
  // one is missing or empty, the answer carries null.
  const distance =
    latitude && longitude
      ? kilometres({ latitude: Number(latitude), longitude: Number(longitude) }, shop)
      : undefined
  return {
    ...one,
    latitude: shop.latitude,
    longitude: shop.longitude,
    distance: distance === undefined ? null : `${distance}km`,
  }
}

const calls: Calls = (app) => {
  // The tenant's terms.
  app.get('/workorder/api/appointSettings/list', (c) =>
    ok(c, {
      appointModel: appointModel(c),
      isCancel: 1,
      description: '服务开始前两小时可以免费取消，之后退还一半',
      isCancelMoney: 1,
    }),
  )
  app.get('/workorder/api/appointSettings/equipment/detail', (c) => ok(c, { appointModel: appointModel(c) }))

  // Technicians and their time. Partners, who perform no service, are listed elsewhere.
  app.get('/workorder/api/appointment/shopper/list', (c, next) => {
    const { shopId, projectId, ...query } = c.req.query()
    // Without a `projectId` the request is meant for another handler of the same path, so it is
    // passed on. An empty `projectId` is still answered here.
    if (projectId === undefined) return next()
    return Promise.resolve(
      ok(c, {
        appointListResponses: technicians
          .filter((one) => !shopId || one.shopId === shopId)
          .map((one) => technicianRecord(one, query)),
      }),
    )
  })
  app.get('/workorder/api/appointTechnician/page', (c) => {
    // `distance` works as a switch: any text in it, even '0', lifts the filter by shop. The
    // position stays in `query` for `technicianRecord`.
    const { appointId, shopId, distance, ...query } = c.req.query()
    return paged(
      c,
      technicians
        .filter((one) => !appointId || one.appointId === appointId)
        // With a distance, those of the neighbouring shops come as well.
        .filter((one) => !shopId || Boolean(distance) || one.shopId === shopId)
        .map((one) => technicianRecord(one, query)),
    )
  })
  app.get('/workorder/api/appointProject/page', (c) => {
    // An unknown or missing technician falls back to the shop of the first one in the table, so
    // the page still has services to show. Each service listed must have a `serviceExp`, since its
    // time is read without a check.
    const shopId = technicians.find((one) => one.appointId === c.req.query('appointId'))?.shopId
    return paged(
      c,
      servicesOf({ id: shopId ?? technicians[0]!.shopId }).map((spu) => ({
        projectId: spu.id,
        project: spu.name,
        picUrls: spu.picUrls,
        serviceTime: spu.serviceExp!.serviceTime,
        salesPrice: spu.priceDown,
      })),
    )
  })
  app.get('/workorder/api/appointment/appointPlanTime', (c) => {
    const { appointId = '', staffId } = c.req.query()
    // Visits that nobody has paid for in time leave their places.
    appointments(c)
    // Splitting an empty text still gives one element, so there is at least one entry to pass on.
    // With a `staffId` the plan is that of the first party alone; without it, the plan is made for
    // the whole list together.
    const together = appointId.split(',').map(partyBy)
    return ok(c, staffId ? plainPlan(c, together[0]!) : { appointTime: jointPlan(c, together) })
  })

  // Appointments.
  for (const [road, isPaid] of [
    ['placeOrder', false],
    ['orderPaySuccess', true],
  ] as const)
    app.post(
      `/workorder/api/appointOrder/${road}`,
      forUser(async (c, user) => {
        const request = await c.req.json<AppointmentRequest>()
        const { id: orderId } = placeAppointment(c, user, request, { isPaid })
        // The two roads differ in shape: the unpaid one answers with the bare id, the paid one
        // with an object around it.
        return ok(c, isPaid ? { orderId } : orderId)
      }),
    )
  app.get(
    '/workorder/api/appointOrder/page',
    forUser((c, user) => {
      const { status, orderBy } = c.req.query()
      const isWanted = wanted(c)
      // A given order or parent id replaces the test for the owner. The user's own list leaves out
      // appointments with status 0 and those without a project.
      const list = appointments(c).filter((one) =>
        // The code that is shown at the shop opens the appointment for whoever scans it. Rented rooms, which are no
        // service, have a list of their own.
        isWanted ? isWanted(one) : one.userId === user.id && one.status && one.projectId,
      )
      // Filtered and sorted while the times are still numbers, then turned into records, and cut
      // into pages last. The status from the query is text, so the stored number is compared as
      // text.
      return paged(
        c,
        sorted(
          list.filter((one) => !status || String(one.status) === status),
          orderBy,
        ).map(appointmentRecord),
      )
    }),
  )
  app.get(
    '/workorder/api/appointOrder/detail',
    forUser((c) => {
      const one = appointmentBy(c, c.req.query('orderId'))
      const shop = shopById(one.shopId)
      return ok(c, {
        orderId: one.id,
        shopPicture: shop?.imgUrl,
        shopName: shop?.name,
        shopPhone: shop?.phone,
        shopAddress: shop && `${shop.city}${shop.area}${shop.address}`,
        latitude: shop?.latitude,
        longitude: shop?.longitude,
        appointStartTime: timeText(one.start),
        appointEndTime: timeText(one.end),
        appointProjectName: one.project,
        goodsList: one.goodsName ? [{ goodsName: one.goodsName }] : null,
        shopStaff: technicianOf(one)?.name ?? '',
        contact: one.contact,
        contactMobile: one.phone,
        projectRemark: one.remark,
      })
    }),
  )
  app.get('/workorder/api/appointOrder/qrDetail', (c) => {
    const isWanted = wanted(c)
    // A request with neither id is refused just like one that matches nothing.
    const one = isWanted && appointments(c).find(isWanted)
    if (!one) return refuse(c, '预约单不存在')
    // Encoded as a whole, so that the '=' and '&' stay inside one part of the path.
    return ok(c, `/sandbox/code/${encodeURIComponent(`type=appoint&order_id=${one.id}`)}.svg`)
  })
  app.get('/workorder/api/appointOrder/calculateCancelCost', (c) =>
    ok(c, refundFor(appointmentBy(c, c.req.query('orderId')), c.req.query('cost'))),
  )
  app.post(
    '/workorder/api/appointOrder/update',
    forUser(async (c, user) => {
      const { orderId, status } = await c.req.json<{ orderId: string; status: number }>()
      const one = appointmentBy(c, orderId)
      // 3 writes the appointment off and 5 cancels it; no other status can be set from here.
      // `Number` lets the text '3' pass as 3.
      if (Number(status) === 3) writeOff(c, one)
      else if (Number(status) === 5) cancelAppointment(c, user, one)
      else throw new Refusal('不支持的状态')
      return ok(c, true)
    }),
  )
  app.post(
    '/workorder/api/appointment/appointComment/save',
    forUser(async (c, user) => {
      const body = await c.req.json<Omit<Comment, 'id'>>()
      const one = appointmentBy(c, body.orderId)
      // Comments are for the user who booked, and for status 4.
      if (one.userId !== user.id || one.status !== 4) return refuse(c, '服务完成后才能评价')
      if (one.commentId) return refuse(c, '您已经评价过了')
      const { list } = comments(c)
      // Numbered by the length before adding, so the first is 710000 and the next 710001. That
      // holds as long as nothing is taken off the list. The id on the appointment is also what
      // stops a second comment.
      one.commentId = id('appraisal', 710_000 + list.length)
      // The id comes after the spread, so one sent in the body doesn't replace it. The newest
      // comment goes first.
      list.unshift({ ...body, id: one.commentId })
      return ok(c, { id: one.commentId })
    }),
  )

  /** A branch sells what its shop does. */
  app.get('/mallapi/goodsspu/getIdByParentIdAndShopId', (c) => {
    const { parentId = '', shopId = '' } = c.req.query()
    const spu = found(goodsById(parentId), '该门店暂不提供此服务')
    // The `shopId` asked for comes last and so replaces one that the goods' details may carry.
    return ok(c, { ...spuDetail(c, spu), shopId })
  })
}
export default calls

/**
 * The number is added to 900000 to make the sku id, so it must differ between the kinds.
 */
const kinds = [
  ['成人票', 1],
  ['亲子票（一大一小）', 2],
] as const

export const operations: Operations = {
  php: {
    'Appoint.getShopPlanTime': (c, { shop_id = '' }: { shop_id?: string }) => {
      // Called for its effect alone, as for the other plans: it must come before `shopPlan` so
      // that lapsed visits no longer hold their places.
      appointments(c)
      return routerOk(c, { appoint_time: shopPlan(c, shop_id, worldOf(c).booking === 'baby') })
    },
    'appoint.getSkuByProjectId': (c) => {
      // Both kinds of ticket belong to the first service of the first technician's shop, which
      // therefore must offer at least one.
      const [service] = servicesOf({ id: technicians[0]!.shopId })
      return routerOk(
        c,
        kinds.map(([sku_code, at]) => ({
          project: service!.name,
          project_id: service!.id,
          sku_id: id('sku', 900_000 + at),
          sku_code,
        })),
      )
    },
  },
}
