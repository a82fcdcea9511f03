/*
 * Handles paid consultations with advisers, the questions and evaluations that belong to them, and
 * applications to work as a technician. Several paths are shared with other kinds of goods: a
 * handler takes the requests that concern an adviser and passes the rest on with `next`. An
 * application is judged by its words when it is sent, and the outcome shows after a delay.
 */
import {
  ask,
  billConsultation,
  consultationsOf,
  evaluate,
  evaluationOf,
  isAdviser,
  placeConsultation,
  questionIds,
} from '../consultations.ts'
import type { Calls, Operations } from '../index.ts'
import { ok, paged, routerOk } from '../reply.ts'
import { expired, forUser, userOf } from '../session.ts'
import { advisers } from '../tenant/advisers.ts'
import { technicians } from '../tenant/technicians.ts'
import { part } from '../world.ts'

/** Who has applied to work as a technician, by their user's id, and when. */
const applications = part(() => new Map<string, { phone: string; at: number; isRefused: boolean }>())
/**
 * Milliseconds: an application counts as under review for its first 30 seconds.
 */
const toReview = 30_000

interface Application {
  phone_tel: string
  real_name: string
  discription: string
  add_user_id?: string
}

const calls: Calls = (app) => {
  /** Others of these are booked by the time. */
  app.get('/workorder/api/appointTechnician/page', async (c, next) => {
    const { goodsType, appointId } = c.req.query()
    // Handlers for the other types must be registered after this one, or they would never be
    // reached through `next`.
    if (goodsType !== '4') return next()
    return paged(
      c,
      advisers.filter((one) => !appointId || one.appointId === appointId),
    )
  })
  app.post('/workorder/api/appointOrder/placeOrder', async (c, next) => {
    const request = await c.req.json<{ appointId?: string; price?: number | string }>()
    // The adviser is checked before the session, so that requests for others are not turned away
    // here. The parsed body stays available to the next handler, since Hono caches it.
    if (!isAdviser(request.appointId)) return next()
    const user = userOf(c)
    return user ? ok(c, { list: placeConsultation(c, user, request) }) : expired(c)
  })
  /** The same call enrols people and sells raffle shares. */
  app.post('/mallapi/orderinfo/createOrder', async (c, next) => {
    const { paymentPrice, items } = await c.req.json<{
      paymentPrice: number
      items: { relationId: string }[]
    }>()
    const relationId = items[0]?.relationId
    // An order without items has no `relationId` and is passed on as well.
    if (!relationId || !isAdviser(relationId)) return next()
    const user = userOf(c)
    return user ? ok(c, billConsultation(c, user, relationId, paymentPrice)) : expired(c)
  })

  app.get(
    '/workorder/api/technicianOrder/page',
    forUser((c, user) => {
      const { current = '1', size = '10' } = c.req.query()
      const list = consultationsOf(c, user)
      // Pages count from 1: page 2 of size 10 starts at index 10. `count` is the length of the
      // whole list, not of the page.
      const from = (Number(current) - 1) * Number(size)
      return ok(c, { list: list.slice(from, from + Number(size)), count: list.length })
    }),
  )
  app.get(
    '/workorder/api/appointTechnicianComment/first',
    forUser((c, user) => ok(c, evaluationOf(c, user, c.req.query('orderId')))),
  )
  app.post(
    '/workorder/api/appointTechnicianComment/save',
    forUser(async (c, user) => {
      // `evaluate` returns the reason for a refusal, or nothing when it went well; the reason
      // becomes the message, with code 200 in place of 0.
      const refusal = evaluate(c, user, await c.req.json())
      return c.json({ code: refusal ? 200 : 0, data: null, message: refusal ?? '评价成功' })
    }),
  )

  // Applications.
  app.get(
    '/workorder/api/appointTechnician/list',
    forUser((c, user) => {
      const own = applications(c).get(user.id)
      // Worked out on each read and never stored: 0 while under review, then 1 for accepted or 2
      // for refused. Without an application the answer is null.
      const isReviewed = own && Date.now() - own.at > toReview
      return ok(c, own ? { status: isReviewed ? (own.isRefused ? 2 : 1) : 0 } : null)
    }),
  )
  app.get('/upms/user/count', (c) => {
    const phone = c.req.query('phone')
    return ok(c, technicians.some((one) => one.phone === phone) ? 1 : 0)
  })
  app.post('/workorder/api/appointTechnician/update', async (c) => {
    const { params } = await c.req.json<{ params: Application }>()
    // Without a user id the application is filed under the phone number.
    const { phone_tel: phone, real_name, discription, add_user_id = phone } = params
    const say = (message: string, code = 0) => c.json({ code, data: null, message })
    // Refused before anything is stored, so the same person can apply again with another name.
    if (real_name.includes('驳回')) return say('实名信息核验未通过，请检查姓名与身份证号码', 200)
    // The first application is kept; a repeat gets a message but still code 0.
    if (applications(c).has(add_user_id)) return say('已经提交过记录')
    // The outcome is settled now by the text of `discription`, though the status call reveals it
    // after `toReview` has passed.
    applications(c).set(add_user_id, { phone, at: Date.now(), isRefused: discription.includes('驳回') })
    return say('提交成功，请等待审核')
  })
}
export default calls

interface Asked {
  user_id?: string
  order_id?: string
  dynamic?: string
}

/**
 * Calls reached by an operation name instead of a path. They take the user from `user_id` in the
 * arguments, not from the session.
 */
export const operations: Operations = {
  php: {
    'community.publishCommunityDynamic': (c, { user_id, dynamic = '{}' }: Asked) => {
      ask(c, user_id, dynamic)
      return routerOk(c)
    },
    'community.getOrderDynamicIds': (c, { user_id, order_id }: Asked) =>
      routerOk(c, { dynamic_ids: questionIds(c, user_id, order_id) }),
  },
}
