// New-product demands and inquiry sheets.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const getNewProductDemand = <T = unknown>() =>
  request<T>('/mallapi/newProductDemand/list', 'get', undefined, true)
export const addNewProductDemand = call('/mallapi/newProductDemand', 'post', true)
export const newProductDemandDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/newProductDemand/${path(id)}`, 'get', undefined, true)
export const inquirySheetsPage = call('/mallapi/inquirySheets/page', 'get', true)
export const addInquirySheets = call('/mallapi/inquirySheets', 'post', true)
export const inquirySheetsDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/inquirySheets/${path(id)}`, 'get', undefined, true)
export const inquiryUpdateState = call('/mallapi/inquirySheets/updateState', 'put', true)
