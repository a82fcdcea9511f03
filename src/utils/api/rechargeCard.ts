// Recharge cards and package cards.
import { request, type ApiPage, type Params } from './request'
import { call, path, type Id } from './shared'

// Records

/** A card of the user's that pays for orders. */
export interface UsableRechargeCard {
  cardId: string
  cardName?: string | null
  remainAmount?: number | null
}

/** A card of the user's. */
export interface OwnRechargeCard {
  id: string
  card?: { icon?: string | null; name?: string | null } | null
  /** 1: holds a balance. */
  cardType?: number | string | null
  remainAmount?: number | string | null
  /** Empty for good. */
  endTime?: string | null
}

// Calls

export const launchWealth = call('/mallapi/asset/launch', 'post', true)
export const getRechargeCardList = call('/mallapi/rechargecard/page', 'get', true)
export const getMyRechargeCardList = call<ApiPage<OwnRechargeCard>>(
  '/mallapi/rechargecard/user/page',
  'get',
  true,
)
export const getOrderRechargeCardList = call<UsableRechargeCard[] | null>(
  '/mallapi/rechargecard/user/availableRechargeCard',
  'get',
  false,
  {},
  false,
)
export const getRechargeCardDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/rechargecard/${path(id)}`, 'get', undefined, true)
export const getRechargeCardContent = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/rechargecard/user/${path(id)}`, 'get', undefined, true)
export const postPayRechargeCard = <T = unknown>(params: Params, shopId: Id) =>
  request<T>('/mallapi/rechargecard/user', 'post', params, true, { 'shop-id': String(shopId) })
export const postPayRechargeCardBalance = call('/mallapi/rechargecard/user/recharge', 'post', true)
export const canreserve = call('/mallapi/rechargecard/user/canreserve', 'get')
export const packageAvailable = call('/mallapi/rechargecard/user/available', 'get')
export const giveCard = call('/mallapi/rechargecard/user/giveCard', 'get', true)
export const receiveCard = call('/mallapi/rechargecard/user/receiveCard', 'get', true)
export const getPackList = call('/mallapi/goodspackage', 'get')
export const getPackListPage = call('/mallapi/goodspackage/page', 'get')
export const packageDetail = call('/mallapi/goodspackage/get', 'get')
export const launchPackageCard = call('/mallapi/goodspackage/launch', 'post', true)
export const receiveServerPackage = call('/mallapi/goodspackage/receive', 'post')
export const cancelCard = call('/mallapi/goodspackagedetail/reduce', 'post', true)
