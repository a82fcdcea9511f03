/*
 * Takes in ratings of goods and of meals, and lists those a user has given. One route serves both:
 * if the first entry names a food order, the whole request goes to `rateMeal`; otherwise each
 * entry is matched to an item of a mall order. For goods, the full list is checked before the
 * first entry is stored. Orders and meals carry a mark once rated, which blocks a second rating.
 * `operations` answers with made-up comments on a worker.
 */
import type { Context } from 'hono'
import { appraisalsBy, appraise, followUp } from '../appraisals.ts'
import { codesOf, foodOrderBy, foodOrderRecord, type FoodOrder } from '../foodOrders.ts'
import type { Calls, Operations } from '../index.ts'
import { entryOfItem } from '../orders/book.ts'
import { picture } from '../pictures.ts'
import { ok, paged, refuse, routerOk, routerPage } from '../reply.ts'
import { forUser } from '../session.ts'
import { daysAgo } from '../tenant/time.ts'
import type { User } from '../tenant/users.ts'

/**
 * Meals are matched by `skuId`, goods by `orderItemId`. A `parentId` turns the entry into a
 * follow-up to an earlier appraisal.
 */
interface Written {
  orderId?: string
  skuId?: string
  orderItemId: string
  goodsScore: number
  serviceScore: number
  logisticsScore: number
  parentId?: string
  content?: string
  picUrls?: string[]
}

/**
 * 4.5, 0 and 6 fail, and so does the text '5', since nothing is converted.
 */
const isScore = (score: number) => Number.isInteger(score) && score >= 1 && score <= 5

/** Its dishes may go without stars. */
function rateMeal(c: Context, user: User, meal: FoodOrder, written: Written[]) {
  // Either of the two codes may show that the meal is done: it is enough that one of them is 3 or
  // 31.
  if (
    meal.isRated ||
    ![codesOf(meal).status, codesOf(meal).deliveryStatus].some((code) => code === 3 || code === 31)
  )
    return refuse(c, '该订单已评价或尚未完成')
  const { listOrderItem } = foodOrderRecord(meal)
  for (const one of written) {
    const line = listOrderItem.find(({ skuId }) => skuId === one.skuId)
    // Entries that match no dish of the meal are passed over without a refusal.
    if (line) appraise(c, user, { ...line, shopId: meal.shop.id }, one)
  }
  // Marks the meal as a whole, so dishes left out of this request can't be rated later.
  meal.isRated = true
  return ok(c, true)
}

const calls: Calls = (app) => {
  app.post(
    '/mallapi/goodsappraises',
    forUser(async (c, user) => {
      const written = await c.req.json<Written[]>()
      const meal = foodOrderBy(c, user, written[0]?.orderId)
      if (meal) return rateMeal(c, user, meal, written)
      const entries = written.map((one) => ({ one, ...entryOfItem(c, user, one.orderItemId) }))
      // Checked in a loop of its own: a refusal at the third entry leaves the first two unstored
      // as well.
      for (const { one, order } of entries) {
        const earlier = one.parentId && appraisalsBy(c, user).find(({ id }) => id === one.parentId)
        // A follow-up needs an earlier appraisal among the user's own, and some text. A first
        // rating needs three valid scores.
        if (
          one.parentId
            ? !earlier || !one.content
            : ![one.goodsScore, one.serviceScore, one.logisticsScore].every(isScore)
        )
          return refuse(c, one.parentId ? '请输入你的评语' : '请给商品打分')
        // Follow-ups skip this, as their order has been rated already.
        if (!one.parentId && (order.status !== '3' || order.appraisesStatus === '1'))
          return refuse(c, '该订单已评价或尚未完成')
      }
      for (const { one, order } of entries) {
        const earlier = appraisalsBy(c, user).find(({ id }) => id === one.parentId)
        if (earlier) followUp(c, earlier, one.content!, one.picUrls)
        else
          appraise(
            c,
            user,
            order.items.find(({ id }) => id === one.orderItemId)!,
            one,
          )
      }
      // Set once per entry, on the order rather than the item. Several items of one order can thus
      // be rated in the same request, but not in a second one.
      for (const { order } of entries) order.appraisesStatus = '1'
      return ok(c, true)
    }),
  )
  app.get(
    '/mallapi/goodsappraises/page/user',
    forUser((c, user) => paged(c, appraisalsBy(c, user))),
  )
}
export default calls

export const operations: Operations = {
  work: {
    /** What others say of the user's own work. */
    'OrderMatching.order_GetWorkComment': (c, asked) => {
      // The third, sixth, ninth and twelfth entries get 4 stars and no text; the others get 5. The
      // remainders by four rotate the names and put a picture on every fourth entry.
      const list = Array.from({ length: 12 }, (_, at) => ({
        headimg_url: picture('avatar', `街坊${at}`, { w: 120, h: 120 }),
        user_name: ['林小姐', '老周', '黄太', '陈生'][at % 4]!,
        add_time: daysAgo(at * 5 + 2),
        score: 5 - (at % 3 === 2 ? 1 : 0),
        comment: ['准时，讲解也耐心。', '收拾得很干净才走，下次还找他。', ''][at % 3]!,
        img_url: at % 4 === 0 ? [picture('lamp', 'honey'), ''] : [],
      }))
      // The total is that of the full list, not of the page sent.
      return routerOk(c, { list: routerPage(list, asked), total: list.length })
    },
  },
}
