// What the distribution service keeps for a user: the balance, the money on recharge cards, points, an agent's income.
import { askDas, askDasPage, askDis } from '@/common/util/distribution'
import type { AgentLevel } from './distribution'
import { path, type Id } from './shared'
import type { BroughtMember } from './teams'

// Records

type Amount = number | string | null

/** What there is, what is gone, and what there ever was. */
export interface AssetSummary {
  current?: Amount
  used?: Amount
  total?: Amount
}

/** 1: what came in; 2: what went out. */
export type ChangeDirection = 1 | 2

/** A change of the balance, in yuan. */
export interface BalanceChange {
  /** 1 topped up, 2 by the tenant, 3 commission, 4 refund, 101 order, 102 withdrawal. */
  type?: number | null
  delta?: Amount
  desc?: string | null
  /** The balance before. */
  oldAmount?: Amount
  /** Numbers of orders, joined by commas. */
  refId?: string | null
  time?: string | null
}

/** A change of an asset that the service knows by an id: money on a card, in fen, or points earned by work. */
export interface AssetChange {
  type?: number | null
  utype?: number | null
  delta?: Amount
  detail?: string | null
  /** What there was after it. */
  current?: Amount
  createdTime?: string | null
}

/** A change of the user's points. */
export interface PointsChange {
  type?: number | null
  delta?: Amount
  desc?: string | null
  time?: string | null
}

/** What rewards have brought an agent, in yuan. */
export interface RewardSummary {
  /** All that there ever was. */
  total?: Amount
  withdrawed?: Amount
  withdrawable?: Amount
  /** Still to come. */
  completable?: Amount
}

/** An agent at a glance. Amounts in yuan. */
export interface AgentSummary {
  /** `level` is the `type` of an `AgentLevel`. */
  info?: { level?: Id | null; avatar?: string | null; name?: string | null } | null
  order?: { created?: Amount; cancel?: Amount; amount?: Amount } | null
  children?: { directAgentCnt?: Amount; directFansCnt?: Amount } | null
  monthlyPerf?: { salesAmount?: Amount; teamAmount?: Amount } | null
  growthInfo?: { current?: Amount; nextLevelGrowth?: Amount; leftGrowth?: Amount } | null
}

/** What the income scheme has brought an agent. */
export interface IncomeSummary {
  directCntTotal?: Amount
  directCntMonth?: Amount
  /** Who of them has ordered. */
  childrenWithOrder?: Amount
  reward?: RewardSummary | null
}

/** One way in which an agent earns. */
export interface IncomeChannel {
  childrenCnt?: Amount
  completable?: Amount
  withdrawable?: Amount
}

/** The ways that the agent has. */
export interface IncomeChannels {
  directIndividual?: IncomeChannel | null
  directTeam?: IncomeChannel | null
  indirectTeam?: IncomeChannel | null
  agentSummary?: IncomeChannel | null
}

/** What comes back of the agent's own purchases, once they reach `required`. In yuan. */
export interface PurchaseRebate {
  reward?: Amount
  required?: Amount
  current?: Amount
  expireDate?: string | null
}
export interface PastRebate extends PurchaseRebate {
  achieve?: boolean | null
}

/** How many have been invited, and what so many more would bring: a share of their orders, in percent. */
export interface InvitationTip {
  current?: Amount
  required?: Amount
  currentRate?: Amount
  targetRate?: Amount
}

/** A month of one channel. */
export interface MonthlyIncome {
  /** YYYYMM */
  month?: number | string | null
  childrenCnt?: Amount
  reward?: Amount
}

/** A month of a business shareholder. */
export interface ShareholderIncome {
  /** YYYYMM */
  month?: number | string | null
  teamCnt?: Amount
  childrenWithOrder?: Amount
  reward?: Amount
}

export interface Subordinate extends BroughtMember {
  /** What they have contributed so far. */
  money?: Amount
}

export interface RankedAgent {
  avatar?: string | null
  name?: string | null
  reward?: Amount
  recommend?: Amount
}

// Calls

export const getBalanceSummary = (user: Id) =>
  askDas<AssetSummary | null>(`/${path(user)}/yue/summary?paymentType=1049,1048`)
export const getBalanceChanges = (user: Id, type: ChangeDirection, page: number) =>
  askDasPage<BalanceChange>(`/${path(user)}/yue/details?type=${type}&page=${page}`)
export const getAssetSummary = (user: Id, asset: Id) =>
  askDas<AssetSummary | null>(`/admin/asset/${path(user)}/info/${path(asset)}`)
export const getAssetChanges = (user: Id, asset: Id, type: ChangeDirection, page: number) =>
  askDasPage<AssetChange>(`/admin/asset/history/${path(user)}/${path(asset)}?valueType=${type}&page=${page}`)
/** Without an asset type: the points that one shops with. */
export const getPointsSummary = (user: Id, assetType?: number) =>
  askDas<AssetSummary | null>(`/${path(user)}/points/summary`, assetType && { assetType })
export const getPointsChanges = (user: Id, type: Id, page: number) =>
  askDasPage<PointsChange>(`/${path(user)}/points/details?type=${path(type)}&page=${page}`)

/** The user's commission. */
export const getCommissionSummary = () => askDas<RewardSummary | null>('/reward/me/summary?assetType=2')
export const getAgentSummary = () => askDas<AgentSummary | null>('/agent/me/summary')
/** The names of the agents' levels. */
export const getAgentLevels = () => askDis<{ agent?: AgentLevel[] | null } | null>('/setting/site/level')
/** The levels of those who carry out work orders; `type` is what their list is narrowed by. */
export const getStaffLevels = () =>
  askDis<{ name: string; type: string | number }[] | null>('/admin/site/level/staff')

export const getIncomeSummary = () => askDas<IncomeSummary | null>('/reward/qc/me/summary/overall')
export const getIncomeChannels = () => askDas<IncomeChannels | null>('/reward/qc/me/summary/detail')
export const getPurchaseRebate = () => askDas<PurchaseRebate | null>('/reward/qc/me/tip/kpi')
export const getInvitationTip = () => askDas<InvitationTip | null>('/reward/qc/me/tip/recommend')
export const getMonthlyIncome = (channel: 'direct/individual' | 'direct/team' | 'indirect/team') =>
  askDas<MonthlyIncome[] | null>(`/reward/qc/me/stat/${channel}`)
export const getShareholderIncome = () => askDas<ShareholderIncome[] | null>('/reward/qc/me/stat/agent/team')
export const getPastRebates = () => askDas<PastRebate[] | null>('/reward/qc/me/stat/rebate')
export const getSubordinates = (user: Id) =>
  askDas<{ details?: Subordinate[] | null } | null>(`/perf/${path(user)}/fans`)
export const getAgentRanking = (among: 'children' | 'tenant/agent' | 'tenant/individual') =>
  askDas<RankedAgent[] | null>(`/reward/qc/rank/rank/${among}`)
/** What the user has bought for so far, in yuan. */
export const getGrowth = (user: Id) => askDas<{ current?: Amount } | null>(`/reward/${path(user)}/growth`)
