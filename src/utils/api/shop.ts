// Shops and pick-up points.
import type { SpuRecord } from './goods'
import { request, type ApiPage, type Params } from './request'
import { call, listBody, path, type Id } from './shared'

// Records

export interface ShopRecord {
  id: string
  name?: string
  /** Picture. */
  imgUrl?: string | null
  phone?: string | null
  /** Dialled when there is no `phone`. */
  checkAccountPhone?: string | null
  /** "1": address and phone are shown. */
  showPhone?: string | null
  address?: string | null
  province?: string | null
  city?: string | null
  area?: string | null
  latitude?: number | string | null
  longitude?: number | string | null
  /** km from the position that was sent. */
  distance?: number | string | null
  /** 2 an ordinary shop, 4 a micro shop under a general one. */
  type?: number | null
  shopIndustry?: string | null
  shopCategoryCode?: string | null
  /** "0": closed or removed. */
  enable?: string | null
  /** 0 to 5. */
  score?: number | string | null
  /** Business hours. */
  openTime?: string | null
  detail?: string | null
  /** The user's favourite record of this shop. */
  collectId?: string | null
  collectCount?: number | null
  /** A few of the shop's goods. */
  listGoodsSpu?: SpuRecord[] | null
  generalShopIds?: string[] | null
  goodsCount?: number | null
}

/** A picture of a shop's introduction, or its text. */
export interface ShopSlide {
  id: string
  image?: string | null
  /** The page that it opens. */
  relation?: string | null
  /** HTML. */
  description?: string | null
}

/** Somebody who serves under a name of their own, as a shop. */
export interface AngelRecord {
  id: string
  name?: string | null
  /** Orders served. */
  count?: number | string | null
  createTime?: string | null
  /** What they do, in words. */
  categories?: string[] | null
}

// Calls

export const shopInfoPage = call('/mallapi/shopinfo/page', 'get')
export const shopInfoPageWithSpu = call<ApiPage<ShopRecord>>('/mallapi/shopinfo/pagewithspu', 'get')
export const shopInfoGet = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/shopinfo/${path(id)}`, 'get', undefined, false, {}, false)
export const simpleShopInfoGet = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/shopinfo/simple/${path(id)}`, 'get')
export const getDiyShopList = <T = ShopRecord[]>(ids: Id[]) =>
  request<T>('/mallapi/shopinfo/getShopInfoByIds', 'post', listBody(ids))
export const getServerSupportShop = call<ApiPage<ShopRecord>>('/mallapi/shopinfo/getServiceSpuShop', 'get')
export const getNearShopList = call<ApiPage<ShopRecord>>('/mallapi/shopinfo/near/search', 'get', true)
export const getAngelList = call<AngelRecord[] | null>('/mallapi/shopinfo/angel', 'get', true)
export const getRecentMicroShop = call('/mallapi/shopinfo/getRecentMicroShop', 'get', false, {}, false)
export const getNearlyFoodShop = <T = unknown>(shopId: Id) =>
  request<T>(`/mallapi/shopinfo/foodShop/${path(shopId)}`, 'get')
export const getMicroShop = call('/mallapi/shopinfo/getRecentMicroShop', 'post', true)
export const getStoreRelatedProducts = call('/mallapi/shopinfo/getSpus', 'get')
export const bindUserToShop = <T = unknown>(shopCode: Id) =>
  request<T>(`/mallapi/shopinfo/bindUserToShop/${path(shopCode)}`, 'post')
export const getShopInfoByKey = <T = unknown>(shopCode: Id) =>
  request<T>(`/mallapi/shopinfo/getByKey/${path(shopCode)}`, 'get', undefined, false, {}, false)
export const getShopListMode = call('/mallapi/shopinfo/indexShopList', 'get')
export const getNearbyShops = <T = unknown>(params?: Params, method = 'get') =>
  request<T>('/mallapi/shopinfo/searchShop', method, params)
export const getFoodShop = <T = unknown>(shopId: Id) =>
  request<T>(`/mallapi/shopinfo/foodShop/${path(shopId)}`, 'get')
export const getMicroShopByGeneral = call('/mallapi/shopinfo/getMicroShopByGeneral', 'get')
export const getShopImg = <T = unknown>(shopId: Id) =>
  request<T>(`/mallapi/shopRotation/${path(shopId)}`, 'get', undefined, true)
export const getGoodsCategory = call('/mall/goodscategory/tree/open', 'get')
