// What an agent and the people around them have sold, and the rewards that came of it, as the distribution service
// tells it.
import type { Code } from '@/common/isCode'
import { askDas, askDasPage, requestAppApi } from '@/common/util/distribution'
import { path, type Id } from './shared'

// Records

type Amount = number | string | null

/** A user as the service knows them. */
export interface TeamMember {
  uid?: string | number | null
  name?: string | null
  avatar?: string | null
  /** The `type` of an `AgentLevel`. */
  level?: string | number | null
  /** When they joined, in Unix seconds. */
  time?: number | string | null
}

/** Somebody whom an agent has brought, and what they have bought. */
export interface BroughtMember {
  info?: { member?: TeamMember | null; time?: string | null } | null
  order?: { created?: Amount; cancel?: Amount; amount?: Amount } | null
  children?: { directFansCnt?: Amount; directAgentCnt?: Amount } | null
}

/** What somebody has sold in a month or on a day, in yuan. */
export interface MemberPerformance {
  user?: { member?: TeamMember | null; time?: string | null } | null
  performance?: { teamAmount?: Amount; salesAmount?: Amount; agentOrderCnt?: Amount } | null
}
export interface TeamPerformance {
  self?: MemberPerformance | null
  details?: MemberPerformance[] | null
}

/** An order that counts for an agent's sales. */
export interface SalesRecord {
  order_id?: Id
  /** Who has ordered. */
  uid?: Id | null
  orderPrice?: Amount
  orderBizId?: string | null
  updatedTime?: string | null
  status?: number | null
}

/** An agent's commission for one order. */
export interface RewardRecord {
  id?: Id
  /** Who has ordered. */
  info?: { uid?: Id | null; name?: string | null } | null
  reward?: Amount
  orderId?: Id | null
  orderPrice?: Amount
  orderStatus?: number | string | null
  rewardType?: number | string | null
  orderTime?: string | null
}

export interface AwardType {
  id: Id
  name: string
}

/** Commission, money or points on their way to the user. */
export interface PendingReward {
  /** 1 balance, 2 commission, 3 points. */
  assetType?: Code | null
  /** Who has ordered. */
  orderUavatar?: string | null
  orderUname?: string | null
  value?: Amount
  orderBizId?: string | null
  orderPrice?: Amount
  rewardType?: number | null
  detail?: string | null
  updatedTime?: string | null
}

// Calls

/** A period is a month (YYYYMM) or a day (YYYYMMDD). */
export const getTeamPerformance = (user: Id, period: number) =>
  askDas<TeamPerformance | null>(`/perf/${path(user)}/stat/${period}`)
export const getSalesTotal = (user: Id) =>
  askDas<{ totalSalesAmount?: Amount } | null>(`/agent/${path(user)}/overall`)
export const getSalesRecords = (user: Id, period: number, page: number) =>
  askDasPage<SalesRecord>(`/front/points/${path(user)}/details/${period}?page=${page}`)

export const getFans = (user: Id) =>
  askDas<{ details?: BroughtMember[] | null } | null>(`/perf/${path(user)}/fans`, { memberType: '0' })
export const getSubAgents = (user: Id) =>
  askDas<{ details?: BroughtMember[] | null } | null>(`/perf/${path(user)}/agent`)

/** `state`: 0 to be credited, 1 withdrawable, 11 withdrawn, -1 all. */
const commission = (state: Id) => `assetType=2&withdrawStatus=${path(state)}`
export const getMonthlyReward = (user: Id, month: number, state: Id) =>
  askDas<{ totalReward?: Amount; orderCnt?: Amount } | null>(
    `/reward/${path(user)}/summary/${month}?${commission(state)}`,
  )
export const getRewardTotal = (user: Id, state: Id) =>
  askDas<{ total?: Amount } | null>(`/reward/${path(user)}/total?${commission(state)}`)
export const getRewards = (user: Id, month: number, state: Id, type: Id, page: number) =>
  askDasPage<RewardRecord>(
    `/reward/${path(user)}/details/${month}?${commission(state)}&type=${path(type)}&page=${page}`,
  )
/** Nobody is told when the table can't be reached: the caller has names of its own. */
export const getAwardTypes = () =>
  new Promise<AwardType[] | null>((resolve, reject) =>
    requestAppApi<AwardType[] | null>('/static/awardTypeForApp', {}, 'GET', resolve, ({ errMsg }) =>
      reject(errMsg),
    ),
  )

/** What there is of each asset, in the order of `PendingReward.assetType`. */
export const getAssetTotals = (user: Id) =>
  askDas<{ current?: Amount }[] | null>(`/${path(user)}/asset/summary/all`)
/** The rewards of all assets, mixed. */
export const getPendingRewards = (page: number) =>
  askDasPage<PendingReward>(`/front/reward/new/details?page=${page}`)
