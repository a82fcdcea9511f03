/*
 * Answers the calls about price-cutting activities: browsing them, opening a bargaining of one's
 * own and helping with another's. Rules and state live in bargains.ts; the handlers look things up
 * there and shape the reply. An activity goes out through bargainRecord, a user's bargaining
 * through bargainUserRecord, which is also told who is looking. Calls that change something run
 * inside forUser, which supplies the user.
 */
import type { Context } from 'hono'
import {
  bargainById,
  bargainingBy,
  bargainingsOf,
  bargains,
  bargainUserRecord,
  helpCutting,
  ownBargaining,
  startBargaining,
  type Bargain,
} from '../bargains.ts'
import type { Calls } from '../index.ts'
import { found } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { forUser, userOf } from '../session.ts'
import { goodsById, skuById } from '../tenant/goods.ts'
import { shopRecord, spuDetail } from '../tenant/records.ts'
import { isShelfOf, shopById } from '../tenant/shops.ts'

/** `BargainRecord`. */
const bargainRecord = (c: Context, bargain: Bargain) => ({
  ...bargain,
  // One promotion at a time.
  goodsSpu: { ...spuDetail(c, goodsById(bargain.spuId)!), marketBaseRule: null, marketSkus: [] },
  goodsSku: skuById(bargain.skuId),
  shopInfo: shopRecord(c, shopById(bargain.shopId)!),
})

const calls: Calls = (app) => {
  app.get('/mallapi/bargaininfo/page', (c) =>
    paged(
      c,
      bargains
        .filter((one) => isShelfOf(one.shopId, c.req.query('shopId')))
        .map((one) => bargainRecord(c, one)),
    ),
  )
  // An id picks that very bargaining, whoever started it; without one the viewer's own bargaining
  // in this activity is looked up.
  app.get('/mallapi/bargaininfo', (c) => {
    const { bargainId = '', id } = c.req.query()
    const bargain = found(bargainById(bargainId), '该砍价活动不存在')
    const viewer = userOf(c)
    const shown = id ? bargainingBy(c, id) : ownBargaining(c, viewer, bargainId)
    // Spreading an undefined shown adds nothing, so the reply has no bargainUser key until there
    // is a bargaining to show.
    return ok(c, {
      ...bargainRecord(c, bargain),
      ...(shown && { bargainUser: bargainUserRecord(shown, viewer) }),
    })
  })

  // Without a status in the query each record is compared with its own status, so all of them
  // pass.
  app.get(
    '/mallapi/bargainuser/page',
    forUser((c, user) =>
      paged(
        c,
        bargainingsOf(c, user)
          .map((one) => ({
            ...bargainUserRecord(one, user),
            bargainInfo: bargainRecord(c, bargainById(one.bargainId)!),
          }))
          .filter(({ status }) => status === (c.req.query('status') ?? status)),
      ),
    ),
  )
  app.get('/mallapi/bargainuser/:id', (c) =>
    ok(c, bargainUserRecord(found(bargainingBy(c, c.req.param('id')), '该砍价不存在'), userOf(c))),
  )
  app.post(
    '/mallapi/bargainuser',
    forUser(async (c, user) => {
      const { bargainId } = await c.req.json<{ bargainId: string }>()
      return ok(c, bargainUserRecord(startBargaining(c, user, bargainId), user))
    }),
  )

  // An unknown bargaining gives an empty page, not a refusal.
  app.get('/mallapi/bargaincut/page', (c) =>
    paged(c, bargainingBy(c, c.req.query('bargainUserId') ?? '')?.cuts ?? []),
  )
  app.post(
    '/mallapi/bargaincut',
    forUser(async (c, user) => {
      const { bargainUserId } = await c.req.json<{ bargainUserId: string }>()
      return ok(c, { bargainUserId, cutPrice: helpCutting(c, user, bargainUserId) })
    }),
  )
}
export default calls
