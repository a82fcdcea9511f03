// Takeaway: addresses, orders, cart, favourites.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const saveOrUpdateAddress = call('/mallapi/foodAddr/saveOrUpdate', 'post')
export const getMyAddressList = <T = unknown>() => request<T>('/mallapi/foodAddr/getMyAddressList', 'get')
export const getMyAddressDetail = call('/mallapi/foodAddr/getDetail', 'get')
export const deleteAddress = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/foodAddr/delete/${path(id)}`, 'get', undefined, true)
export const getUserDefaultAddress = <T = unknown>() => request<T>('/mallapi/foodAddr/getUserDefault', 'get')
export const takeawayOrderPage = call('/mallapi/foodorder/page', 'get')
export const payOrder = call('/mallapi/foodorder', 'post')
export const cancel = <T = unknown>(id: Id) => request<T>(`/mallapi/foodorder/cancel/${path(id)}`, 'put')
export const getfoodorder = <T = unknown>(id: Id) => request<T>(`/mallapi/foodorder/${path(id)}`, 'get')
export const Reminder = <T = unknown>(id: Id) => request<T>(`/mallapi/foodorder/reminder/${path(id)}`, 'get')
export const getSpuMaterialInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/foodmaterial/getSpuMaterialInfo/${path(id)}`, 'get')
export const foodusercollectAdd = call('/mallapi/foodusercollect', 'post')
export const foodusercollectDel = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/foodusercollect/${path(id)}`, 'delete')
export const getShopCart = call('/mallapi/shopCart/get', 'get')
export const clearShopCart = call('/mallapi/shopCart/clear', 'get')
export const addShopCart = call('/mallapi/shopCart/add', 'post')
export const getCartTrue = <T = unknown>(shopId: Id) =>
  request<T>('/mallapi/shopCart/check', 'get', { shopId })
export const postShopCart = call('/mallapi/shopCart/another', 'post')
