// Distribution, agents, withdrawals.
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, path, type Id } from './shared'
import { creating } from './creating'

// Records

/** How the tenant's users earn by promoting it. Amounts in yuan. */
export interface DistributionConfig {
  /** Who may: 1 whom the tenant names, 2 who has brought a buyer, 3 who has bought for `fullAmount`. */
  distributionModel?: number | null
  fullAmount?: number | string | null
  /** The least that can be withdrawn, and the banks to choose from, joined by commas. */
  withdrawMin?: number | string | null
  withdrawBank?: string | null
  /** Backgrounds of the posters. */
  picUrls?: string[] | null
  /** Rewards are shown with the goods, and taken off the price. */
  canShow?: boolean
  canDeduct?: boolean
}

type Amount = number | string | null
type Code = number | string | null

/** Somebody as others see them. */
interface Person {
  headimgUrl?: string | null
  nickName?: string | null
}

/** Who earns by promoting. Amounts in yuan. */
export interface DistributionUser {
  userId?: string
  commissionTotal?: Amount
  /** What has been taken out of it. */
  commissionWithdrawal?: Amount
  userInfo?: Person | null
}

/** What an order of somebody else earns the distributor. */
export interface DistributionOrder {
  commission?: Amount
  /** 0 frozen, 1 released. */
  commissionStatus?: Code
  createTime?: string
  orderInfo?: { orderNo?: string | null } | null
  userInfo?: Person | null
}

/** Whom the distributor has brought. */
export interface PromotedUser extends Person {
  id: string
  /** Set when they are a distributor as well. */
  distributionUser?: unknown
}

/** 1: whom the distributor has brought; 2: whom those have. */
export type DistributionLevel = 1 | 2

/** A request to take commission out. */
export interface WithdrawRecord {
  id?: string
  applyAmount: Amount
  /** Bank, name and card number, as typed. */
  paymentDetail: string | null
  /** "1" bank card, "2" WeChat, "3" Alipay. */
  paymentMethod: Code
  /** "1": commission. */
  withdrawType: Code
  remarks?: string | null
  /** 0 under review, 1 approved, 2 refused. */
  status?: Code
  createTime?: string
  /** The reviewer's note. */
  verifyDetail?: string | null
}

export interface AgentLevel {
  name: string
  type: string | number
}

/** The user's last wish to become an agent, with `status` as above and the reviewer's reason. */
export interface AgentApplyRecord {
  status?: Code
  remark?: string | null
}

/** Somebody who leads a group of buyers below the user. */
export interface GroupLeader {
  imgUrl?: string | null
  name?: string | null
  /** The leader's user id. */
  groupHeader?: string | null
  province?: string | null
  city?: string | null
  area?: string | null
  address?: string | null
  /** Orders of this month. */
  monthSales?: Amount
}

/** What a distributor saves with one variant, in yuan. */
export interface SparedReward {
  skuId: string
  disAwardPrice?: number | string | null
}

// Calls

export const distributionConfig = () =>
  request<DistributionConfig | null>('/mallapi/distributionconfig', 'get')
export const getPreConfig = () =>
  request<DistributionConfig | null>('/mallapi/distributionconfig', 'get', undefined, true)
export const distributionuser = () => request<DistributionUser | null>('/mallapi/distributionuser', 'get')
export const distributionuserPage = call<PageQuery, ApiPage<DistributionUser> | null>(
  '/mallapi/distributionuser/page',
  'get',
)
export const distributionorderPage = call<Params, ApiPage<DistributionOrder> | null>(
  '/mallapi/distributionorder/page',
  'get',
)
export const distributionorderFrozenAmount = call<Params, Amount>(
  '/mallapi/distributionorder/frozenAmount',
  'get',
)
export const getPre = (skus: unknown[]) =>
  request<SparedReward[] | null>('/mallapi/dis/order/pre', 'post', { skus })
export const applyAgent = creating('agent', call('/mallapi/useragentapplyrecord', 'post', { mask: true }), {
  by: ['type'],
})
export const getAgentApplyStatus = call<Params, AgentApplyRecord | null>(
  '/mallapi/useragentapplyrecord',
  'get',
  { mask: true },
)
export const getHeadRegiment = (id: Id) =>
  request<GroupLeader[] | null>(`/mallapi/useragentapplyrecord/getLowerLevelAgent/${path(id)}`, 'get')
export const userwithdrawRecordSave = creating(
  'commission',
  call<Partial<WithdrawRecord>>('/mallapi/userwithdrawrecord', 'post', { mask: true }),
  { by: [], question: 'distributionWithdraw.maybeSent' },
)
export const userwithdrawRecordUpdate = call('/mallapi/userwithdrawrecord', 'put', { mask: true })
export const userwithdrawRecordPage = call<PageQuery, ApiPage<WithdrawRecord> | null>(
  '/mallapi/userwithdrawrecord/page',
  'get',
)
export const userwithdrawRecord = (id: Id) =>
  request<WithdrawRecord | null>(`/mallapi/userwithdrawrecord/${path(id)}`, 'get')
