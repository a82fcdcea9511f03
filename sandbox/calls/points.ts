/*
 * Covers earning, ranking and spending points. The task list, the sign-in and sharing work on the
 * user's movements kept by the points module, and a task counts as done when a fitting movement is
 * found. The points shop is a view of ordinary goods that can be bought with points, and friends
 * can help each other towards such goods. Several routes also answer visitors, who simply see
 * nothing done and no rank.
 */
import type { Context } from 'hono'
import { askForHelp, help, helpRecord } from '../assistance.ts'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { movementsOf, movePoints, signInToday, signRecordOf } from '../points.ts'
import { ok, paged } from '../reply.ts'
import { forUser, userById, userOf } from '../session.ts'
import { categories } from '../tenant/categories.ts'
import { goods } from '../tenant/goods.ts'
import { spuRecord } from '../tenant/records.ts'
import { shelvesOf } from '../tenant/shops.ts'

/** What earns points: some things once, the others every day. */
const tasks: [pointsType: number | string, presentPoints: number, once?: boolean][] = [
  [7, 5],
  ['14', 20],
  [12, 10],
  [17, 5],
  [20, 2],
  ['21', 2],
  [15, 60],
  [13, 50, true],
  [9, 30, true],
  [8, 200, true],
  [0, 100, true],
]

/**
 * Task kinds are partly texts, so they are turned into numbers before comparing: '14' matches a
 * movement of type 14. A one-time task accepts a movement of any age; the others need one from
 * today, by the server's own calendar day. Without a user nothing is done.
 */
function isDone(c: Context, [kind, , once]: (typeof tasks)[number]) {
  const user = userOf(c)
  const today = new Date().toDateString()
  return Boolean(
    user &&
    movementsOf(c, user).some(
      ({ recordType, createTime }) =>
        recordType === Number(kind) && (once || new Date(createTime).toDateString() === today),
    ),
  )
}

const neighbours = '何姑娘 老周 林小姐 西关小妹 区师傅 阿May 黄太 小鱼干 陈生 肥仔 梁老师 Echo'.split(' ')

/** Everybody by their points, the caller among them. */
function ranking(c: Context) {
  // The caller is known here by the `uid` header, not by the session. An unknown one still gets
  // the list, with `myCurrent` null.
  const user = userById(c, c.req.header('uid') ?? '')
  // Totals fall by 397 a place, from 5280 to 913 for the twelfth. Every fifth neighbour has no
  // picture, so clients meet that case too.
  const others = neighbours.map((name, at) => ({
    avatarImg: at % 5 === 4 ? null : picture('avatar', name, { w: 120, h: 120 }),
    name,
    total: 5280 - at * 397,
  }))
  const own = user && { avatarImg: user.headimgUrl, name: user.nickName, total: user.point }
  // The caller is added last and the sort is stable, so on equal points they stand behind the
  // neighbour. With 5000 points they come second, between 5280 and 4883.
  const items = [...others, ...(own ? [own] : [])].toSorted((a, b) => b.total - a.total)
  // `indexOf` compares by identity, which works because sorting keeps the same objects; building
  // `own` anew here would give rank 0.
  return { myCurrent: own ? items.indexOf(own) + 1 : null, items }
}

const forPoints = goods.filter(({ pointsBuyType }) => pointsBuyType)
/**
 * The price in points of a spu is that of its first sku; the filter by `min` and `max` looks at no
 * other.
 */
const pointsOf = ({ skus }: (typeof goods)[number]) => skus[0]!.pointsDeductRatio!

const calls: Calls = (app) => {
  app.get(
    '/mallapi/pointsrecord/page',
    forUser((c, user) => {
      const { recordType } = c.req.query()
      return paged(
        c,
        movementsOf(c, user).filter((one) => !recordType || String(one.recordType) === recordType),
      )
    }),
  )
  // Answers true to visitors as well; only the points need a user.
  app.post('/mallapi/pointsrecord/share', (c) => {
    const user = userOf(c)
    if (user) movePoints(c, user, 2, '分享有礼')
    return ok(c, true)
  })

  app.get('/mallapi/pointsconfig/list', (c) =>
    ok(
      c,
      tasks.map((task) => ({ pointsType: task[0], presentPoints: task[1], finshed: isDone(c, task) })),
    ),
  )
  app.get('/das/front/stat/asset/rank/3', (c) => c.json({ message: '', data: ranking(c) }))

  /** Users sign in at the tills of the shops; the client shows what came of it. */
  app.post(
    '/mallapi/signrecord/user',
    forUser((c, user) => ok(c, signInToday(c, user))),
  )
  app.get(
    '/mallapi/signrecord/user',
    forUser((c, user) => ok(c, signRecordOf(c, user))),
  )

  // Only categories with at least one spu for points are listed, so no tab comes up empty.
  app.get('/mallapi/pointscategory/list', (c) =>
    ok(
      c,
      categories
        .filter(({ id }) => forPoints.some(({ categoryFirst }) => categoryFirst === id))
        .map(({ id, name }) => ({ id, name })),
    ),
  )
  // Without a shop, or with '-1', goods of all shops are shown. Otherwise the id goes through
  // `shelvesOf` first, as a shop may show goods that are kept under another id.
  app.get('/mallapi/pointsinfo/spus', (c) => {
    const { min = 0, max = Infinity, shopId } = c.req.query()
    return paged(
      c,
      forPoints
        .filter((spu) => !shopId || shopId === '-1' || spu.shopId === shelvesOf(shopId))
        .filter((spu) => pointsOf(spu) >= Number(min) && pointsOf(spu) <= Number(max))
        .map((spu) => ({ id: `9${spu.id.slice(1)}`, goodsSpu: spuRecord(c, spu) })),
    )
  })
  app.post(
    '/mallapi/integralAssistRecord',
    forUser(async (c, user) => {
      const { spuId = '', pointsId = '' } = await c.req.json<Record<string, string>>()
      askForHelp(c, user, spuId, pointsId)
      return ok(c, true)
    }),
  )
  // The user is passed on even when there is none, so a shared link can be opened before signing
  // in.
  app.get('/mallapi/integralAssistRecord/getByUserCodeAndSpuId', (c) =>
    ok(c, helpRecord(c, userOf(c), c.req.query('userCode'), c.req.query('spuId'))),
  )
  app.post(
    '/mallapi/integralAssistUserRecord',
    forUser(async (c, user) => {
      help(c, user, (await c.req.json<{ integralAssistRecordId?: string }>()).integralAssistRecordId)
      return ok(c, true)
    }),
  )
}
export default calls
