import type { Context } from 'hono'
import { userOf } from './session.ts'
import { coupons, type Coupon } from './tenant/coupons.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import type { User } from './tenant/users.ts'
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

/** Places in `coupons`: the platform's, and of some shops. */
const heldFromStart = [0, 1, 2, 4, 5, 7, 10]

const held = part(() => ({ byUser: new Map<string, OwnCoupon[]>(), count: 0 }))

function copy(c: Context, coupon: Coupon): OwnCoupon {
  const now = Date.now()
  return {
    id: id('coupon', 10_000 + ++held(c).count),
    couponId: coupon.id,
    status: '0',
    relationType: 1,
    reduceAmount: coupon.reduceAmountUp
      ? Math.round((coupon.reduceAmountDown! + coupon.reduceAmountUp) / 2)
      : coupon.reduceAmount,
    createTime: timeText(now),
    validEndTime: timeText(now + coupon.validDays * 86_400_000),
  }
}

/** What a user holds, newest first; the user's record tells how many there are from the start. */
export function couponsOf(c: Context, user: User): OwnCoupon[] {
  const { byUser } = held(c)
  if (!byUser.has(user.id))
    byUser.set(
      user.id,
      heldFromStart.slice(0, user.couponNum).map((at) => copy(c, coupons[at]!)),
    )
  return byUser.get(user.id)!
}

/** Gives the user a copy, unless a usable one is there already. */
export function takeCoupon(c: Context, user: User, couponId: string) {
  const coupon = coupons.find((one) => one.id === couponId)
  const own = couponsOf(c, user)
  if (!coupon || own.some((one) => one.couponId === couponId && one.status === '0')) return
  const taken = copy(c, coupon)
  own.unshift(taken)
  user.couponNum++
  return taken
}

/** `CouponRecord` with the caller's own copy. */
export function couponRecord(c: Context, coupon: Coupon) {
  const user = userOf(c)
  const own = user && couponsOf(c, user).find((one) => one.couponId === coupon.id && one.status === '0')
  return { ...coupon, couponUser: own ?? null }
}
