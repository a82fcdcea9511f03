/*
 * Answers the calls about activities: listing, launching, enrolling, paying for places and signing
 * in by code. The handlers read the request and leave the work to the activities module, passing
 * on the context and, where one is needed, the user. Most routes demand a session through
 * `forUser`, while the open ones look the user up themselves.
 */
import {
  activitiesFor,
  enrol,
  giveUp,
  isActivity,
  launch,
  membersOf,
  orderPlaces,
  signInTo,
  type Activity,
  type Enrolling,
  type PlacesOrder,
} from '../activities.ts'
import type { Calls } from '../index.ts'
import { ok, paged } from '../reply.ts'
import { expired, forUser, userOf } from '../session.ts'

/** The picture of a code that holds the text. */
const codeOf = (text: string) => `/sandbox/code/${encodeURIComponent(text)}.svg`

const calls: Calls = (app) => {
  app.get('/mallapi/amActivityManage/page', (c) => {
    const user = userOf(c)
    // The general list is open to visitors; just the user's own list needs a session.
    if (c.req.query('myActivity') && !user) return expired(c)
    return paged(c, activitiesFor(c, user, c.req.query()))
  })
  app.post(
    '/mallapi/amActivityManage',
    forUser(async (c, user) => {
      launch(c, user, await c.req.json<Activity>())
      return ok(c, true)
    }),
  )

  /** The same call sells raffle shares and advice. */
  app.post('/mallapi/orderinfo/createOrder', async (c, next) => {
    const user = userOf(c)
    const order = await c.req.json<PlacesOrder>()
    // Tested before the session, so an order for something else reaches the next handler whoever
    // sends it. Hono keeps the body it has read, so that handler can read it again.
    if (!isActivity(c, order.items[0]?.relationId)) return next()
    return user ? ok(c, orderPlaces(c, user, order)) : expired(c)
  })
  app.post(
    '/mallapi/amActivityCount',
    forUser(async (c, user) => {
      enrol(c, user, await c.req.json<Enrolling>())
      return ok(c, true)
    }),
  )
  app.delete(
    '/mallapi/amActivityCount/:id',
    forUser((c, user) => {
      giveUp(c, user, c.req.param('id')!)
      return ok(c, true)
    }),
  )
  app.get('/mallapi/amActivityCount/page', (c) => {
    const records = membersOf(c, c.req.query())
    // `total` counts the records before the cut: with 25 members and no limit, 10 are sent and the
    // total is 25.
    return ok(c, { records: records.slice(0, Number(c.req.query('limit') ?? 10)), total: records.length })
  })

  app.put(
    '/mallapi/amActivityCount',
    forUser(async (c, user) => {
      const entries = await c.req.json<{ acvitityId: string; userId: string }[]>()
      // Every entry is handed to `signInTo` before the results are judged, so one that gives false
      // does not stop those after it; it turns the code for the whole call to 200.
      const isNew = entries.map(({ acvitityId, userId }) => signInTo(c, user, acvitityId, userId))
      return c.json({ code: isNew.includes(false) ? 200 : 0, data: null, msg: 'success' })
    }),
  )
  app.post(
    '/mallapi/amActivityManage/getQrCodeForSignIn',
    forUser(async (c, user) => {
      const { id } = await c.req.json<{ id: string }>()
      // The code carries the same two fields as an entry of the sign-in call above.
      return ok(c, [codeOf(JSON.stringify({ acvitityId: id, userId: user.id }))])
    }),
  )
  /** Stands at the entrance; there is no mini program here, so it holds the client's own page. */
  app.post(
    '/mall/amActivityManage/getWxQrImage',
    forUser(async (c) => {
      const { page, scene } = await c.req.json<{ page: string; scene: string }>()
      const link = new URL(c.req.url).origin
      // The scene is encoded here for the link and once more by `codeOf` with the whole text:
      // `a=1` is `a%3D1` in the link and `a%253D1` in the picture's path.
      return ok(c, codeOf(`${link}/#/${page}?scene=${encodeURIComponent(scene)}`))
    }),
  )
}
export default calls
