// Delivery addresses, favourites, footprint.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const userAddressPage = call('/mallapi/useraddress/page', 'get')
export const userAddressSave = call('/mallapi/useraddress', 'post', true)
export const userAddressDel = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/useraddress/${path(id)}`, 'delete')
export const userCollectAdd = call('/mallapi/usercollect', 'post', true)
export const userCollectDel = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/usercollect/${path(id)}`, 'delete')
export const userCollectPage = call('/mallapi/usercollect/page', 'get')
export const footprintDaylog = call('/mallapi/usercollect/daylog', 'delete', true)
export const userFootprintPage = call('/mallapi/userfootprint/page', 'get')

/** Withdraws an article from the favourites by its own id; the page doesn't know the favourite's. */
export const cancelCollectArticle = <T = unknown>(id: Id) =>
  request<T>('/mallapi/usercollect', 'delete', { type: 3, relationIds: [id] }, true)
