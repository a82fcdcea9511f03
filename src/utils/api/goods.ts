// Goods, their SKUs, specifications, assurances and ratings.
import { listOf } from '@/common/parsed'
import type { RemarkGroup } from './activity'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, formEncoded, path, type Id } from './shared'
import type { MenuCategory } from './takeaway'

// Records

/** The activity that goods are sold under, as lists name it. */
export interface GoodsOffer {
  marketId?: string | null
  /** "0" special price, "1" newcomers, "2" seckill, "3" group buy, "4" members, "5" card item, "6" collective purchase. */
  marketType?: string | number | null
  /** The activity's price, or the members'. */
  marketBaseRulePrice?: number | string | null
}

type Amount = number | string | null
type Flag = number | string | null

/** One variant of a goods item. While an activity applies, its price, stock and limit stand in the variant's own. */
export interface SkuRecord {
  id: string
  spuId?: string
  /** Whose booking pages a service goods leads to. */
  shopId?: string
  specs?: { specId?: string; specValueId: string; specValueName: string }[]
  salesPrice?: number
  marketPrice?: number | null
  activityPrice?: number | null
  stock?: number
  /** Most pieces of one order. */
  maxBuyNum?: number | null
  /** "0": can't be bought. */
  enable?: Flag
  picUrl?: string | null
  weight?: Amount
  volume?: Amount
  /** Pieces in the user's cart. */
  shoppingCartCount?: number | null
  /** Price in points, and the cash that comes on top. */
  pointsDeductRatio?: Amount
  pointsDeductAmount?: Amount
}

/** A group of specification values, "颜色" say, with the id of the chosen one. */
export interface SpecGroup {
  id: string
  value: string
  checked?: string
  leaf: SpecValue[]
}

export interface SpecValue {
  id: string
  value: string
}

/** The activity that one goods item is sold under. */
export interface MarketBaseRule {
  id: string
  /** 0 special price, 1 newcomers' price, 2 seckill. */
  type: number | string
  /** For special prices: 0 for a time, 1 new goods, 2 subsidy, 3 fixed, 4 by the member's level, 5 named discount. */
  activityType?: number | string | null
  /** 1 not begun, 2 running, 3 over. */
  state?: number | string | null
  name?: string | null
  /** Local times. */
  beginTime: string
  endTime: string
}

/** What the activity makes of one variant. */
export interface MarketSku {
  skuId: string
  activityPrice: number
  activeInventory: number
  purchaseLimit: number
}

export interface MarketRule {
  /** The threshold, and what it takes off: yuan, or the discount in tenths. */
  condition?: number | string | null
  value?: number | string | null
  type?: number | string | null
}

/** A full reduction or discount that the goods count towards. */
export interface MarketActivity {
  id: string
  name?: string | null
  /** 1 money off, 2 discount; others are known by their name. */
  type: number | string
  /** Set: the rule repeats for every multiple of its threshold. */
  ruleWay?: Flag
  /** 1: thresholds in yuan, otherwise in pieces. */
  condition?: number | string | null
  /** Who pays: 1 the platform, 2 the shop. */
  costType?: number | string | null
  rules?: MarketRule[] | null
  /** "N": a shop's own. */
  isPlatform?: string | null
  /** Set: the cart offers the activity. */
  canUse?: Flag | boolean
  /** 1: coupons may be combined, 2: points may be. */
  discountRule?: { allows?: (number | string)[] | null } | null
  activityTitle?: string
}

export interface FreightTemplate {
  id?: string
  name?: string | null
  /** "2": free. */
  type?: string | null
  firstFreight?: Amount
  /** `isSendGood` 0: not sent to the `areas`. */
  config?: { isSendGood?: number | string | null } | null
  areas?: string[] | null
}

/** One goods item. Prices in yuan. */
export interface SpuRecord extends GoodsOffer {
  id: string
  name?: string
  picUrls?: string[] | null
  videoUrls?: string[] | null
  /** HTML; for `fromSource` 8 the JSON of a list of picture addresses. */
  description?: string | null
  sellPoint?: string | null
  saleNum?: number | null
  priceDown?: Amount
  priceUp?: Amount
  marketPrice?: Amount
  /** "0": a single SKU, bought without a choice. */
  specType?: Flag
  skus?: SkuRecord[] | null
  /** The bar code. */
  spuCode?: string | null
  /** What is counted: pieces, boxes. */
  goodsUnit?: string | null
  /** 1 things, 2 services, 3 equity cards, 5 without delivery and ratings, 20 dishes. */
  goodsType?: Flag
  shopId?: string | null
  shop_id?: string | null
  shopInfo?: { id: string; name?: string; imgUrl?: string | null } | null
  /** Fewest and most pieces of one order; no limit without a `maxBuyNum`. */
  startSaleNum?: number | null
  maxBuyNum?: number | null
  stock?: number | null
  /** The user's favourite record of these goods. */
  collectId?: string | null
  freightTemplat?: FreightTemplate | null
  freightTemplatId?: string | null
  deliveryPlace?: { place?: string | null } | null
  /** 1 express, 2 collected at the shop, 3 fast delivery. */
  logisticsWay?: (number | string)[] | null
  pointsDeductSwitch?: Flag
  pointsDeductScale?: Amount
  pointsDeductAmount?: Amount
  pointsGiveSwitch?: Flag
  pointsGiveNum?: Amount
  /** 1 or 2: sold for points. */
  pointsBuyType?: Flag
  /** 1: friends help the buyer, so many of them. */
  integralAssist?: Flag
  assistNum?: Amount
  labourPoints?: Record<string, unknown> | null
  serviceSupport?: unknown
  parentId?: string | null
  /** A custom form that is filled before the order. */
  remarkGroup?: RemarkGroup | null
  remarkGroupId?: string | null
  extras?: { isCollectionDocument?: Flag } | null
  /** `effectiveType` 1: for good, 3: `effectiveValue` is a text, others: days. */
  serviceExp?: {
    /** 1: bought by booking. */
    isReserve?: Flag
    effectiveType?: Flag
    effectiveValue?: Amount
    /** Minutes. */
    serviceTime?: Amount
    /** 1: more than one at a time. */
    multiplePurchase?: Flag
  } | null
  packageExp?: {
    effectiveType?: Flag
    effectiveValue?: Amount
    spus?: { id: string; name?: string; count?: Amount }[] | null
  } | null
  couponExp?: { couponInfos?: { name?: string; count?: Amount }[] | null } | null
  isPresent?: Flag
  /** "0": off the shelf. */
  shelf?: Flag
  goodsSpuPresent?: { presentName?: string | null } | null
  marketBaseRule?: MarketBaseRule | null
  marketSkus?: MarketSku[] | null
  marketActivities?: MarketActivity[] | null
  /** Activities that give the second piece at half the price, or for nothing. */
  halfPrices?: { id: string; name: string }[] | null
  /** The user wants to be reminded of the seckill. */
  marketRemind?: boolean | null
  agentUpgrade?: Flag | boolean
  boxId?: string | null
  rafflePurchaseId?: string | null
  commissionRules?: string | number | null
  commissionBase?: Amount
  handlingfeeRule?: string | number | null
  /** 8: from the outside procurement platform. */
  fromSource?: Flag
  promotion_type?: number | string | null
  quotationId?: string | null
  /** The reward that a distributor may expect. */
  disAwardPrice?: number | string | null
}

/** Goods delivered again and again, sold as packages. */
export interface CycleMarketSku {
  id?: string
  title?: string
  introduction?: string | null
  lowestPrice?: Amount
  highestPrice?: Amount
  spuId: string
  skuId: string
  shopId?: string | null
  goodsImage?: string | null
  /** 1 every so many days, 2 on a weekday, 3 on a day of the month. */
  deliveryCycle: number | string
  /** The days between, or the weekdays (1 to 7) or days on offer joined by ","; "-1" for any day. */
  cycleOptions?: string | null
  /** Portions of one delivery. */
  deliveryNums?: Amount
  cycleMarketPkgs?: CyclePackage[] | null
}

export interface CyclePackage {
  id: string
  pkgName?: string
  price?: Amount
  inventory?: number | null
  picUrl?: string | null
}

/** What a buyer says about goods, and what the shop answers. */
export interface AppraisalWords {
  createTime?: string
  content?: string | null
  picUrls?: string[] | null
  sellerReply?: string | null
  replyTime?: string | null
}

export interface GoodsAppraisal extends AppraisalWords {
  id: string
  headimgUrl?: string | null
  nickName?: string | null
  goodsScore?: number | null
  /** What the buyer added later. */
  listGoodsAppraises?: AppraisalWords[] | null
  /** The rated line; only its buyer is told. */
  orderId?: string | null
  specInfo?: string | null
  orderItem?: { picUrl?: string | null; spuName?: string | null } | null
}

/** The rating of one line of an order. */
export interface NewAppraisal {
  orderId: string
  orderItemId: string
  spuId: string
  skuId: string
  specInfo?: string | null
  /** 1 to 5, 0 for none yet. */
  goodsScore: number
  serviceScore: number
  logisticsScore: number
  /** The earlier rating that this one adds to. */
  parentId?: string
  content?: string
  picUrls?: string[]
}

/** What the shop promises for its goods. */
export interface GoodsGuarantee {
  id?: string
  name?: string
  detail?: string | null
}

/** An attribute with its options, or with a text of its own. */
export interface GoodsAttribute {
  attributeName?: string
  goodsAttributeOptionList?: { optionName?: string; checked?: Flag | boolean }[] | null
  optionName?: string | null
}

/** A service that can be booked. */
export interface ServiceGoods extends SpuRecord {
  /** Its activity. */
  marketId?: string | null
}

/** Which goods are asked for. */
export interface GoodsAsked extends PageQuery {
  name?: string
  /** Joined by ",". */
  ids?: string
  goodsType?: Id
  shopId?: Id
  brandId?: string
  categoryFirst?: string
  categoryCascadeId?: string
  goodsSpuShopCategoryId?: string
  couponId?: string
  freeShipping?: boolean
  priceDown?: string
  priceUp?: string
  orderByType?: string
  orderByFiled?: string
  pages?: number
}

// Calls

export const goodsPage = call<GoodsAsked, ApiPage<SpuRecord>>('/mallapi/goodsspu/page', 'get')
export const goodsGet = (id: Id, showLoading = false) =>
  request<SpuRecord | null>(`/mallapi/goodsspu/${path(id)}`, 'get', undefined, showLoading)
export const pointsGoodsGet = (params?: Params) =>
  request<ApiPage<SpuRecord>>(
    '/mallapi/goodsspu/page',
    'get',
    { pointsBuyType: 10, ...params },
    true,
    formEncoded,
  )
export const getServiceGoods = call<Params, ApiPage<ServiceGoods>>('/mallapi/goodsspu/service/page', 'get')
export const getAppointGoods = call<Params, ApiPage<SpuRecord> | null>(
  '/mallapi/goodsspu/package/page',
  'get',
)
export const getSpusByCategory = call<{ shopId: string; categoryId: string }, SpuRecord[] | null>(
  '/mallapi/goodsspu/getSpusByCategory',
  'get',
)
export const getIdByParentIdAndShopId = call<{ parentId?: string | null; shopId: string }, SpuRecord | null>(
  '/mallapi/goodsspu/getIdByParentIdAndShopId',
  'get',
  { mask: true },
)
export const getWorkerGoods = (userId: Id) =>
  request<SpuRecord[] | null>('/mallapi/goodsspu/getMyShopSpu', 'get', { userId })
export const getShopGoods = (shopId: Id) =>
  request<MenuCategory[] | null>(`/mallapi/goodsspu/getAllShopSpu/${path(shopId)}`, 'get')
const askSku = call<{ spuId: string; specValueIds?: string }, SkuRecord | SkuRecord[] | null>(
  '/mallapi/goodssku/getSkuBySpec',
  'get',
)
/** The variant of the values, or the only one; null when there is none. Some servers send it in a list. */
export async function getSkuBySpec(asked: Parameters<typeof askSku>[0]): Promise<SkuRecord | null> {
  const { data } = await askSku(asked)
  const [sku = data as SkuRecord | null] = listOf(data as SkuRecord[])
  return sku?.id ? sku : null
}
export const goodsSpecGet = call<{ spuId?: string | null }, SpecGroup[] | null>(
  '/mallapi/goodsspuspec/tree',
  'get',
  { mask: true },
)
export const getGoodsAttribute = call<{ spuId: string }, GoodsAttribute[] | null>(
  '/mallapi/goodsattributegroup/info',
  'get',
)
export const goodsAppraisesPage = call<PageQuery & { spuId?: string }, ApiPage<GoodsAppraisal>>(
  '/mallapi/goodsappraises/page',
  'get',
)
export const userAppraisesPage = call<PageQuery, ApiPage<GoodsAppraisal>>(
  '/mallapi/goodsappraises/page/user',
  'get',
)
export const listEnsureBySpuId = call<{ spuId: string }, GoodsGuarantee[] | null>(
  '/mallapi/ensuregoods/listEnsureBySpuId',
  'get',
  { mask: true },
)
