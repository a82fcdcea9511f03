import type { BrandName } from './brands.ts'
import type { Freight } from './freight.ts'
import type { HalfPrice } from './halfPrices.ts'

/** A specification group: its name, then each value with its extra price and, for colours, its tone. */
export type Group = [name: string, values: [name: string, extra?: number, tone?: string][]]

/** What sets some goods apart from things that are simply sent. */
export interface Kind {
  /** 1 things, 2 services, 3 equity cards, 5 without delivery and ratings. */
  goodsType: number
  videoUrls: string[] | null
  /** In place of the usual text. */
  description: string
  serviceExp: {
    isReserve: 0 | 1
    /** 1 for good, 3 `effectiveValue` as it is, otherwise days. */
    effectiveType: number
    effectiveValue: number | string | null
    serviceTime: number
    multiplePurchase: 0 | 1
  } | null
  /** Of a service: whether it is to be had at the shop, and at the user's. */
  serviceSupport: [0 | 1, 0 | 1] | null
  packageExp: {
    effectiveType: number
    effectiveValue: number | string | null
    spus: { id: string; name: string; count: number }[]
  } | null
  couponExp: { couponInfos: { name: string; count: number }[] } | null
  isPresent: 0 | 1
  goodsSpuPresent: { presentName: string } | null
  startSaleNum: number
  maxBuyNum: number | null
  halfPrices: HalfPrice[]
  freightTemplat: Freight
  remarkGroupId: string | null
  remarkGroup: { id: string; name: string; goodsRemarkList: object[] } | null
  extras: { isCollectionDocument: 0 | 1 } | null
  agentUpgrade: 0 | 1
  boxId: string | null
  rafflePurchaseId: string | null
  commissionRules: string | null
  commissionBase: number | null
  handlingfeeRule: string | null
  /** 8: from the outside procurement platform. */
  fromSource: number
  /** 1: friends help the buyer of goods for points; so many are needed. */
  integralAssist: 0 | 1
  assistNum: number | null
}

/** 特价, 新人价, 秒杀 or 会员价. */
type OfferKind = 'special' | 'newcomers' | 'seckill' | 'member'

interface OfferTerms {
  /** Of special prices: 0 for a time, 1 new goods, 2 subsidy, 3 fixed, 4 by the member's level, 5 named. */
  activityType?: number
  name?: string
  /** 1 not begun, 2 running, 3 over. */
  state?: 1 | 2 | 3
  /** Of the pieces that the activity has, none is left. */
  soldOut?: boolean
}

export interface Row {
  name: string
  of: string
  drawing: string
  price: number
  list: number
  sold: number
  brand: BrandName
  point: string
  groups?: Group[]
  offer?: [kind: OfferKind, price: number, terms?: OfferTerms]
  /** What it costs in points, and the cash on top. */
  points?: [points: number, cash: number]
  kind?: Partial<Kind>
}

export const colours = (...values: [string, string, number?][]): Group => [
  '颜色',
  values.map(([name, tone, extra = 0]) => [name, extra, tone]),
]
export const sizes = (...values: [string, number][]): Group => ['规格', values]

export const row = (
  name: string,
  of: string,
  drawing: string,
  price: number,
  list: number,
  sold: number,
  brand: BrandName,
  point: string,
  more: Pick<Row, 'groups' | 'offer' | 'points' | 'kind'> = {},
): Row => ({ name, of, drawing, price, list, sold, brand, point, ...more })
