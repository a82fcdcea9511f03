// Gift bags, equity cards, paid membership, gifts for recommending.
import type { Code as ServerCode } from '@/common/isCode'
import type { CouponRecord } from './coupon'
import { request, type ApiPage } from './request'
import { call, changingGet, path, type Id } from './shared'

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

/** A card that holds a number of uses. */
export interface BenefitCardRecord {
  id: string
  cardName?: string | null
  picUrls?: string[] | null
  /** Own: 0 not activated, 1 not used, 2 used. Given away: 1 waiting, 3 received. */
  status?: ServerCode | null
  /** 0 taken back, 1 waiting, 2 expired, 3 received. */
  giveStatus?: ServerCode | null
  giveName?: string | null
  /** 1 for good, 2 for `expiration` days, 3 until then. */
  cardEffectiveType?: ServerCode | null
  expiration?: Amount
  couponInfos?: BenefitUse[] | null
  cardPassword?: string | null
  /** 1: may be given away. */
  transferRule?: ServerCode | null
  /** 1: not any more once it is activated. */
  cardTransfer?: ServerCode | null
}

/** Uses left, and uses in all. */
export interface BenefitUse {
  name?: string | null
  usage_count?: Amount
  count?: Amount
}

// Calls

export const getGifBagH = call('/mallapi/giftBag/get', 'get')
export const drawGifBagH = changingGet('/mallapi/giftBag/receive', true)
export const benefitCardList = call<ApiPage<BenefitCardRecord>>('/mallapi/benefitCard/page', 'get', true)
export const saveOrUpdateReceive = call('/mallapi/benefitCard/receive', 'post', true)
export const benefitCardLaunch = call('/mallapi/benefitCard/launch', 'post', true)
export const cancelBenefit = call('/mallapi/benefitCard/cancelLaunch', 'post', true)
export const benefitCardActivation = call('/mallapi/benefitCard/activation', 'put', true)
export const getVipGrade = call<ApiPage<VipGrade>>('/mallapi/userinfolevel/page', 'get', true)
export const postJoinVipPay = call<{ outTradeNo?: string | null } | null>(
  '/mallapi/userinfolevel/buy',
  'post',
  true,
)
export const getMyVipInfo = call<VipRecord | null>('/mallapi/userinfolevel/record', 'get')
export const getMyVipInfoPage = call<ApiPage<VipPurchaseRecord>>('/mallapi/userinfolevel/record/page', 'get')
export const shareBindPolited = call('/mallapi/cRecomHasGift/receive', 'post')
export const shareCreatPolited = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/cRecomHasGift/recommend/${path(id)}`, 'post')
export const benefitCardCancel = call('/mallapi/benefitCard/cancelLaunch', 'post', true)
export const benefitCardDetail = <T = BenefitCardRecord | null>(id: Id) =>
  request<T>(`/mallapi/benefitCard/${path(id)}`, 'get', undefined, true)
