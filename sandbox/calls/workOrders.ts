/*
 * Lets users browse home services, keep a cart of them, and book and follow work orders. It has
 * two entrances: the HTTP calls know the user by session through forUser, while the operations
 * take a user_id from their payload. Handlers that touch one order first fetch it with workOrderBy
 * for that user, then pass it to the functions of workOrders.ts that do the work. Only the cart is
 * kept here.
 */
import type { Context } from 'hono'
import type { Calls, Operations } from '../index.ts'
import { found, Refusal } from '../refusal.ts'
import { ok, paged, routerOk, routerPage } from '../reply.ts'
import { forUser, userById } from '../session.ts'
import { homeServices, workCategories, type HomeService } from '../tenant/homeServices.ts'
import { id } from '../tenant/ids.ts'
import { isDemo, type User } from '../tenant/users.ts'
import {
  answerProgramme,
  askForAfterSales,
  byMallOrder,
  checkOf,
  commands,
  ofPhase,
  orderDeposit,
  phaseCounts,
  processStatuses,
  programmesOf,
  submitWorkOrder,
  supplementsOf,
  wholeWorkOrder,
  workOrderBy,
  workOrderRecord,
  workOrdersOf,
  type WorkOrderRequest,
} from '../workOrders.ts'
import { part } from '../world.ts'

const calls: Calls = (app) => {
  app.get('/workorder/api/workGoods/workGoodsCateList', (c) => paged(c, workCategories))
  app.get('/workorder/api/workGoods/getGoodsCateAll', (c) => {
    const { cateId, name = '' } = c.req.query()
    const own = homeServices.filter((one) => one.cateId === cateId && one.goodsName.includes(name))
    // Groups come from the services left after the name filter, so none is empty, and the Set
    // keeps the order in which they first appear.
    const groups = [...new Set(own.map(({ group }) => group))]
    return ok(
      c,
      groups.map((cateName) => ({
        cateName,
        goodsList: own.filter(({ group }) => group === cateName),
      })),
    )
  })
  app.get('/workorder/api/workGoods/page', (c) => {
    const { cateId, goodsNameLike = '' } = c.req.query()
    return paged(
      c,
      homeServices
        .filter((one) => !cateId || one.cateId === cateId)
        .filter(({ goodsName }) => goodsName.includes(goodsNameLike)),
    )
  })
  app.post('/workorder/api/workGoods/cmd', async (c) => {
    // An unknown id is answered with null data and not with a refusal.
    const asked = await c.req.json<{ id?: string }>()
    const service = homeServices.find((one) => one.id === asked.id)
    return ok(c, service ?? null)
  })

  app.post(
    '/workorder/api/workOrder/submitOrder',
    forUser(async (c, user) => ok(c, submitWorkOrder(c, user, await c.req.json<WorkOrderRequest>()))),
  )
  app.get(
    '/workorder/api/workOrder/page',
    forUser((c, user) =>
      paged(c, ofPhase(workOrdersOf(c, user), c.req.query('orderType')).map(workOrderRecord)),
    ),
  )
  app.post(
    '/workorder/api/workOrder/cmd',
    forUser(async (c, user) => {
      const asked = await c.req.json<{ cmd: string; id?: string; orderNo?: string }>()
      // The order is looked up before the command is read, so a wrong order is reported even when
      // the command is unknown too. orderNo wins when both keys are sent.
      const order = workOrderBy(c, user, asked.orderNo ?? asked.id)
      // These two names are answered before the table is consulted, so an entry of the same name
      // in commands would never run.
      if (asked.cmd === 'SeeWork') return ok(c, wholeWorkOrder(order))
      if (asked.cmd === 'SeeCheck') return ok(c, checkOf(order))
      // Object.hasOwn keeps inherited names such as 'toString' from passing for commands; the
      // false it gives then makes found refuse.
      const command = found(Object.hasOwn(commands, asked.cmd) && commands[asked.cmd], '操作不存在')
      const answer = command(c, user, order, asked)
      return c.json({ code: 0, data: answer ?? null, msg: '操作成功' })
    }),
  )
  app.get(
    '/workorder/api/workOrder/getWorkSupInfo',
    forUser((c, user) => ok(c, supplementsOf(workOrderBy(c, user, c.req.query('orderId'))))),
  )
  app.get(
    '/workorder/api/workOrder/getDynamicList',
    forUser((c, user) => paged(c, workOrderBy(c, user, c.req.query('orderId')).dynamics)),
  )
  app.get(
    '/workorder/api/workOrder/getProgrammeList',
    forUser((c, user) => paged(c, programmesOf(workOrderBy(c, user, c.req.query('orderId'))))),
  )
  app.post(
    '/workorder/api/workOrder/programmeCmd',
    forUser(async (c, user) => {
      // The body is typed as strings, yet JSON may carry a number, so status is made a string
      // before it is passed on.
      const { orderId, status, remarks, amount } = await c.req.json<Record<string, string>>()
      answerProgramme(workOrderBy(c, user, orderId), String(status), remarks, amount)
      return c.json({ code: 0, data: null, msg: '操作成功' })
    }),
  )
  app.get('/workorder/api/workOrder/getDesignProcessWholeStatus', (c) => ok(c, processStatuses))
}
export default calls

interface OfUser {
  user_id?: string
}
/**
 * A missing user_id is looked up as an empty one, and failing to find a user asks them to sign in.
 */
const userIn = (c: Context, { user_id = '' }: OfUser) => found(userById(c, user_id), '请先登录')

interface CartLine {
  id: string
  user_id: string
  goods_id: string
  goods_name: string
  price: number
  quantity: number
  img_url: string
  work_type_id: string
  from_id: string
}
/**
 * The position does two jobs: it numbers the line from 58,000 and gives only position 0 a quantity
 * of 2. Of the service's comma-separated images the first is used.
 */
const cartLine = (user: User, service: HomeService, at: number): CartLine => ({
  id: id('other', 58_000 + at),
  user_id: user.id,
  goods_id: service.id,
  goods_name: service.goodsName,
  price: service.price,
  quantity: at ? 1 : 2,
  img_url: service.images.split(',')[0]!,
  work_type_id: service.workTypeId,
  from_id: '',
})
/** What each user has put aside. */
const carts = part(() => new Map<string, CartLine[]>())
/**
 * Builds the user's cart on first use: three sample lines for the demo user, nothing for others.
 * Once the entry exists, even emptied, it isn't filled again. The samples are entries 0, 1 and 7
 * of homeServices, so reordering that list changes them.
 */
function cartOf(c: Context, asked: OfUser) {
  const user = userIn(c, asked)
  const {
    [0]: conditioner,
    [1]: hood,
    [7]: furniture,
  } = homeServices as [HomeService, HomeService] & HomeService[]
  if (!carts(c).has(user.id))
    carts(c).set(
      user.id,
      isDemo(user) ? [conditioner, hood, furniture!].map((service, at) => cartLine(user, service, at)) : [],
    )
  // The array in lines is the one from before the change; callers build a new array and hand it to
  // put, which replaces the old one.
  return { lines: carts(c).get(user.id)!, put: (lines: CartLine[]) => void carts(c).set(user.id, lines) }
}

export const operations: Operations = {
  work: {
    'OrderMatching.cart_GetCartList': (c, asked: OfUser & { page?: number; limit?: number }) => {
      // The count covers the whole cart, while the list holds one page of it.
      const { lines } = cartOf(c, asked)
      return routerOk(c, { list: routerPage(lines, asked), count: lines.length })
    },
    'OrderMatching.cart_CartCmd': (c, asked: OfUser & Partial<CartLine> & { cmd?: string }) => {
      const { lines, put } = cartOf(c, asked)
      // Several ids may come joined by commas, which only 'rm' makes use of. A missing id gives
      // one empty string.
      const ids = String(asked.id ?? '').split(',')
      if (asked.cmd === 'rm') put(lines.filter((one) => !ids.includes(one.id)))
      else if (asked.cmd === 'add') {
        const service = found(
          homeServices.find((one) => one.id === asked.goods_id),
          '服务不存在或已下架',
        )
        const { img_url = '', from_id = '' } = asked
        // Numbering goes on from the highest line still in the cart, read from the last six digits
        // of its id: with 58,000 to 58,002 there, the new place is 3. The 0 keeps Math.max from
        // giving -Infinity for an empty cart, whose first place is then 1, so added lines start
        // with a quantity of 1.
        const place = Math.max(0, ...lines.map((one) => Number(one.id.slice(-6)) - 58_000)) + 1
        const line = { ...cartLine(userIn(c, asked), service, place), img_url, from_id }
        put([line, ...lines])
      } else if (asked.cmd === 'save') {
        const quantity = Number(asked.quantity)
        // Written as a negation because NaN fails both comparisons and so is refused as well. 1
        // and 20 themselves pass.
        if (!(quantity >= 1 && quantity <= 20)) throw new Refusal('一次最多预约 20 份')
        put(lines.map((one) => (one.id === asked.id ? { ...one, quantity } : one)))
      }
      return routerOk(c, true)
    },
    'OrderMatching.order_PayOrder': (c, asked: OfUser & { goods_list?: string }) => {
      // Only the first entry of the list is ordered. An empty or absent list gives an empty goods
      // id and a quantity of 1, leaving the verdict to orderDeposit.
      const [line] = JSON.parse(asked.goods_list ?? '[]') as { goods_id: string; quantity: number }[]
      return routerOk(c, orderDeposit(c, userIn(c, asked), line?.goods_id ?? '', line?.quantity ?? 1))
    },
    /** "Assign" names a worker once more; with "Sales" the mall tells of a refund. */
    'OrderMatching.order_WorkOrderCmd': (c, asked: OfUser & { cmd?: string; third_order_id?: string }) => {
      // For any command but 'Sales' this is false and nothing is looked up; the answer is true
      // either way, also when no work order belongs to the mall order.
      const order = asked.cmd === 'Sales' && byMallOrder(c, userIn(c, asked), asked.third_order_id ?? '')
      if (order) askForAfterSales(order)
      return routerOk(c, true)
    },
    'OrderMatching.order_GetWorkOrderStatusInfo': (c, asked: OfUser) => {
      // Uses userById and not userIn, so a stranger gets the counts of an empty list instead of a
      // refusal.
      const user = userById(c, asked.user_id ?? '')
      return routerOk(c, phaseCounts(user ? workOrdersOf(c, user) : []))
    },
  },
}
