// Shops and pick-up points.
import type { MicroShopInfo, ShopId } from '@/app/store'
import type { SpuRecord } from './goods'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, listBody, path, type Id } from './shared'
import type { TakeawayShop } from './takeaway'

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
  /** Of somebody who serves, where such are asked for: `type` 4. */
  appointId?: string
  avatar?: string | null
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

export const shopInfoPage = call<PageQuery & { type?: number }, ApiPage<ShopRecord>>(
  '/mallapi/shopinfo/page',
  'get',
)
export const shopInfoPageWithSpu = call<PageQuery & { type?: Id; name?: string }, ApiPage<ShopRecord>>(
  '/mallapi/shopinfo/pagewithspu',
  'get',
)
export const shopInfoGet = (id: Id) =>
  request<ShopRecord | null>(`/mallapi/shopinfo/${path(id)}`, 'get', undefined, false, {}, false)
export const simpleShopInfoGet = (id: Id) =>
  request<ShopRecord | null>(`/mallapi/shopinfo/simple/${path(id)}`, 'get')
export const getDiyShopList = (ids: Id[]) =>
  request<ShopRecord[]>('/mallapi/shopinfo/getShopInfoByIds', 'post', listBody(ids))
export const getServerSupportShop = call<PageQuery & { spuId: string }, ApiPage<ShopRecord>>(
  '/mallapi/shopinfo/getServiceSpuShop',
  'get',
)
export const getNearShopList = call<
  PageQuery & { latitude?: Id; longitude?: Id; name?: string; type?: number; keyword?: string },
  ApiPage<ShopRecord>
>('/mallapi/shopinfo/near/search', 'get', {
  mask: true,
})
export const getAngelList = call<{ shopId: Id; cateId: string }, AngelRecord[] | null>(
  '/mallapi/shopinfo/angel',
  'get',
  { mask: true },
)
export const getNearlyFoodShop = (shopId: Id) =>
  request<TakeawayShop | null>(`/mallapi/shopinfo/foodShop/${path(shopId)}`, 'get')
export const getMicroShop = call<
  { longitude: number; latitude: number; city?: string; province?: string; distance?: number },
  MicroShopInfo[] | null
>('/mallapi/shopinfo/getRecentMicroShop', 'post', { mask: true })
export const bindUserToShop = (shopCode: Id) =>
  request<{ shopId?: ShopId; name?: string } | null>(
    `/mallapi/shopinfo/bindUserToShop/${path(shopCode)}`,
    'post',
  )
export const getShopInfoByKey = (shopCode: Id) =>
  request<TakeawayShop[] | null>(
    `/mallapi/shopinfo/getByKey/${path(shopCode)}`,
    'get',
    undefined,
    false,
    {},
    false,
  )
export const getShopListMode = call<PageQuery & { type?: Id; name?: string }, ApiPage<ShopRecord> | null>(
  '/mallapi/shopinfo/indexShopList',
  'get',
)
export const getNearbyShops = (params?: Params, method = 'get') =>
  request<TakeawayShop[] | null>('/mallapi/shopinfo/searchShop', method, params)
export const getMicroShopByGeneral = call<
  PageQuery & { shopCategoryCode?: string; type?: Id; name?: string; shopId: Id },
  ShopRecord[] | null
>('/mallapi/shopinfo/getMicroShopByGeneral', 'get')
export const getShopImg = (shopId: Id) =>
  request<ShopSlide[] | null>(`/mallapi/shopRotation/${path(shopId)}`, 'get', undefined, true)
