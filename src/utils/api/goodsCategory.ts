// Categories, labels and brands.
import type { SpuRecord } from './goods'
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

/** A category with the next level below it; at most three levels. */
export interface CategoryNode {
  id: string
  name: string
  /** In place of the name, from servers that group categories. */
  groupName?: string | null
  /** Icon, or the banner of a first-level category. */
  picUrl?: string | null
  /** What a first-level banner opens. */
  page?: string | null
  image?: string | null
  relation?: string | null
  children?: CategoryNode[] | null
  /** 2: a category of the third level whose goods stand in the second. */
  goodsCateLevel?: number | string | null
}

export interface Brand {
  brandId: string
  brandName?: string
  logo?: string | null
  description?: string | null
}

// Calls

export const goodsCategoryTree = call<CategoryNode[] | null>('/mallapi/goodscategory/tree', 'get', true)
export const getSubLevel = <T = CategoryNode[] | null>(id: Id) =>
  request<T>(`/mallapi/goodscategory/children/${path(id)}`, 'get')
export const getChildCate = <T = CategoryNode[] | null>(id: Id) =>
  request<T>(`/mallapi/goodscategory/children/${path(id)}`, 'get')
export const getGoodscategoryTree = <T = unknown>() => request<T>('/mallapi/goodscategory/tree', 'get')
export const goodscategoryPage = call('/mallapi/goodscategory/page', 'get', true)
export const goodsCategoryShopTree = call('/mallapi/goodscategoryshop/tree', 'get', true)
export const listByCateName = <T = unknown>(cateName: Id) =>
  request<T>(`/mallapi/goodslabel/listByCateName?cateName=${path(cateName)}`, 'get', undefined, true)
export const getPopularBrands = call<Brand[] | null>('/mallapi/goodsbrand/popularBrands', 'get', true)
export const getGoodsBrandSort = call<Record<string, Brand[]> | null>(
  '/mallapi/goodsbrand/goodsBrandSort',
  'get',
  true,
)
export const getBrandDetail = call<Brand | null>('/mallapi/goodsbrand/brandDetails', 'get', true)
export const getBrandGoods = call<SpuRecord[] | null>('/mallapi/goodsbrand/brandGoods', 'get', true)
