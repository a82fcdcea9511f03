// Bargains and group buys.
import type { SkuRecord, SpuRecord } from './goods'
import { request, type ApiPage } from './request'
import { call, path, type Id } from './shared'
import type { ShopRecord } from './shop'

// Records

/** A group buy: one variant of a goods item, cheaper for `grouponNum` buyers together. */
export interface GrouponInfo {
  id: string
  name?: string
  spuId?: string
  skuId?: string
  grouponPrice?: number | string | null
  /** Members that make a group. */
  grouponNum?: number | null
  picUrl?: string | null
  sellPoint?: string | null
  shareTitle?: string | null
  /** "1": groups may be launched and joined. */
  status?: string | number | null
  /** "0": closed. */
  enable?: string | number | null
  goodsSpu?: SpuRecord | null
  goodsSku?: SkuRecord | null
  shopInfo?: ShopRecord | null
}

/** A buyer in a group; the open groups are known by their leaders' records. */
export interface GrouponUser {
  id: string
  groupId: string
  userId?: string
  nickName?: string | null
  headimgUrl?: string | null
  /** Local time until which the group can fill. */
  validEndTime?: string | null
  /** Members so far. */
  havgrouponNum?: number | null
}

// Calls

export const bargainInfoPage = call('/mallapi/bargaininfo/page', 'get')
export const bargainInfoGet = call('/mallapi/bargaininfo', 'get', true)
export const bargainUserSave = call('/mallapi/bargainuser', 'post', true)
export const bargainUserGet = <T = unknown>(id: Id) => request<T>(`/mallapi/bargainuser/${path(id)}`, 'get')
export const bargainUserPage = call('/mallapi/bargainuser/page', 'get', true)
export const bargainCutPage = call('/mallapi/bargaincut/page', 'get', true)
export const bargainCutSave = call('/mallapi/bargaincut', 'post', true)
export const grouponInfoPage = call('/mallapi/grouponinfo/page', 'get')
export const grouponInfoGet = <T = GrouponInfo>(id: Id) =>
  request<T>(`/mallapi/grouponinfo/${path(id)}`, 'get', undefined, true)
export const grouponUserPageGrouponing = call<ApiPage<GrouponUser>>(
  '/mallapi/grouponuser/page/grouponing',
  'get',
  true,
)
export const grouponUserPage = call<ApiPage<GrouponUser>>('/mallapi/grouponuser/page', 'get', true)
export const grouponUserGet = <T = GrouponUser>(id: Id) =>
  request<T>(`/mallapi/grouponuser/${path(id)}`, 'get')
