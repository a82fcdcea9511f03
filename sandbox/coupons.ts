import type { Context } from 'hono'
import { found, Refusal } from './refusal.ts'
import { userOf } from './session.ts'
import { couponById, coupons, type Coupon } from './tenant/coupons.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import { isDemo, type User } from './tenant/users.ts'
import { part } from './world.ts'

/** A user's copy of a coupon: "0" usable, "1" used, "2" expired. */
export interface OwnCoupon {
  id: string
  couponId: string
  status: '0' | '1' | '2'
  relationType: number
  /** What a coupon of random worth turned out to be. */
  reduceAmount: number | null
  createTime: string
  validEndTime: string
}

/** On its way to a friend: nobody's until it is received or comes back. */
interface Gift {
  copy: OwnCoupon
  from: User
  until: number
}

const day = 86_400_000

/** Places in `coupons`: the platform's, and of some shops. */
const heldFromStart = [0, 1, 2, 4, 5, 7, 10]
const goneFromStart: [place: number, status: '1' | '2', daysAgo: number][] = [
  [1, '1', 20],
  [8, '1', 33],
  [9, '2', 40],
]

const held = part(() => ({
  byUser: new Map<string, OwnCoupon[]>(),
  gifts: new Map<string, Gift>(),
  count: 0,
}))

function copy(c: Context, coupon: Coupon, at = Date.now()): OwnCoupon {
  return {
    id: id('coupon', 10_000 + ++held(c).count),
    couponId: coupon.id,
    status: '0',
    relationType: 1,
    reduceAmount: coupon.reduceAmountUp
      ? Math.round((coupon.reduceAmountDown! + coupon.reduceAmountUp) / 2)
      : coupon.reduceAmount,
    createTime: timeText(at),
    validEndTime: timeText(at + coupon.validDays * day),
  }
}

/** What a user holds, newest first; the user's record tells how many there are from the start. */
export function couponsOf(c: Context, user: User): OwnCoupon[] {
  const { byUser, gifts } = held(c)
  if (!byUser.has(user.id))
    byUser.set(user.id, [
      ...heldFromStart.slice(0, user.couponNum).map((at) => copy(c, coupons[at]!)),
      ...(isDemo(user) ? goneFromStart : []).map(([at, status, daysAgo]) => ({
        ...copy(c, coupons[at]!, Date.now() - daysAgo * day),
        status,
      })),
    ])
  for (const { copy, from, until } of gifts.values())
    if (from === user && until < Date.now()) takeBack(c, user, copy.id)
  return byUser.get(user.id)!
}

function put(c: Context, user: User, copy: OwnCoupon) {
  couponsOf(c, user).unshift(copy)
  user.couponNum++
}

/** Gives the user a copy, unless a usable one is there already. */
export function takeCoupon(c: Context, user: User, couponId: string) {
  const coupon = couponById(couponId)
  if (!coupon || couponsOf(c, user).some((one) => one.couponId === couponId && one.status === '0')) return
  const taken = copy(c, coupon)
  put(c, user, taken)
  return taken
}

const gone = '该优惠券已被领取或已退回'

/** Sends a copy on its way. Who doesn't receive it within a day has missed it. */
export function giveAway(c: Context, user: User, copyId: string) {
  const own = couponsOf(c, user)
  const copy = found(
    own.find((one) => one.id === copyId && one.status === '0'),
    '优惠券不存在',
  )
  if (!couponById(copy.couponId)!.shareConfig) throw new Refusal('该优惠券不能转赠')
  own.splice(own.indexOf(copy), 1)
  user.couponNum--
  held(c).gifts.set(copyId, { copy, from: user, until: Date.now() + day })
}

export function takeBack(c: Context, user: User, copyId: string) {
  const { gifts } = held(c)
  const gift = gifts.get(copyId)
  if (gift?.from !== user) throw new Refusal(gone)
  gifts.delete(copyId)
  put(c, user, gift.copy)
}

export function receiveGift(c: Context, user: User, copyId: string) {
  const { gifts } = held(c)
  const gift = found(gifts.get(copyId), gone)
  if (gift.until < Date.now()) throw new Refusal(gone)
  if (gift.from === user) throw new Refusal('不能领取自己送出的优惠券')
  gifts.delete(copyId)
  put(c, user, gift.copy)
}

/** `CouponRecord` with the caller's own copy. */
export function couponRecord(c: Context, coupon: Coupon) {
  const user = userOf(c)
  const own = user && couponsOf(c, user).find((one) => one.couponId === coupon.id && one.status === '0')
  return { ...coupon, couponUser: own ?? null }
}

/** A copy as the lists of them tell it: with the coupon's own fields beside it. */
export const heldRecord = (own: OwnCoupon) => ({ ...couponById(own.couponId)!, ...own })
