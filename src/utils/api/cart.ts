// Shopping cart.
import { creating } from './creating'
import type { SkuRecord, SpuRecord } from './goods'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, listBody, shopScope, type Id } from './shared'
import type { ShopRecord } from './shop'

// Records

/** A line of the cart. What can no longer be bought comes without its goods, its variant or its shop. */
export interface CartLine {
  id: string
  spuId: string
  skuId: string
  shopId?: string | null
  quantity: number
  /** The unit price when the line was added, and what it looked like then. */
  addPrice?: number | string | null
  spuName?: string | null
  specInfo?: string | null
  picUrl?: string | null
  /** The activity that it was added under. */
  marketId?: string | null
  quotationId?: string | null
  labourPoints?: SpuRecord['labourPoints']
  specs?: SkuRecord['specs']
  goodsSpu?: SpuRecord | null
  goodsSku?: SkuRecord | null
  shopInfo?: ShopRecord | null
}

/** A line that is put into the cart, or what changes of one that is there. */
export interface CartChange {
  /** The line. */
  id?: string
  spuId?: string
  skuId?: string
  spuName?: string
  quantity: number
  addPrice?: Id | null
  shopId?: string | null
  specInfo?: string
  picUrl?: string
  /** The single-goods activity. */
  marketId?: string
  quotationId?: string
}

// Calls

export const shoppingCartPage = call<PageQuery & { shopId?: Id }, ApiPage<CartLine> | null>(
  '/mallapi/shoppingcart/page',
  'get',
)
/** Nobody wants the same twice because an answer got lost. */
export const shoppingCartAdd = creating(
  'cart line',
  call<CartChange>('/mallapi/shoppingcart', 'post', { mask: true }),
)
export const shoppingCartUpdate = call<CartChange>('/mallapi/shoppingcart', 'put', { mask: true })
export const shoppingCartDel = (ids: Id[]) => request('/mallapi/shoppingcart/del', 'post', listBody(ids))
export const shoppingCartCount = (params?: Params) =>
  request<number | string | null>('/mallapi/shoppingcart/count', 'get', { ...shopScope(), ...params })
