// Categories, labels and brands.
import type { SpuRecord } from './goods'
import { request, type ApiPage, type Params, type PageQuery } from './request'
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

export const goodsCategoryTree = call<Params, CategoryNode[] | null>('/mallapi/goodscategory/tree', 'get', {
  mask: true,
})
export const getSubLevel = (id: Id) =>
  request<CategoryNode[] | null>(`/mallapi/goodscategory/children/${path(id)}`, 'get')
export const getGoodscategoryTree = () => request<CategoryNode[] | null>('/mallapi/goodscategory/tree', 'get')
export const goodscategoryPage = call<PageQuery & { enable: number }, ApiPage<CategoryNode>>(
  '/mallapi/goodscategory/page',
  'get',
  { mask: true },
)
export const goodsCategoryShopTree = call<{ shopId: string }, CategoryNode[] | null>(
  '/mallapi/goodscategoryshop/tree',
  'get',
  { mask: true },
)
export const getPopularBrands = call<{ brandName: string }, Brand[] | null>(
  '/mallapi/goodsbrand/popularBrands',
  'get',
  { mask: true },
)
export const getGoodsBrandSort = call<{ brandName: string }, Record<string, Brand[]> | null>(
  '/mallapi/goodsbrand/goodsBrandSort',
  'get',
  { mask: true },
)
export const getBrandDetail = call<{ brandId: string }, Brand | null>(
  '/mallapi/goodsbrand/brandDetails',
  'get',
  { mask: true },
)
export const getBrandGoods = call<{ brandId: string }, SpuRecord[] | null>(
  '/mallapi/goodsbrand/brandGoods',
  'get',
  { mask: true },
)
