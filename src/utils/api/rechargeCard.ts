// Recharge cards and package cards.
import type { Code } from '@/common/isCode'
import type { GivenCoupon } from './membership'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, changingGet, path, type Id } from './shared'
import { creating } from './creating'

// Records

/** A card of the user's that pays for orders. */
export interface UsableRechargeCard {
  cardId: string
  cardName?: string | null
  remainAmount?: number | null
}

type Amount = number | string | null

/** What comes with a card: `risType` 1 coupons, 2 points, 3 services. */
export interface CardGift {
  risId?: string
  risType?: number | null
  coupons?: GivenCoupon[] | null
  rights?: GivenRight[] | null
}

/** A service that a card gives `num` times (-1: as often as one likes), or points, of which `num` is the amount. */
export interface GivenRight {
  rightId?: string | null
  rightName?: string | null
  picture?: string | null
  priceDown?: Amount
  num?: Amount
}

/** A card as a shop sells it. Amounts in yuan. */
export interface RechargeCardRecord {
  id: string
  name?: string | null
  icon?: string | null
  /** 1 holds a balance, 2 is for a time, 3 is used up by count. */
  cardType?: number | null
  amount?: Amount
  giveAmount?: Amount
  balance?: Amount
  /** 1 for good, 2 for `effectiveValue` days, else until that date. */
  effectiveType?: number | string | null
  effectiveValue?: Amount
  shopId?: string | null
  shopName?: string | null
  /** Empty for good. */
  endTime?: string | null
  salesCount?: Amount
  /** The activity whose goods the card buys for less. */
  activeId?: string | null
  /** Spelled as the servers do. */
  descrition?: string | null
  ris?: CardGift[] | null
}

/** What is left of a service on a user's card. */
export interface CardService extends Pick<GivenRight, 'rightId' | 'rightName' | 'num'> {
  used?: Amount
  /** A code that the shop scans. */
  qrcode?: string | null
  /** 0: isn't booked in the client. */
  isReserve?: Code | null
}

/** A card that a user owns. */
export interface CardUserRecord {
  id: string
  card?: Partial<RechargeCardRecord> | null
  shopName?: string | null
  cardType?: number | string | null
  amount?: Amount
  /** What is left on a card that holds a balance. */
  remainAmount?: Amount
  /** Empty for good. */
  endTime?: string | null
  /** Above 0 it may be given away. */
  remainNum?: Amount
  serviceRights?: CardService[] | null
}

/** One service of a package card. */
export interface PackageCardItem {
  id: Id
  spuId?: Id
  spuName?: string | null
  /** Uses left; -1: as many as the user likes. */
  count?: number | string | null
  allCount?: number | string | null
  /** The picture of its code. */
  qrcode?: string | null
}

/** Services that a user has bought together, each for a number of visits. */
export interface PackageCard {
  id: Id
  name?: string | null
  picUrl?: string | null
  description?: string | null
  /** Empty: it stays valid. */
  expiration?: string | null
  goodsPackageDetailVos?: PackageCardItem[] | null
  /** 1: valid in every shop. */
  isAllShop?: number | string | null
  shopIds?: Id[] | null
  suitableShopInfo?: { id?: Id; name?: string | null }[] | null
  details?: PackageCardItem[] | null
}

/** A card that can pay for one booking. */
export interface UsableCard {
  id: Id
  packageName?: string | null
}

/** Uses of a package card that are given away. */
export interface GivenUses {
  goodsPackageDetailId: string | number
  giveNum: number | string
  goodsPackageId: string | number
}

// Calls

export const launchWealth = creating('points', call('/mallapi/asset/launch', 'post', { mask: true }), {
  by: ['userId', 'phone'],
  question: 'userIntegral.maybeGiven',
})
export const getRechargeCardList = call<
  PageQuery & { shopId?: Id; cardType: number },
  ApiPage<RechargeCardRecord>
>('/mallapi/rechargecard/page', 'get', { mask: true })
export const getMyRechargeCardList = call<
  PageQuery & { cardType?: number; shopId?: Id },
  ApiPage<CardUserRecord>
>('/mallapi/rechargecard/user/page', 'get', { mask: true })
export const getOrderRechargeCardList = call<{ shopId: Id }, UsableRechargeCard[] | null>(
  '/mallapi/rechargecard/user/availableRechargeCard',
  'get',
  { quiet: true },
)
export const getRechargeCardDetail = (id: Id) =>
  request<RechargeCardRecord | null>(`/mallapi/rechargecard/${path(id)}`, 'get', undefined, true)
export const getRechargeCardContent = (id: Id) =>
  request<CardUserRecord | null>(`/mallapi/rechargecard/user/${path(id)}`, 'get', undefined, true)
export const postPayRechargeCard = (params: Params, shopId: Id) =>
  request<{ outTradeNo?: string | null } | null>('/mallapi/rechargecard/user', 'post', params, true, {
    'shop-id': String(shopId),
  })
export const postPayRechargeCardBalance = call<
  { amount: string; cardId: string; userRechargeCardId: string },
  { tradeNo?: string } | null
>('/mallapi/rechargecard/user/recharge', 'post', { mask: true })
export const canreserve = call<{ spuId: string; shopId?: string }, boolean | null>(
  '/mallapi/rechargecard/user/canreserve',
  'get',
)
export const packageAvailable = call<{ spuId: string; shopId: string | null }, UsableCard[] | null>(
  '/mallapi/rechargecard/user/available',
  'get',
)
export const giveCard = changingGet<{ cardUserRecordId: string }>('/mallapi/rechargecard/user/giveCard', {
  mask: true,
})
export const receiveCard = changingGet<{ cardUserRecordId: string }, string | null>(
  '/mallapi/rechargecard/user/receiveCard',
  { mask: true },
)
export const getPackListPage = call<
  PageQuery & { status: number; userId?: string },
  ApiPage<PackageCard> | null
>('/mallapi/goodspackage/page', 'get')
export const packageDetail = call<{ id: string; gived: number }, PackageCard | null>(
  '/mallapi/goodspackage/get',
  'get',
)
export const launchPackageCard = call<{ goodsPackageDetailId: Id; giveNum: Id }, GivenUses | null>(
  '/mallapi/goodspackage/launch',
  'post',
  { mask: true },
)
export const receiveServerPackage = call<{ giveNum?: string; goodsPackageDetailId?: string }, string | null>(
  '/mallapi/goodspackage/receive',
  'post',
)
export const cancelCard = call<{ goodsPackageDetailId: Id; reduceCount: Id; type: number }>(
  '/mallapi/goodspackagedetail/reduce',
  'post',
  { mask: true },
)
