// Goods, their SKUs, specifications, assurances and ratings.
import { request, type ApiPage, type Params } from './request'
import { call, formEncoded, listBody, path, type Id } from './shared'

// Records

/** The activity that goods are sold under, as lists name it. */
export interface GoodsOffer {
  marketId?: string | null
  /** "0" special price, "1" newcomers, "2" seckill, "3" group buy, "4" members, "5" card item, "6" collective purchase. */
  marketType?: string | number | null
  /** The activity's price, or the members'. */
  marketBaseRulePrice?: number | string | null
}

export interface SkuRecord {
  id: string
  spuId?: string
  shopId?: string
  specs?: { specId?: string; specValueId: string; specValueName: string }[]
  salesPrice?: number
  marketPrice?: number | null
  activityPrice?: number | null
  stock?: number
  picUrl?: string | null
  /** Pieces in the user's cart. */
  shoppingCartCount?: number | null
  /** Price in points, and the cash that comes on top. */
  pointsDeductRatio?: number | string | null
  pointsDeductAmount?: number | string | null
}

/** One goods item. Prices in yuan. */
export interface SpuRecord extends GoodsOffer {
  id: string
  name?: string
  picUrls?: string[] | null
  sellPoint?: string | null
  saleNum?: number | null
  priceDown?: number | string | null
  priceUp?: number | string | null
  marketPrice?: number | string | null
  /** "0": a single SKU, bought without a choice. */
  specType?: string | number | null
  skus?: SkuRecord[] | null
  goodsType?: number | string | null
  shopId?: string | null
  shop_id?: string | null
  promotion_type?: number | string | null
  quotationId?: string | null
  /** The reward that a distributor may expect. */
  disAwardPrice?: number | string | null
}

export interface ServiceGoods {
  id: string
  name?: string
  picUrls?: string[] | null
  /** `serviceTime` in minutes. */
  serviceExp?: { serviceTime?: number | string | null } | null
  priceDown?: number | string | null
  marketId?: string | null
  marketPrice?: number | string | null
}

// Calls

export const goodsPage = call<ApiPage<SpuRecord>>('/mallapi/goodsspu/page', 'get')
export const goodsGet = <T = unknown>(id: Id, showLoading = false) =>
  request<T>(`/mallapi/goodsspu/${path(id)}`, 'get', undefined, showLoading)
export const pointsGoodsGet = <T = ApiPage<SpuRecord>>(params?: Params) =>
  request<T>('/mallapi/goodsspu/page', 'get', { pointsBuyType: 10, ...params }, true, formEncoded)
export const getServiceGoods = call<ApiPage<ServiceGoods>>('/mallapi/goodsspu/service/page', 'get')
export const getAppointGoods = call('/mallapi/goodsspu/package/page', 'get')
export const requiredPointClassification = <T = unknown>(shopId: Id) =>
  request<T>(`/mallapi/goodsspu/getByShopId/${path(shopId)}`, 'get')
export const getSpusByCategory = call('/mallapi/goodsspu/getSpusByCategory', 'get')
export const getGoosList = call('/mallapi/goodsspu/page', 'get')
export const getDefaultSpu = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/goodsspu/getDefaultSpu/${path(id)}`, 'get')
export const getIdByParentIdAndShopId = call('/mallapi/goodsspu/getIdByParentIdAndShopId', 'get', true)
export const getWorkerGoods = <T = unknown>(userId: Id) =>
  request<T>('/mallapi/goodsspu/getMyShopSpu', 'get', { userId })
export const getShopGoods = <T = unknown>(shopId: Id) =>
  request<T>(`/mallapi/goodsspu/getAllShopSpu/${path(shopId)}`, 'get')
export const getGoodsSpu = <T = unknown>(id: Id) => request<T>(`/mallapi/goodsspu/${path(id)}`, 'get')
export const getGoodsByLabels = call('/mallapi/goodsspu/getGoodsByLabels', 'post', true)
export const getSkuBySpec = call('/mallapi/goodssku/getSkuBySpec', 'get')
export const getSkuSpec = call('/mallapi/goodssku/getSkuBySpec', 'get')
export const goodsSpecGet = call('/mallapi/goodsspuspec/tree', 'get', true)
export const getByName = call('/mallapi/goodsspuspec/getByName', 'get')
export const goodsSkuMaterial = call('/mallapi/goodsSkuMaterial/getBySpuId', 'post')
export const getBySpuIdAndSpecValueId = call('/mallapi/goodsSkuMaterial/getBySpuIdAndSkuId', 'get')
export const getGoodsAttribute = call('/mallapi/goodsattributegroup/info', 'get')
export const goodsAppraisesAdd = <T = unknown>(appraisals: unknown[]) =>
  request<T>('/mallapi/goodsappraises', 'post', listBody(appraisals), true)
export const goodsAppraisesPage = call('/mallapi/goodsappraises/page', 'get')
export const userAppraisesPage = call('/mallapi/goodsappraises/page/user', 'get')
export const goodsappraises = call('/mallapi/goodsappraises/page', 'get')
export const postGoodsappraises = <T = unknown>(appraisals: unknown[]) =>
  request<T>('/mallapi/goodsappraises', 'post', listBody(appraisals))
export const wholesaleGoodsDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/goodspurchasesprice/${path(id)}`, 'get')
export const listEnsureBySpuId = call('/mallapi/ensuregoods/listEnsureBySpuId', 'get', true)
