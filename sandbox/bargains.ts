import type { Context } from 'hono'
import { picture } from './pictures.ts'
import { found, Refusal } from './refusal.ts'
import { goods } from './tenant/goods.ts'
import { id } from './tenant/ids.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { part } from './world.ts'

const hour = 3_600_000

/** Goods whose price friends cut down; each bargain sells one variant. */
export const bargains = goods
  .filter((_, at) => at % 9 === 1)
  .slice(0, 6)
  .map((spu, at) => ({ spu, at, sku: spu.skus.find((one) => one.salesPrice === spu.priceDown)! }))
  .map(({ spu, at, sku }) => ({
    id: id('activity', 300 + at),
    spuId: spu.id,
    skuId: sku.id,
    shopId: spu.shopId,
    name: spu.name,
    shareTitle: `帮我砍一刀，「${spu.name}」就差你了`,
    picUrl: spu.picUrls[0]!,
    salesPrice: sku.salesPrice,
    /** The floor. */
    bargainPrice: Math.round(sku.salesPrice * 0.6),
    /** "1": it is bought at the floor or not at all. */
    floorBuy: at % 3 === 2 ? '1' : '0',
    launchNum: 26 + at * 11,
    status: '1',
    enable: '1',
    validBeginTime: daysAgo(6),
    validEndTime: daysAgo(-20),
    cutRule:
      '1. 发起砍价后 24 小时内有效，可以邀请好友帮忙砍价。\n2. 每位好友只能为同一个砍价帮砍一次，金额由系统随机决定。\n3. 砍到满意的价格就可以下单，标注「砍到底价才能购买」的商品除外。\n4. 砍价商品每单限购一件，不与优惠券同享。',
  }))

export type Bargain = (typeof bargains)[number]

export const bargainById = (bargainId: string) => bargains.find((one) => one.id === bargainId)

/** What a friend took off. */
interface Cut {
  userId: string
  nickName: string
  headimgUrl: string
  cutPrice: number
  createTime: string
}

type Friend = Pick<User, 'id' | 'nickName' | 'headimgUrl'>

/** One user's bargain. */
export interface Bargaining {
  id: string
  bargainId: string
  userId: string
  startedAt: number
  cuts: Cut[]
  bought: boolean
}

const neighbours = '林小姐 阿May 老周 黄太 Echo 小鱼干 陈生 西关小妹 何姑娘 区师傅 梁老师 肥仔'.split(' ')

const cent = (amount: number) => Math.round(amount * 100) / 100
const cutOff = ({ cuts }: Bargaining) => cent(cuts.reduce((sum, { cutPrice }) => sum + cutPrice, 0))
const wholeCut = ({ salesPrice, bargainPrice }: Bargain) => cent(salesPrice - bargainPrice)

/** Everybody takes a part of what is left, and the last crumbs whole. */
function takeOff(one: Bargaining, { id: userId, nickName, headimgUrl }: Friend): number {
  const whole = wholeCut(bargainById(one.bargainId)!)
  const left = cent(whole - cutOff(one))
  const cutPrice = left < whole / 20 ? left : cent(left * 0.25)
  one.cuts.unshift({ userId, nickName, headimgUrl, cutPrice, createTime: timeText(Date.now()) })
  return cutPrice
}

function helpByNeighbour(one: Bargaining) {
  const nickName = neighbours.find((name) => !one.cuts.some((known) => known.nickName === name))
  if (nickName && statusOf(one) === '0')
    takeOff(one, {
      id: newUser(nickName).id,
      nickName,
      headimgUrl: picture('avatar', nickName, { w: 120, h: 120 }),
    })
}

function statusOf(one: Bargaining) {
  if (cutOff(one) >= wholeCut(bargainById(one.bargainId)!)) return '1'
  return Date.now() < one.startedAt + 24 * hour ? '0' : '2'
}

/** The demo user's bargains in every state, after that of a friend who has asked for help. */
const book = part(() => {
  const own = newUser('13800138000').id
  const begun: [userId: string, bargain: number, hoursAgo: number, friends: number][] = [
    [newUser('阿May').id, 0, 2, 10],
    [own, 1, 5, 2],
    [own, 2, 30, 12],
    [own, 3, 50, 3],
  ]
  const list = begun.map(([userId, bargain, hoursAgo, friends], at) => {
    const startedAt = Date.now()
    const one: Bargaining = {
      id: id('other', 7000 + at),
      bargainId: bargains[bargain]!.id,
      userId,
      startedAt,
      cuts: [],
      bought: false,
    }
    for (let friend = 0; friend < friends; friend++) helpByNeighbour(one)
    return { ...one, startedAt: startedAt - hoursAgo * hour }
  })
  return { list }
})

/** `BargainUserRecord`, as the viewer may see it. */
export const bargainUserRecord = (one: Bargaining, viewer?: User) => ({
  id: one.id,
  bargainId: one.bargainId,
  userId: one.userId,
  status: statusOf(one),
  isBuy: one.bought ? '1' : '0',
  floorBuy: bargainById(one.bargainId)!.floorBuy,
  havBargainAmount: cutOff(one),
  bargainCut: one.cuts.some(({ userId }) => userId === viewer?.id),
  validBeginTime: timeText(one.startedAt),
  validEndTime: timeText(one.startedAt + 24 * hour),
})

export const bargainingBy = (c: Context, bargainUserId: string) =>
  book(c).list.find((one) => one.id === bargainUserId)

/** The newest first. */
export const bargainingsOf = (c: Context, user: User) =>
  book(c)
    .list.filter(({ userId }) => userId === user.id)
    .toReversed()

/** The user's own, newest bargain on the goods. Whenever they look, another neighbour has helped. */
export function ownBargaining(c: Context, user: User | undefined, bargainId: string) {
  const own = user && bargainingsOf(c, user).find((one) => one.bargainId === bargainId)
  if (own) helpByNeighbour(own)
  return own
}

export function startBargaining(c: Context, user: User, bargainId: string) {
  found(bargainById(bargainId), '该砍价活动不存在')
  const isOpen = (one: Bargaining) => one.bargainId === bargainId && !one.bought && statusOf(one) !== '2'
  if (bargainingsOf(c, user).some(isOpen)) throw new Refusal('您已发起过该砍价')
  const { list } = book(c)
  const one = {
    id: id('other', 7000 + list.length),
    bargainId,
    userId: user.id,
    startedAt: Date.now(),
    cuts: [],
    bought: false,
  }
  list.push(one)
  return one
}

export function helpCutting(c: Context, user: User, bargainUserId: string): number {
  const one = found(bargainingBy(c, bargainUserId), '该砍价不存在')
  if (statusOf(one) !== '0') throw new Refusal('该砍价已结束')
  if (one.cuts.some(({ userId }) => userId === user.id)) throw new Refusal('您已经帮忙砍过了')
  return takeOff(one, user)
}

/** At the floor, or at any price and time where that is allowed. */
const isBuyable = (one: Bargaining) =>
  !one.bought && (statusOf(one) === '1' || bargainById(one.bargainId)!.floorBuy === '0')

/** The prices that the user's friends have reached, in yuan. */
export const bargainedPrices = (c: Context, user: User) => (bargainId: string, skuId: string) => {
  const bargain = bargainById(bargainId)
  const own = bargainingsOf(c, user).find((one) => one.bargainId === bargainId && isBuyable(one))
  return own && bargain?.skuId === skuId ? cent(bargain.salesPrice - cutOff(own)) : undefined
}

/** The bargain that an order names, if the user may buy by it. */
export const buyableBargaining = (c: Context, user: User, bargainUserId: string, bargainId: string) =>
  found(
    bargainingsOf(c, user).find(
      (one) => one.id === bargainUserId && one.bargainId === bargainId && isBuyable(one),
    ),
    '该砍价不能购买，请刷新后重试',
  )

/** An order has used the bargain up, or has come to nothing. */
export function noteBought(c: Context, bargainUserId: string | null, bought: boolean) {
  const one = bargainUserId && bargainingBy(c, bargainUserId)
  if (one) one.bought = bought
}
