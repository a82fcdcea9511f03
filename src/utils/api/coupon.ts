// Coupons.
import type { SpuRecord } from './goods'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, type Id } from './shared'

// Records

type Code = number | string | null
type Amount = number | string | null

/** The user's copy of a coupon. */
export interface CouponUser {
  id: string
  /** "0" usable, "1" used, "2" expired. */
  status?: Code
  validEndTime?: string | null
  /** 5: a copy of the daily offer. */
  relationType?: Code
}

/** A coupon as the lists describe it. Codes come as texts or as numbers. */
export interface CouponRecord {
  id: string
  name?: string | null
  /** "1" money off, "2" discount, "3" exchange for goods, "4" freight. */
  type?: Code
  /** 1: `reduceAmount`; 2: somewhere from `reduceAmountDown` to `reduceAmountUp`. */
  reduceAmountFlag?: Code
  reduceAmount?: Amount
  reduceAmountDown?: Amount
  reduceAmountUp?: Amount
  /** In tenths: 8.5 is 8.5折. */
  discount?: Amount
  freightReduceAmount?: Amount
  /** The amount from which it applies. */
  premiseAmount?: Amount
  /** The goods that type "3" is exchanged for. */
  coinCertificateSpuId?: string | null
  /** 1 the platform's, 2 a shop's. */
  belongFlag?: Code
  belongId?: string | null
  /** "1" all goods, "2" the listed ones, "3" all but those. */
  suitType?: Code
  /** "1": `validDays` from the day it is received; "2": until `validEndTime`. */
  expireType?: Code
  validDays?: number | null
  validEndTime?: string | null
  shopInfo?: { id: string; name?: string } | null
  listGoodsSpu?: SpuRecord[] | null
  /** Set once the user has it. */
  couponUser?: CouponUser | null
  /** Before an order: whether it applies to the goods asked for. */
  canUse?: boolean | number | string | null
}

/** A coupon that the user holds, as the lists of them send it: the copy with the coupon's own fields beside it. */
export interface HeldCoupon extends Omit<CouponRecord, 'couponUser'> {
  /** The copy. */
  id: string
  couponId?: string
  /** "0" to be used, "1" no longer valid. */
  status?: Code
  /** 1: may be given to another user, 2: may be shared. */
  shareConfig?: Code
}

/** How many of the user's coupons there are, by the status of `HeldCoupon`. */
export interface CouponCount {
  status: Code
  count: number
}

/** A coupon that a shop or the platform hands out. */
export interface CouponOffer extends CouponRecord {
  enabled?: boolean | number | string | null
  ruleDesc?: string | null
}

/** A coupon that the user can use for one service at its price. */
export interface ServiceCoupon {
  couponId?: Id
  /** The user's copy. */
  couponUserId?: string
  couponName?: string | null
  /** The service's price with it, and what it takes off. */
  discountPrice?: Amount
  paymentCouponPrice?: Amount
  /** 1 the platform's. */
  belongFlag?: Code
}

// Calls

export const couponUserPage = call<PageQuery & { status: string }, ApiPage<HeldCoupon>>(
  '/mallapi/couponuser/page',
  'get',
)
export const couponInfoPage = call<
  PageQuery & { spuId?: string; shopId?: string; orderByFiled?: string; orderByType?: string },
  ApiPage<CouponRecord>
>('/mallapi/couponinfo/page', 'get')
export const couponList = call<
  PageQuery & { belongFlag?: number; publishChannelReceive?: number; shopId?: Id },
  ApiPage<CouponRecord>
>('/mallapi/couponinfonew/page', 'get')
export const getCouponsX = call<
  PageQuery & { belongId: Id; belongFlag: number; spuIds?: string },
  ApiPage<CouponOffer>
>('/mallapi/couponinfonew/list', 'post')
export const couponinfonewGetBySpuId = call<
  PageQuery & { belongId?: string; belongFlag?: number; spuId: string },
  ApiPage<CouponRecord>
>('/mallapi/couponinfonew/getBySpuId', 'get')
export const getCouponsBeforeOrder = call<Params, ApiPage<CouponRecord>>(
  '/mallapi/couponinfonew/beforeorder/list',
  'post',
)
export const getCouponWithServer = call<{ spuId: string; price?: Id | null }, ServiceCoupon[] | null>(
  '/mallapi/couponUserNew/specspu',
  'get',
  { mask: true },
)
export const setCouponsX = call<{ couponId: string }, CouponUser>('/mallapi/couponUserNew', 'post')
export const getUsetCouponsX = call<PageQuery & { status: string }, ApiPage<HeldCoupon>>(
  '/mallapi/couponUserNew/page',
  'get',
)
export const gvUsetCouponsX = call<{ id: string }>('/mallapi/couponUserNew/launch', 'post')
export const drawUsetCouponsX = call<{ id: string }>('/mallapi/couponUserNew/receive', 'post')
export const couponUserCountX = () => request<CouponCount[] | null>('/mallapi/couponUserNew/stat', 'get')
export const qxCouponCountX = (id: Id) => request('/mallapi/couponUserNew/cancel', 'post', { id })
