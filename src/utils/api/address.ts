// Delivery addresses.
import { creating } from './creating'
import { request, type ApiPage, type PageQuery } from './request'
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
}

// Calls

export const userAddressPage = call<PageQuery & { isDefault?: Id }, ApiPage<UserAddress> | null>(
  '/mallapi/useraddress/page',
  'get',
)
export const userAddressSave = creating(
  'address',
  call<UserAddress>('/mallapi/useraddress', 'post', { mask: true }),
)
export const userAddressDel = (id: Id) => request(`/mallapi/useraddress/${path(id)}`, 'delete')
