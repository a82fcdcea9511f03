/*
 * Answers what the home page asks for when it opens: an advert, gift bags, a coupon message and a
 * default picture. The windows are offered to certain sessions only, and a later call that reports
 * them as shown, received or read switches them off in state, so they don't come back. The
 * remaining routes give a fixed or echoed answer and change nothing.
 */
import { getCookie } from 'hono/cookie'
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { ok } from '../reply.ts'
import { id } from '../tenant/ids.ts'
import { part } from '../world.ts'

/**
 * Home's windows would stand in the way of everybody who only passes through: the server offers them to sessions
 * whose name begins with "offers".
 */
const offers = (c: Context) => getCookie(c, 'sandbox')?.startsWith('offers') ?? false

/**
 * The bags still to be given, by target group: "1" is the first entry of bags and "2" the second.
 */
const state = part(() => ({ advert: true, bags: ['1', '2'], messages: true }))

const validity = { expireType: 1, validDays: 15, validEndTime: '' }

/**
 * The order matters, since a bag's group is its position plus one. A bag put in front would change
 * the groups of those after it.
 */
const bags = [
  {
    id: id('other', 71),
    name: '新人见面礼',
    picUrls: [picture('banner', 'bouquet.clay', { w: 880, h: 700, text: '见面礼' })],
    giftBagAwards: [
      {
        awardType: 1,
        couponInfoNews: [
          { reduceAmount: 20, premiseAmount: 99, suitType: '1', belongId: '1', type: 1, ...validity },
          { reduceAmount: 8, premiseAmount: 49, suitType: '2', belongId: '2', type: 2, ...validity },
        ],
      },
      { awardType: 2, awardPoints: { fixCount: 100 } },
      { awardType: 3, awardRedPackets: { awardRedPackets: [{ type: 0, amount: 5 }, { type: 1 }] } },
    ],
  },
  {
    id: id('other', 72),
    name: '老友回馈礼',
    picUrls: [picture('banner', 'gaiwan.moss', { w: 880, h: 700, text: '老友礼' })],
    giftBagAwards: [{ awardType: 2, awardPoints: { fixCount: 300 } }],
  },
]

const calls: Calls = (app) => {
  app.post('/mallapi/usershop', (c) => ok(c))
  app.get('/mallapi/diy/config/pic', (c) =>
    ok(c, { default_goods_img: picture('plain', 'cream', { w: 400, h: 400, text: '木棉里' }) }),
  )

  app.get('/mallapi/cPopUpAd/validAd', (c) =>
    ok(
      c,
      offers(c) && state(c).advert
        ? {
            id: id('other', 70),
            adUrl: picture('banner', 'serum.sage', { w: 800, h: 800, text: '春日护肤周' }),
            jumpLink: '/shopPackage/pages/goods/goods-list/index',
          }
        : null,
    ),
  )
  app.post('/mallapi/cPopUpAd/record/show/:id', (c) => {
    // The id in the path isn't looked at, as there is one advert.
    state(c).advert = false
    return ok(c)
  })
  app.post('/mallapi/cPopUpAd/record/open/:id', (c) => ok(c))

  app.get('/mallapi/giftBag/get', (c) => {
    const group = c.req.query('targetUserFlag') ?? '1'
    // A group must still be waiting in state before it serves as an index, so unknown numbers
    // never reach bags. Group "2" reads index 1.
    const open = offers(c) && state(c).bags.includes(group)
    return ok(c, open ? bags[Number(group) - 1] : null)
  })
  app.get('/mallapi/giftBag/receive', (c) => {
    // Receiving the second bag finds index 1 and takes out group "2". An unknown id gives -1,
    // hence group "0", which isn't in the list, so nothing changes.
    const at = bags.findIndex((bag) => bag.id === c.req.query('id'))
    state(c).bags = state(c).bags.filter((group) => group !== String(at + 1))
    return ok(c)
  })

  app.get('/mallapi/message/page', (c) => {
    // The coupon message shows up for messageType 4 alone; other types get an empty page.
    const waiting = offers(c) && state(c).messages && c.req.query('messageType') === '4'
    const coupon = { reduceAmount: 30, premiseAmount: 199, suitType: '1', belongFlag: '1', ...validity }
    const records = waiting ? [{ id: '1', content: '一张优惠券已到账', couponUserNew: coupon }] : []
    return ok(c, { records, total: records.length, size: 10, current: 1, pages: 1 })
  })
  app.post('/mallapi/message/toReadAllByType', (c) => {
    // One flag covers the messages, so the type in the request makes no difference.
    state(c).messages = false
    return ok(c)
  })

  app.post('/socialhub/client/commUser/sync', async (c) => {
    const { cUserId, nickname, avatar } = await c.req.json<Record<string, string>>()
    // Nothing is stored: the cuid is the caller's id behind a "c", so 42 becomes c42.
    return ok(c, { cuid: `c${cUserId}`, cuserId: cUserId, nickname, avatar })
  })
}
export default calls
