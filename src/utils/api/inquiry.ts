// New-product demands and inquiry sheets.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

export interface DemandProductLine {
  name?: string | null
  num?: number | string | null
}

/** Goods that a customer would like the tenant to carry. */
export interface DemandRecord {
  id: string
  name?: string | null
  remark?: string | null
  productList?: DemandProductLine[] | null
  image?: string[] | null
  userName?: string | null
  userPhone?: string | null
  address?: string | null
  createTime?: string | null
}

// Calls

export const getNewProductDemand = <T = DemandRecord[] | null>() =>
  request<T>('/mallapi/newProductDemand/list', 'get', undefined, true)
export const addNewProductDemand = call('/mallapi/newProductDemand', 'post', true)
export const newProductDemandDetail = <T = DemandRecord | null>(id: Id) =>
  request<T>(`/mallapi/newProductDemand/${path(id)}`, 'get', undefined, true)
export const inquirySheetsPage = call('/mallapi/inquirySheets/page', 'get', true)
export const addInquirySheets = call('/mallapi/inquirySheets', 'post', true)
export const inquirySheetsDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/inquirySheets/${path(id)}`, 'get', undefined, true)
export const inquiryUpdateState = call('/mallapi/inquirySheets/updateState', 'put', true)
