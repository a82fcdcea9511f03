// Categories, labels and brands.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

/** A category with the next level below it; at most three levels. */
export interface CategoryNode {
  id: string
  name: string
  /** Icon, or the banner of a first-level category. */
  picUrl?: string | null
  /** What a first-level banner opens. */
  page?: string | null
  image?: string | null
  relation?: string | null
  children?: CategoryNode[] | null
}

export interface Brand {
  brandId: string
  brandName?: string
  logo?: string | null
}

// Calls

export const goodsCategoryTree = call('/mallapi/goodscategory/tree', 'get', true)
export const getSubLevel = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/goodscategory/children/${path(id)}`, 'get')
export const getChildCate = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/goodscategory/children/${path(id)}`, 'get')
export const getGoodscategoryTree = <T = unknown>() => request<T>('/mallapi/goodscategory/tree', 'get')
export const goodscategoryPage = call('/mallapi/goodscategory/page', 'get', true)
export const goodsCategoryShopTree = call('/mallapi/goodscategoryshop/tree', 'get', true)
export const listByCateName = <T = unknown>(cateName: Id) =>
  request<T>(`/mallapi/goodslabel/listByCateName?cateName=${path(cateName)}`, 'get', undefined, true)
export const getPopularBrands = call<Brand[] | null>('/mallapi/goodsbrand/popularBrands', 'get', true)
export const getGoodsBrandSort = call('/mallapi/goodsbrand/goodsBrandSort', 'get', true)
export const getBrandDetail = call('/mallapi/goodsbrand/brandDetails', 'get', true)
export const getBrandGoods = call('/mallapi/goodsbrand/brandGoods', 'get', true)
