// Delivery addresses.
import { creating } from './creating'
import { request, type ApiPage } from './request'
import { call, path, type Id } from './shared'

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

// Calls

export const userAddressPage = call<ApiPage<UserAddress> | null>('/mallapi/useraddress/page', 'get')
export const userAddressSave = creating('address', call('/mallapi/useraddress', 'post', true))
export const userAddressDel = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/useraddress/${path(id)}`, 'delete')
