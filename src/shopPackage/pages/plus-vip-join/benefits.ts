import { t } from '@/app/translator'
import { timeOf } from '@/common/date'
import { accAdd } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import { serverTime } from '@/platform/clock'
import { listOf, type GivenCoupon, type VipBenefit, type VipRecord } from '@/utils/api'

/** What a membership gives, as its page tells it. */
export interface Benefits {
  monthCouponList: GivenCoupon[]
  monthCashTotal: number
  monthCouponNumTotal: number
  monthPoint: number
  /** Given at the opening: cash in all, the other coupons one by one, and points. */
  upgradeCouponCashTotal: number
  couponList: GivenCoupon[]
  upgradePointTotal: number
  /** Given at the shops. */
  underlineEquitys: { icon?: string | null; label: string }[]
}

const total = (coupons: GivenCoupon[], field: 'reduceAmount' | 'num') =>
  coupons.reduce((sum, coupon) => accAdd(sum, coupon[field]), 0)

const monthly = (coupons: GivenCoupon[]) => ({
  monthCouponList: coupons,
  monthCashTotal: total(coupons, 'reduceAmount'),
  monthCouponNumTotal: total(coupons, 'num'),
})

function equity({ type, giveType, icon }: VipBenefit, name: string | null | undefined) {
  // Coupons and points, at the opening and every month.
  const isGiven = isCode(giveType, 1, 2) && isCode(type, 1, 2)
  const at = 2 * (Number(giveType) - 1) + Number(type) - 1
  return { icon, label: isGiven ? t('membership.given').split(',')[at]! : (name ?? '') }
}

/** What a grade gives that is for sale. */
export function gradeCouponHandle(benefits: VipBenefit[] | null | undefined): Benefits {
  const frontRis = listOf(benefits)
  const of = (giveType: number, type: number) =>
    frontRis.filter((one) => isCode(one.giveType, giveType) && isCode(one.type, type))
  const opening = listOf(of(1, 1).at(-1)?.coupons)
  const isCash = ({ type, reduceAmountFlag }: GivenCoupon) => isCode(type, 1) && isCode(reduceAmountFlag, 1)
  return {
    ...monthly(of(2, 1).flatMap(({ coupons }) => listOf(coupons))),
    monthPoint: Number(of(2, 2).at(-1)?.point?.num) || 0,
    upgradeCouponCashTotal: total(opening.filter(isCash), 'reduceAmount'),
    couponList: opening.filter((coupon) => !isCash(coupon)),
    upgradePointTotal: Number(of(1, 2).at(-1)?.point?.num) || 0,
    underlineEquitys: frontRis
      .filter(({ type }) => isCode(type, 5))
      .map((benefit) => equity(benefit, benefit.name)),
  }
}

/** What the user's own membership gives. */
export function memberBenefits({ couponsGive1, couponsGive2, points, other }: VipRecord): Benefits {
  const pointsGiven = (when: number) =>
    Number(listOf(points).findLast(({ giveType }) => isCode(giveType, when))?.num) || 0
  return {
    ...monthly(listOf(couponsGive2)),
    monthPoint: pointsGiven(2),
    upgradeCouponCashTotal: total(listOf(couponsGive1), 'reduceAmount'),
    couponList: [],
    upgradePointTotal: pointsGiven(1),
    underlineEquitys: listOf(other).map((benefit) => equity(benefit, benefit.rightName)),
  }
}

export const hasMonthly = ({ monthCouponNumTotal, monthPoint }: Benefits) =>
  monthCouponNumTotal > 0 || monthPoint > 0

export const titleOf = (at: number) => t('membership.benefits').split(',')[at]!

/** The opening's benefits are numbered after whatever stands above them. */
export function openingTitles(benefits: Benefits) {
  const above = Number(hasMonthly(benefits))
  const coupons = Number(benefits.upgradeCouponCashTotal > 0 || benefits.couponList.length > 0)
  return { coupons: titleOf(above), points: titleOf(above + coupons) }
}

export const yuan = (sum: number | string) => t('membership.yuan', { sum })

/** What a coupon is worth: "10元", "5~20元", "8.8折"; nothing for other kinds. */
export function worthOf(coupon: GivenCoupon): string {
  const { type, reduceAmountFlag, reduceAmount, reduceAmountDown, reduceAmountUp, discount } = coupon
  if (isCode(type, 2)) return t('takeaway.discount', { num: discount ?? '' })
  if (!isCode(type, 1)) return ''
  return isCode(reduceAmountFlag, 1)
    ? yuan(reduceAmount ?? '')
    : yuan(`${reduceAmountDown ?? ''}~${reduceAmountUp ?? ''}`)
}

/** Exchange and freight coupons go by their name. */
export const extraType = (coupon: GivenCoupon) =>
  isCode(coupon.type, 2)
    ? t('membership.discount', { worth: worthOf(coupon) })
    : isCode(coupon.type, 1)
      ? t('membership.cash', { worth: worthOf(coupon) })
      : (coupon.name ?? '')

/** Days since a membership ended, begun ones whole; nothing without an end. */
export const getTimeFormat = (endTime: string | null | undefined, now = serverTime()) =>
  endTime ? Math.ceil((now - timeOf(endTime)) / 86_400_000) : undefined
