/*
 * Lists coupons on offer and lets a signed-in user take, hold and give them away. Offers go
 * through owned, which searches foodCoupons when one of them has the asked belongId and coupons
 * otherwise. What a user holds comes from couponsOf, and the routes differ in how they present its
 * status.
 */
import type { Context } from 'hono'
import {
  couponRecord,
  couponsOf,
  giveAway,
  heldRecord,
  receiveGift,
  takeBack,
  takeCoupon,
  type OwnCoupon,
} from '../coupons.ts'
import type { Calls } from '../index.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { countsFor, coupons, foodCoupons } from '../tenant/coupons.ts'
import { goodsById } from '../tenant/goods.ts'

/** The coupons of one shop or of the platform; without an owner all of them. */
const owned = (c: Context, belongId?: string, belongFlag?: string | number) =>
  (foodCoupons.some((one) => one.belongId === belongId) ? foodCoupons : coupons)
    .filter((one) => !belongFlag || String(one.belongFlag) === String(belongFlag))
    .filter((one) => !belongId || belongId === '-1' || one.belongFlag === 1 || one.belongId === belongId)
    .map((one) => couponRecord(c, one))

/** "0" to be used, "1" no longer valid. */
const validity = ({ status }: OwnCoupon) => (status === '0' ? '0' : '1')

const calls: Calls = (app) => {
  app.get('/mallapi/couponinfonew/page', (c) =>
    paged(c, owned(c, c.req.query('belongId') ?? c.req.query('shopId'), c.req.query('belongFlag'))),
  )
  app.post('/mallapi/couponinfonew/list', async (c) => {
    const { belongId, belongFlag } = await c.req.json<{ belongId?: string; belongFlag?: number }>()
    // owned compares ids strictly with strings, so a numeric id is converted first; a missing one
    // stays missing and sets no limit.
    const records = owned(c, belongId && String(belongId), belongFlag)
    // The reply has the shape of a page but holds the full list, whatever its length.
    return ok(c, { records, total: records.length, size: 50, current: 1, pages: 1 })
  })
  for (const road of ['couponinfo/page', 'couponinfonew/getBySpuId'])
    app.get(`/mallapi/${road}`, (c) => {
      const { spuId, shopId } = c.req.query()
      // A shop without a product asks for the coupons with belongFlag 2. With a spuId, the shop is
      // not looked at.
      if (!spuId && shopId) return paged(c, owned(c, shopId, 2))
      // Unknown goods lead to an empty page, since the filter below then lets nothing through.
      const spu = goodsById(spuId ?? '')
      return paged(
        c,
        coupons.filter((one) => spu && countsFor(one, spu)).map((one) => couponRecord(c, one)),
      )
    })

  app.post(
    '/mallapi/couponUserNew',
    forUser(async (c, user) => {
      const { couponId } = await c.req.json<{ couponId?: string }>()
      const taken = takeCoupon(c, user, String(couponId))
      return taken ? ok(c, taken) : refuse(c, '您已领取过该优惠券')
    }),
  )
  app.get(
    '/mallapi/couponUserNew/page',
    forUser((c, user) => {
      // The status is overwritten before filtering, so asking for "1" finds held coupons of every
      // status but "0".
      const { status } = c.req.query()
      return paged(
        c,
        couponsOf(c, user)
          .map((own) => ({ ...heldRecord(own), status: validity(own) }))
          .filter((own) => !status || status === own.status),
      )
    }),
  )
  app.get(
    '/mallapi/couponUserNew/stat',
    forUser((c, user) => {
      const all = couponsOf(c, user).map(validity)
      return ok(
        c,
        [0, 1].map((status) => ({ status, count: all.filter((one) => one === String(status)).length })),
      )
    }),
  )
  app.get(
    '/mallapi/couponuser/page',
    forUser((c, user) => {
      // Here the filter works on the stored status, without folding it into two groups as
      // couponUserNew/page does.
      const { status } = c.req.query()
      return paged(
        c,
        couponsOf(c, user)
          .filter((own) => !status || status === own.status)
          .map(heldRecord),
      )
    }),
  )

  // Each key is the last part of a path. The result of the function is not looked at, so only a
  // throw keeps the reply from being true.
  const gifts = { launch: giveAway, cancel: takeBack, receive: receiveGift }
  for (const [road, act] of Object.entries(gifts))
    app.post(
      `/mallapi/couponUserNew/${road}`,
      forUser(async (c, user) => {
        act(c, user, String((await c.req.json<{ id?: string }>()).id))
        return ok(c, true)
      }),
    )
}
export default calls
