// Paid membership, gifts for recommending.
import type { Code as ServerCode } from '@/common/isCode'
import type { CouponRecord } from './coupon'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, path, type Id } from './shared'

// Records

type Code = number | string | null
type Amount = number | string | null

/** A coupon that a membership gives, `num` times. */
export interface GivenCoupon extends CouponRecord {
  num?: Amount
}

/** Something that a grade gives. */
export interface VipBenefit {
  /** 1 once, when the membership is opened; 2 every month. */
  giveType?: Code
  /** 1 coupons, 2 points, 5 something at the shops. */
  type?: Code
  coupons?: GivenCoupon[] | null
  point?: { num?: Amount } | null
  name?: string | null
  icon?: string | null
}

/** A time that a grade can be bought for. */
export interface VipPeriodOption {
  name?: string | null
  price?: Amount
  /** In units of the grade's own `period`. */
  period?: Amount
}

/** A grade of membership. */
export interface VipGrade {
  id: string
  name?: string | null
  /** Days. */
  period?: Amount
  /** The activity whose goods are cheaper for its members. */
  activeId?: string | null
  upgradeConfig?: VipPeriodOption[] | null
  frontRis?: VipBenefit[] | null
}

/** The signed-in user's membership. */
export interface VipRecord {
  levelId?: string | null
  levelName?: string | null
  endTime?: string | null
  /** 1 or 2: current. */
  status?: ServerCode | null
  activityId?: string | null
  /** Given when it was opened, and every month. */
  couponsGive1?: GivenCoupon[] | null
  couponsGive2?: GivenCoupon[] | null
  points?: { giveType?: Code; num?: Amount }[] | null
  other?: (Pick<VipBenefit, 'type' | 'giveType' | 'icon'> & { rightName?: string | null })[] | null
}

/** One purchase of a membership, with the time that it was for. */
export interface VipPurchaseRecord {
  levelName?: string | null
  buyTime?: string | null
  endTime?: string | null
  outTradeNo?: string | null
}

// Calls

export const getVipGrade = call<PageQuery & { shopId: Id }, ApiPage<VipGrade>>(
  '/mallapi/userinfolevel/page',
  'get',
  { mask: true },
)
export const postJoinVipPay = call<{ id: string; period: Id }, { outTradeNo?: string | null } | null>(
  '/mallapi/userinfolevel/buy',
  'post',
  { mask: true },
)
export const getMyVipInfo = call<Params, VipRecord | null>('/mallapi/userinfolevel/record', 'get')
export const getMyVipInfoPage = call<Params, ApiPage<VipPurchaseRecord>>(
  '/mallapi/userinfolevel/record/page',
  'get',
)
export const shareBindPolited = call<{ recomHasGiftUserId: string; justNowRegister: number }>(
  '/mallapi/cRecomHasGift/receive',
  'post',
)
export const shareCreatPolited = (id: Id) =>
  request<string | null>(`/mallapi/cRecomHasGift/recommend/${path(id)}`, 'post')
