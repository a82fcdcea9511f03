// Gift bags that users are offered.
import { call, changingGet } from './shared'

// Records

/** A coupon as gift bags and coupon messages describe it. */
export interface AwardCoupon {
  reduceAmount?: number | string
  premiseAmount?: number | string
  /** "1": for all goods. */
  suitType?: string | number
  /** 1: expires some days after it was received. */
  expireType?: string | number
  validDays?: number | string
  validEndTime?: string
  /** 1 in a gift bag: the platform's coupon. Which of the two says so depends on the page that offers the bag. */
  belongId?: string | number
  type?: string | number
  /** The same in a message. */
  belongFlag?: string | number
}

export interface GiftBagAward {
  /** 1 coupons, 2 points, 3 red packets. */
  awardType?: number | string
  couponInfoNews?: AwardCoupon[] | null
  awardPoints?: { fixCount?: number | string } | null
  /** `type` 0: a fixed amount; 1: a random one. */
  awardRedPackets?: { awardRedPackets?: { type?: number | string; amount?: number | string }[] | null } | null
}

export interface GiftBag {
  id: string
  name?: string
  picUrls?: string[] | null
  giftBagAwards?: GiftBagAward[] | null
}

// Calls

export const getGifBagH = call<{ targetUserFlag: number }, GiftBag | null>('/mallapi/giftBag/get', 'get')
export const drawGifBagH = changingGet<{ id: string }>('/mallapi/giftBag/receive', { mask: true })
