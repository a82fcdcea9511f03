/*
 * Connects the prize wheel, blind boxes and raffles to the rules in the lotteries module: reading
 * prizes, drawing, listing wins, claiming and paying. Blind boxes and raffles get the same set of
 * routes from one loop, told apart by kind. The handlers find the wheel or box first, hand it on
 * with the user, and reshape the resulting wins into the records sent back. Two payment paths are
 * shared with other handlers, so the code there takes its own requests and passes the rest on with
 * next.
 */
import type { Calls } from '../index.ts'
import {
  boxBy,
  buyDraws,
  claim,
  drawsLeft,
  giveStatus,
  open,
  orderShares,
  parcelOf,
  payBox,
  turnWheel,
  wheelBy,
  winsOf,
  type Win,
} from '../lotteries.ts'
import { picture } from '../pictures.ts'
import { Refusal } from '../refusal.ts'
import { ok, paged, refuse } from '../reply.ts'
import { expired, forUser, userOf } from '../session.ts'
import { boxes, type Box, type Prize } from '../tenant/lotteries.ts'
import { daysAgo, timeText } from '../tenant/time.ts'

const neighbours = '何姑娘 老周 林小姐 西关小妹 区师傅 阿May 黄太 小鱼干 陈生 肥仔 梁老师 Echo'.split(' ')

/** Who else has won lately. */
const winners = ({ prizes }: Box) =>
  Array.from({ length: 21 }, (_, at) => {
    // Steps of five through twelve names reach every name before the first returns at row 12. Nine
    // rows make a day, so row 9 is dated one day back.
    const name = neighbours[(at * 5) % neighbours.length]!
    return {
      id: `neighbour-${at}`,
      relationName: prizes[(at * 7 + 3) % prizes.length]!.name,
      createTime: daysAgo(at / 9),
      userInfo: { nickName: name, headimgUrl: picture('avatar', name, { w: 80, h: 80 }) },
    }
  })

const drawRecord = (win: Win) => ({
  id: win.id,
  relationName: win.prize.name,
  relationType: win.prize.type,
  createTime: timeText(win.at),
  giveStatus: giveStatus(win),
  logisticsId: parcelOf(win),
})

/** Pictures of things come as a list. */
const prizeRecord = (prize: Prize | null) =>
  prize && {
    name: prize.name,
    prizeType: prize.type,
    imgUrl: prize.imgUrl ? JSON.stringify([prize.imgUrl]) : null,
  }

const calls: Calls = (app) => {
  app.get('/mallapi/lucky/draw/check/:id', (c) =>
    wheelBy(c.req.param('id')).isOver ? refuse(c, '活动已结束') : ok(c, true),
  )
  app.get(
    '/mallapi/lucky/draw/activity/:id',
    forUser((c, user) => {
      const wheel = wheelBy(c.req.param('id')!)
      // A wheel with price 0 sends the exchange flag as false.
      return ok(c, {
        userRemainCount: drawsLeft(c, wheel, user),
        integralExchangeFlag: wheel.price > 0,
        integralExchange: wheel.price,
        rule: wheel.rule,
        prizes: wheel.prizes.map(({ name, imgUrl = null }) => ({ name, imgUrl })),
      })
    }),
  )
  app.post(
    '/mallapi/lucky/draw/turntable/:id',
    forUser((c, user) => ok(c, turnWheel(c, wheelBy(c.req.param('id')!), user))),
  )
  app.post(
    '/mallapi/lucky/draw/exchange/count/:id/:count',
    forUser((c, user) => {
      buyDraws(c, wheelBy(c.req.param('id')!), user, Number(c.req.param('count')))
      return ok(c, true)
    }),
  )
  app.get(
    '/mallapi/lucky/draw/myprize/:id',
    forUser((c, user) =>
      paged(
        c,
        winsOf(c, user, c.req.param('id')!, c.req.query('giveStatus')).map((win) => ({
          id: win.id,
          name: win.prize.name,
          winPrizeTime: timeText(win.at),
          giveStatus: giveStatus(win),
          prizeType: win.prize.type,
          logisticsId: parcelOf(win),
        })),
      ),
    ),
  )
  // The three paths share a handler because claim needs just the id of the win and an address, not
  // the kind of draw.
  for (const road of ['lucky/draw/pickUp', 'blindBoxUser/receive', 'rafflePurchaseUser/receive'])
    app.post(
      `/mallapi/${road}`,
      forUser(async (c, user) => {
        const { id, userAddressId } = await c.req.json<{ id?: string; userAddressId?: string }>()
        claim(c, user, id, userAddressId)
        return ok(c, true)
      }),
    )

  // The last value is the most that check accepts in one request: 200 blind boxes pass, 201 are
  // refused.
  for (const [kind, road, most] of [
    ['blind', 'blindBox', 200],
    ['raffle', 'rafflePurchase', 30],
  ] as const) {
    app.get(`/mallapi/${road}/prize/:goods`, (c) => {
      const box = boxBy(kind, ({ spuId }) => spuId === c.req.param('goods'))
      // The box's options, rule and id travel on the first prize alone; for the others !at is
      // false, and spreading false adds nothing.
      return ok(
        c,
        box.prizes.map(({ name, type, imgUrl = null }, at) => ({
          name,
          imgUrl,
          prizeType: type,
          ...(!at && {
            prizeCouponId: JSON.stringify(box.options),
            adjustCountRemark: box.rule,
            prizeDownTitle: box.id,
          }),
        })),
      )
    })
    app.get(`/mallapi/${road}Spu/check`, (c) => {
      const { spuId, boxId, activityId, count = 1 } = c.req.query()
      // The box must match both the goods and its own id, which may come as boxId or activityId;
      // boxId wins if both are sent. The result itself is not used.
      boxBy(kind, (box) => box.spuId === spuId && box.id === (boxId ?? activityId))
      if (Number(count) > most) throw new Refusal('库存不足')
      return ok(c, true)
    })
    app.put(
      `/mallapi/${road}/extract/:goods/:count`,
      forUser((c, user) => {
        const box = boxBy(kind, ({ spuId }) => spuId === c.req.param('goods'))
        // Null entries stay null rather than being dropped, so positions match what open returned.
        return ok(c, open(c, user, box, Number(c.req.param('count'))).map(prizeRecord))
      }),
    )
    /** Everybody's draws, or with a user their own. */
    app.get(`/mallapi/${road}User/page`, (c) => {
      const box = boxes.find((one) => one.kind === kind)!
      const user = userOf(c)
      const { userId, giveStatus: status } = c.req.query()
      // Without userId the winners are listed, signed in or not. With it, wins are shown if it is
      // the signed-in user's own id; otherwise the page is empty.
      if (userId === undefined) return paged(c, winners(box))
      return paged(c, user?.id === userId ? winsOf(c, user, box.id, status).map(drawRecord) : [])
    })
  }
  app.get(
    '/mallapi/blindBoxUser/list',
    forUser((c, user) => paged(c, winsOf(c, user, boxes[0]!.id, c.req.query('giveStatus')).map(drawRecord))),
  )
  app.get('/mallapi/blindBox/:id', (c) => {
    const { title, picUrls } = boxBy('blind', ({ id }) => id === c.req.param('id'))
    return ok(c, { title, picUrls })
  })

  /** The same call sells points. */
  app.post('/mallapi/orderinfo/unifiedOrder3', async (c, next) => {
    const user = userOf(c)
    // Hono keeps the parsed body, so a handler reached through next can read it again.
    const request = await c.req.json<Record<string, string>>()
    const box = boxes.find(({ kind, id }) => kind === 'blind' && id === request.relationId)
    // Comes before the check of the user, so a request for something else passes on even when
    // nobody is signed in. This route must be registered ahead of the handler it shares the path
    // with, or it would not get its turn first.
    if (!box) return next()
    return user ? ok(c, payBox(c, user, box, request)) : expired(c)
  })
  /** And this one enrols people and asks for advice. */
  app.post('/mallapi/orderinfo/createOrder', async (c, next) => {
    const user = userOf(c)
    const { orderTag, paymentPrice, items } = await c.req.json<{
      orderTag?: number
      paymentPrice: number
      items: { relationId: string; payAmount: number; num: number }[]
    }>()
    const [item] = items
    // Tag 80 marks an order for shares; with another tag, or without items, the request passes on.
    // Just the first item is used, while the total comes from paymentPrice.
    if (!item || orderTag !== 80) return next()
    if (!user) return expired(c)
    const { relationId, payAmount: price, num } = item
    return ok(c, { outTradeNo: orderShares(c, user, relationId, { price, num, total: paymentPrice }) })
  })
}
export default calls
