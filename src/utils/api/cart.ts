// Shopping cart.
import { request, type Params } from './request'
import { call, listBody, shopScope, type Id } from './shared'

// Records

// Calls

export const shoppingCartPage = call('/mallapi/shoppingcart/page', 'get')
export const shoppingCartAdd = call('/mallapi/shoppingcart', 'post', true)
export const shoppingCartUpdate = call('/mallapi/shoppingcart', 'put', true)
export const shoppingCartDel = <T = unknown>(ids: Id[]) =>
  request<T>('/mallapi/shoppingcart/del', 'post', listBody(ids))
export const shoppingCartCount = <T = unknown>(params?: Params) =>
  request<T>('/mallapi/shoppingcart/count', 'get', { ...shopScope(), ...params })
