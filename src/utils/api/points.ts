// Points and daily sign-in.
import { complete } from './complete'
import type { SpuRecord } from './goods'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, path, type Id } from './shared'

// Records

/** One movement of a user's points. */
export interface PointsRecord {
  description?: string | null
  createTime?: string
  /** Negative when they were spent. */
  amount: number | string
}

/** Something that earns points. */
export interface PointsTask {
  /** Its kind, as in `PointsRecord`s. */
  pointsType: number | string
  presentPoints?: number | string | null
  /** The user has done it. */
  finshed?: boolean | null
}

export interface PointsCategory {
  id: string
  name?: string
}

/** The days on which the user has signed in: in a row, and all. */
export interface SignRecord {
  continuDays?: number | null
  cumulateDays?: number | string | null
  updateTime?: string | null
}

/** What points cost: how many a yuan buys, and how many come with them. */
export interface PointsRule {
  defaultDeductAmount?: number | string | null
  presentPoints?: number | string | null
}

/** So many points for money: yuan, and the points given besides. */
export interface PointsPrice {
  amount?: number | null
  giveCount?: number | null
}

/** Users by their points. */
export interface PointsRanking {
  /** The place of the user who asks. */
  myCurrent?: number | null
  items?: { avatarImg?: string | null; name?: string | null; total?: number | string | null }[] | null
}

/** A user's request to their friends, who help them to goods for points. */
export interface AssistRecord {
  id?: string
  spuId?: string
  /** How many friends have helped. */
  assistedNum?: number | string | null
  /** The user who asks is one of them. */
  isAssisted?: boolean | null
}

// Calls

export const rechargePointsInfoGet = complete(
  (id: Id) =>
    request<PointsPrice | null>(`/mallapi/pointsconfig/recharge/${path(id)}`, 'get', undefined, true),
  ({ data }) => data?.amount,
)
export const rechargePointsRuleGet = complete(
  (id: Id) => request<PointsRule | null>(`/mallapi/pointsconfig/${path(id)}`, 'get', undefined, true),
  ({ data }) => data?.defaultDeductAmount,
)
export const getPointsconfigList = (params: Params = {}) =>
  request<PointsTask[] | null>('/mallapi/pointsconfig/list', 'get', params)
export const pointsCategoryGet = (params?: Params) =>
  request<PointsCategory[] | null>('/mallapi/pointscategory/list', 'get', { version: 'v2', ...params })
/** A record may stand for the goods that it carries. */
export const pointsGoodsSpusGet = call<
  PageQuery & { min?: number; max?: number; shopId?: Id },
  ApiPage<SpuRecord & { goodsSpu?: SpuRecord | null }>
>('/mallapi/pointsinfo/spus', 'get', { mask: true })
export const pointsRecordPage = call<PageQuery & { recordType?: string }, ApiPage<PointsRecord> | null>(
  '/mallapi/pointsrecord/page',
  'get',
)
export const integralAssistRecord = call<{ spuId: string; pointsId: string }>(
  '/mallapi/integralAssistRecord',
  'post',
  { mask: true },
)
export const getByUserCodeAndSpuId = call<{ userCode: string; spuId: string }, AssistRecord | null>(
  '/mallapi/integralAssistRecord/getByUserCodeAndSpuId',
  'get',
)
export const integralAssistUserRecord = call<{
  integralAssistRecordId?: string
  spuId: string
  pointsId?: string
}>('/mallapi/integralAssistUserRecord', 'post', { mask: true })
export const getSignRecord = call<Params, SignRecord | null>('/mallapi/signrecord/user', 'get')
