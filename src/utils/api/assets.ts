// What the distribution service keeps for a user: the balance, the money on recharge cards, points.
import { askDas, askDasPage } from '@/common/util/distribution'
import { path, type Id } from './shared'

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
