// Seckill and market rules.
import type { SpuRecord } from './goods'
import { request, type ApiPage, type Params } from './request'
import { call, path, shopScope, type Id } from './shared'

// Records

/** Hours of a market day. Local times, "2027-01-01 08:00:00". */
export interface MarketHall {
  id: string
  beginTime: string
  endTime: string
}

export interface MarketGoods {
  id: string
  spuId: string
  activityId: string
  goodsSpu?: SpuRecord | null
  /** `activeSales` of the `allInventory` pieces are sold. */
  skus?: { activityPrice?: number | string; activeSales?: number; allInventory?: number }[] | null
}

// Calls

export const seckillhallList = call('/mallapi/seckillhall/list', 'get')
export const seckillinfoPage = call('/mallapi/seckillinfo/page', 'get')
export const seckillInfoGet = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/seckillinfo/${path(id)}`, 'get', undefined, true)
export const getMarketActivityList = call('/mallapi/marketBaseRule/page', 'get')
export const getMarketSpu = call('/mallapi/marketBaseRule/spus', 'get')
export const getNewbornInfo = <T = unknown>({ type }: { type: Id }) =>
  request<T>(`/mallapi/marketBaseRule/${path(type)}`, 'get', undefined, true)
export const getNewbornSeckill = call('/mallapi/marketBaseRule/getMarketHalls', 'get', true)
export const sendTemplateInfo = call('/mallapi/marketBaseRule/activityRemind', 'post', true)
export const concelTemplateInfo = call('/mallapi/marketBaseRule/cancelRemind', 'get', true)
export const seckillTime = call<MarketHall[] | null>('/mallapi/marketBaseRule/getMarketHalls', 'get')
export const getNewbornGoodsList = <T = unknown>(params?: Params) =>
  request<T>('/mallapi/marketSpu/page', 'get', { ...shopScope(), ...params }, true)
export const getNewbornGoodsInfo = call('/mallapi/marketSpu/get', 'get', true)

/** The shop it falls back on stays in the caller's record, for the further pages of the list. */
export const seckillList = <T = ApiPage<MarketGoods>>(params: Params) => {
  if (!params.shopId) Object.assign(params, shopScope())
  return request<T>('/mallapi/marketSpu/page', 'get', params, true)
}

export const getFullGoodsList = call('/mallapi/marketActivity/get', 'get', true)
export const setMarketStatistics = call('/mallapi/marketStatistics', 'post', true)
