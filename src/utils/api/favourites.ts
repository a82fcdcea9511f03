// Favourites, and what the user has looked at.
import type { SpuRecord } from './goods'
import { request, type ApiPage, type PageQuery } from './request'
import { call, path, type Id } from './shared'
import type { ShopRecord } from './shop'

// Records

/** One favourite. Its goods or shop is missing when the tenant has removed it. */
export interface CollectRecord {
  /** What `userCollectDel` takes. */
  id: string
  goodsSpu?: SpuRecord | null
  shopInfo?: ShopRecord | null
}

/** Goods that the user has looked at. */
export interface FootprintRecord {
  id?: string
  goodsSpu?: SpuRecord | null
  updateTime?: string
}

/** A day on which the user has looked at goods. */
export interface FootprintDay {
  /** YYYY-MM-DD */
  day: string
}

// Calls

export const userCollectAdd = call<{ type: Id; relationIds: string[] }, { id: string }[] | null>(
  '/mallapi/usercollect',
  'post',
  { mask: true },
)
export const userCollectDel = (id: Id) => request(`/mallapi/usercollect/${path(id)}`, 'delete')
export const userCollectPage = call<PageQuery & { type: Id; name?: string }, ApiPage<CollectRecord> | null>(
  '/mallapi/usercollect/page',
  'get',
)
export const footprintDaylog = call<{ startDay: string; endDay: string }, FootprintDay[] | null>(
  '/mallapi/usercollect/daylog',
  'delete',
  { mask: true },
)
export const userFootprintPage = call<PageQuery & { createTime?: string }, ApiPage<FootprintRecord> | null>(
  '/mallapi/userfootprint/page',
  'get',
)

/** Withdraws an article from the favourites by its own id; the page doesn't know the favourite's. */
export const cancelCollectArticle = (id: Id) =>
  request('/mallapi/usercollect', 'delete', { type: 3, relationIds: [id] }, true)
