// Distribution, agents, withdrawals.
import { request } from './request'
import { call, path, type Id } from './shared'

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
}

// Calls

export const distributionConfig = <T = DistributionConfig | null>() =>
  request<T>('/mallapi/distributionconfig', 'get')
export const getPreConfig = <T = unknown>() =>
  request<T>('/mallapi/distributionconfig', 'get', undefined, true)
export const distributionuser = <T = unknown>() => request<T>('/mallapi/distributionuser', 'get')
export const distributionuserPage = call('/mallapi/distributionuser/page', 'get')
export const distributionorderPage = call('/mallapi/distributionorder/page', 'get')
export const distributionorderFrozenAmount = call('/mallapi/distributionorder/frozenAmount', 'get')
export const getPre = <T = unknown>(skus: unknown[]) => request<T>('/mallapi/dis/order/pre', 'post', { skus })
export const shareBindRelationship = call('/mallapi/share', 'post')
export const applyAgent = call('/mallapi/useragentapplyrecord', 'post', true)
export const getAgentApplyStatus = call('/mallapi/useragentapplyrecord', 'get', true)
export const getHeadRegiment = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/useragentapplyrecord/getLowerLevelAgent/${path(id)}`, 'get')
export const userwithdrawRecordSave = call('/mallapi/userwithdrawrecord', 'post', true)
export const userwithdrawRecordUpdate = call('/mallapi/userwithdrawrecord', 'put', true)
export const userwithdrawRecordPage = call('/mallapi/userwithdrawrecord/page', 'get')
export const userwithdrawRecord = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/userwithdrawrecord/${path(id)}`, 'get')
