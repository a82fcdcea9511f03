// Delivery addresses, favourites, footprint.
import type { SpuRecord } from './goods'
import { request, type ApiPage } from './request'
import { call, path, type Id } from './shared'
import type { ShopRecord } from './shop'
import { creating } from './creating'

// Records

/** A delivery address as the server keeps it. */
export interface UserAddress {
  id?: string
  userName: string
  telNum: string
  /** Digits without the plus sign; 86 when missing. */
  callingCode?: string | null
  provinceName?: string | null
  cityName?: string | null
  countyName?: string | null
  /** A place and the details within it, joined by "--". */
  detailInfo?: string | null
  /** "1": the one that orders start with. */
  isDefault?: string | number | null
  /** Codes of province, city and district. */
  areaCodes?: string[] | null
  /** "longitude,latitude" */
  longLatitude?: string | null
  [field: string]: unknown
}

/** One favourite. Its goods or shop is missing when the tenant has removed it. */
export interface CollectRecord {
  /** What `userCollectDel` takes. */
  id: string
  goodsSpu?: SpuRecord | null
  shopInfo?: ShopRecord | null
}

/** Goods that the user has looked at. */
export interface FootprintRecord {
  id?: string
  goodsSpu?: SpuRecord | null
  updateTime?: string
}

/** A day on which the user has looked at goods. */
export interface FootprintDay {
  /** YYYY-MM-DD */
  day: string
}

// Calls

export const userAddressPage = call<ApiPage<UserAddress> | null>('/mallapi/useraddress/page', 'get')
export const userAddressSave = creating('address', call('/mallapi/useraddress', 'post', true))
export const userAddressDel = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/useraddress/${path(id)}`, 'delete')
export const userCollectAdd = call('/mallapi/usercollect', 'post', true)
export const userCollectDel = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/usercollect/${path(id)}`, 'delete')
export const userCollectPage = call<ApiPage<CollectRecord> | null>('/mallapi/usercollect/page', 'get')
export const footprintDaylog = call<FootprintDay[] | null>('/mallapi/usercollect/daylog', 'delete', true)
export const userFootprintPage = call<ApiPage<FootprintRecord> | null>('/mallapi/userfootprint/page', 'get')

/** Withdraws an article from the favourites by its own id; the page doesn't know the favourite's. */
export const cancelCollectArticle = <T = unknown>(id: Id) =>
  request<T>('/mallapi/usercollect', 'delete', { type: 3, relationIds: [id] }, true)
