// Bargains and group buys.
import type { SkuRecord, SpuRecord } from './goods'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, path, type Id } from './shared'
import type { ShopRecord } from './shop'

// Records

/** A server's code: a number, or its text. */
type Code = string | number | null
type Amount = string | number | null

/** What a bargain or a group buy sells, and when: one variant of a goods item. */
interface VariantOffer {
  id: string
  name?: string
  /** Title of what is shared. */
  shareTitle?: string | null
  picUrl?: string | null
  /** People who have taken part. */
  launchNum?: number | null
  /** "0": closed. */
  enable?: Code
  /** "0" not begun, "1" running, "2" over. */
  status?: Code
  /** Local times, as they are shown. */
  validBeginTime?: string | null
  validEndTime?: string | null
  shopInfo?: ShopRecord | null
  goodsSpu?: SpuRecord | null
  goodsSku?: SkuRecord | null
}

/** Goods whose price friends cut down. */
export interface BargainRecord extends VariantOffer {
  /** The floor. */
  bargainPrice?: Amount
  cutRule?: string | null
  /** The bargain asked for, or the viewer's own. */
  bargainUser?: BargainUserRecord | null
}

/** One user's bargain. */
export interface BargainUserRecord {
  id: string
  bargainId: string
  userId?: string
  /** "0" going on, "1" cut down to the floor, "2" over. */
  status?: Code
  /** "1": bought at the price reached. */
  isBuy?: Code
  /** "1": bought at the floor or not at all. */
  floorBuy?: Code
  /** What friends have taken off. */
  havBargainAmount?: Amount
  /** The viewer has helped already. */
  bargainCut?: boolean | null
  validBeginTime?: string | null
  validEndTime?: string | null
  /** In the list of the user's own. */
  bargainInfo?: BargainRecord | null
}

export interface BargainCutRecord {
  headimgUrl?: string | null
  nickName?: string | null
  cutPrice?: Amount
}

/** Goods that are cheaper for `grouponNum` buyers together. */
export interface GrouponInfo extends VariantOffer {
  spuId?: string | null
  skuId?: string
  shopId?: string | null
  grouponPrice?: Amount
  /** Members that make a group. */
  grouponNum?: number | null
  /** People who have taken part, in lists. */
  grouponUserNum?: number | null
  sellPoint?: string | null
  grouponRule?: string | null
}

/** A buyer's place in a group; a group is known by its leader's record. */
export interface GrouponUser {
  id: string
  groupId: string
  userId?: string
  nickName?: string | null
  headimgUrl?: string | null
  createTime?: string | null
  /** Local times between which the group can fill. */
  validBeginTime?: string | null
  validEndTime?: string | null
  /** Members that the group needs, and has. */
  grouponNum?: number | null
  havgrouponNum?: number | null
  grouponPrice?: Amount
  /** "0" waits for members, "1" complete, "2" over. */
  status?: Code
  grouponInfo?: GrouponInfo | null
  /** In a group that is read by itself: the viewer's own place. */
  grouponUser?: (Pick<GrouponUser, 'id' | 'createTime'> & { orderId?: string | null }) | null
}

// Calls

export const bargainInfoPage = call<Params, ApiPage<BargainRecord>>('/mallapi/bargaininfo/page', 'get')
export const bargainInfoGet = call<{ bargainId: string; id?: string }, BargainRecord | null>(
  '/mallapi/bargaininfo',
  'get',
  { mask: true },
)
export const bargainUserSave = call<{ bargainId: string }>('/mallapi/bargainuser', 'post', { mask: true })
export const bargainUserGet = (id: Id) =>
  request<BargainUserRecord | null>(`/mallapi/bargainuser/${path(id)}`, 'get')
export const bargainUserPage = call<Params, ApiPage<BargainUserRecord>>('/mallapi/bargainuser/page', 'get', {
  mask: true,
})
export const bargainCutPage = call<PageQuery & { bargainUserId?: string }, ApiPage<BargainCutRecord>>(
  '/mallapi/bargaincut/page',
  'get',
  { mask: true },
)
export const bargainCutSave = call<{ bargainUserId: string }, { cutPrice?: Amount } | null>(
  '/mallapi/bargaincut',
  'post',
  { mask: true },
)
export const grouponInfoPage = call<Params, ApiPage<GrouponInfo>>('/mallapi/grouponinfo/page', 'get')
export const grouponInfoGet = (id: Id) =>
  request<GrouponInfo>(`/mallapi/grouponinfo/${path(id)}`, 'get', undefined, true)
export const grouponUserPageGrouponing = call<
  PageQuery & { grouponId: string; pages?: number; isLeader?: string; status?: string },
  ApiPage<GrouponUser>
>('/mallapi/grouponuser/page/grouponing', 'get', { mask: true })
export const grouponUserPage = call<Params, ApiPage<GrouponUser>>('/mallapi/grouponuser/page', 'get', {
  mask: true,
})
export const grouponUserGet = (id: Id) => request<GrouponUser>(`/mallapi/grouponuser/${path(id)}`, 'get')
