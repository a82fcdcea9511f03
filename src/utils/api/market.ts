// Seckill and market rules.
import type { MarketSku, SkuRecord, SpuRecord } from './goods'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, changingGet, path, shopScope, type Id } from './shared'
import type { ShopRecord } from './shop'

// Records

/** Hours of a market day. Local times, "2027-01-01 08:00:00". */
export interface MarketHall {
  /** Of the activity that runs in them. */
  id: string
  beginTime: string
  endTime: string
  /** 1 not begun, 2 running, 3 over. */
  state?: number | string
  /** The hour at which the hall opens, 0 to 23. */
  marketHall?: { hallTime: number | string } | null
}

/** A goods item as an activity offers it. */
export interface MarketGoods {
  id: string
  spuId: string
  activityId: string
  goodsSpu?: SpuRecord | null
  skus?: MarketGoodsSku[] | null
  /** 1: members pay so much less; else a part of the price. */
  activityType?: Figure
  /** The user has asked to be reminded. */
  marketRemind?: boolean | null
}

type Figure = number | string | null

/** What an activity makes of one variant: `activeSales` of the `allInventory` pieces are sold. */
export interface MarketGoodsSku extends Partial<MarketSku> {
  activeSales?: Figure
  allInventory?: Figure
  /** A member's discount: 85 is 8.5折. */
  activityDiscount?: Figure
}

/** The terms of a kind of activity that the tenant has one of, as the newcomers' prices. */
export interface MarketRuleInfo {
  id: string
  /** Most pieces of one buyer in the whole activity. */
  limitMax?: Figure
  img?: string | null
  activityRules?: string | null
  activityProfile?: string | null
}

export interface SpecialOffer {
  id: string
  name?: string | null
  img?: string | null
  /** 1 running, 0 about to begin. */
  start?: number | string | null
  beginTime?: string | null
}

export interface SpecialOfferGoods {
  id: string
  name?: string | null
  mainPicture?: string | null
  /** The special price, and the lowest ordinary one. */
  marketPrice?: Figure
  priceDown?: Figure
}

/** An hour of the day in which some goods are cheap. */
export interface SeckillHall {
  id: string
  /** 0 to 23. */
  hallTime: number | string
}

/** One variant of a goods item, cheap for the hour of its hall. */
export interface SeckillInfo {
  id: string
  name?: string
  shareTitle?: string | null
  picUrl?: string | null
  seckillPrice?: number | string | null
  /** Pieces on offer, and sold. */
  limitNum?: number | null
  seckillNum?: number | null
  seckillRule?: string | null
  shopId?: string | null
  seckillHall?: SeckillHall | null
  /** Its place in the hall, by which it is opened. */
  seckillHallInfo?: { id: string } | null
  shopInfo?: ShopRecord | null
  goodsSpu?: SpuRecord | null
  goodsSku?: SkuRecord | null
}

// Calls

export const seckillhallList = call<Params, SeckillHall[] | null>('/mallapi/seckillhall/list', 'get')
export const seckillinfoPage = call<{ seckillHallId: string }, ApiPage<SeckillInfo>>(
  '/mallapi/seckillinfo/page',
  'get',
)
export const seckillInfoGet = (id: Id) =>
  request<SeckillInfo | null>(`/mallapi/seckillinfo/${path(id)}`, 'get', undefined, true)
export const getMarketActivityList = call<PageQuery & { start: number }, ApiPage<SpecialOffer>>(
  '/mallapi/marketBaseRule/page',
  'get',
)
export const getMarketSpu = call<PageQuery & { shopId?: Id; id: string }, SpecialOfferGoods[] | null>(
  '/mallapi/marketBaseRule/spus',
  'get',
)
export const getNewbornInfo = ({ type }: { type: Id }) =>
  request<MarketRuleInfo | null>(`/mallapi/marketBaseRule/${path(type)}`, 'get', undefined, true)
export const getNewbornSeckill = call<Params, MarketHall[] | null>(
  '/mallapi/marketBaseRule/getMarketHalls',
  'get',
  { mask: true },
)
export const sendTemplateInfo = call('/mallapi/marketBaseRule/activityRemind', 'post', { mask: true })
export const concelTemplateInfo = changingGet<{ activityId: string; spuId: string }>(
  '/mallapi/marketBaseRule/cancelRemind',
  { mask: true },
)
export const seckillTime = call<Params, MarketHall[] | null>('/mallapi/marketBaseRule/getMarketHalls', 'get')
export const getNewbornGoodsList = (params?: Params) =>
  request<ApiPage<MarketGoods>>('/mallapi/marketSpu/page', 'get', { ...shopScope(), ...params }, true)
export const getNewbornGoodsInfo = call<{ activityId: string; spuId: string }, SpuRecord | null>(
  '/mallapi/marketSpu/get',
  'get',
  { mask: true },
)

/** The shop it falls back on stays in the caller's record, for the further pages of the list. */
export const seckillList = (params: Params) => {
  if (!params.shopId) Object.assign(params, shopScope())
  return request<ApiPage<MarketGoods>>('/mallapi/marketSpu/page', 'get', params, true)
}

export const getFullGoodsList = call<
  PageQuery & { orderByType: string; orderByFiled: string; id: string },
  SpuRecord[] | null
>('/mallapi/marketActivity/get', 'get', {
  mask: true,
})
export const setMarketStatistics = call<{ activityIds: string[] }>('/mallapi/marketStatistics', 'post', {
  mask: true,
})
