// Equity cards: a number of uses each, for oneself or for friends.
import type { Code } from '@/common/isCode'
import { request, type ApiPage, type PageQuery } from './request'
import { call, path, type Id } from './shared'

// Records

type Amount = number | string | null

/** A card that holds a number of uses. */
export interface BenefitCardRecord {
  id: string
  cardName?: string | null
  picUrls?: string[] | null
  /** Own: 0 not activated, 1 not used, 2 used. Given away: 1 waiting, 3 received. */
  status?: Code | null
  /** 0 taken back, 1 waiting, 2 expired, 3 received. */
  giveStatus?: Code | null
  giveName?: string | null
  /** 1 for good, 2 for `expiration` days, 3 until then. */
  cardEffectiveType?: Code | null
  expiration?: Amount
  couponInfos?: BenefitUse[] | null
  cardPassword?: string | null
  /** 1: may be given away. */
  transferRule?: Code | null
  /** 1: not any more once it is activated. */
  cardTransfer?: Code | null
}

/** Uses left, and uses in all. */
export interface BenefitUse {
  name?: string | null
  usage_count?: Amount
  count?: Amount
}

// Calls

export const benefitCardList = call<
  PageQuery & { isGive?: number; giveId?: string; pages: number },
  ApiPage<BenefitCardRecord>
>('/mallapi/benefitCard/page', 'get', {
  mask: true,
})
export const saveOrUpdateReceive = call<{ id: string }>('/mallapi/benefitCard/receive', 'post', {
  mask: true,
})
export const benefitCardLaunch = call<{ id: string }>('/mallapi/benefitCard/launch', 'post', { mask: true })
export const cancelBenefit = call<{ id: string }>('/mallapi/benefitCard/cancelLaunch', 'post', { mask: true })
export const benefitCardActivation = call<{ id: string; cardPassword: string }>(
  '/mallapi/benefitCard/activation',
  'put',
  { mask: true },
)
export const benefitCardDetail = (id: Id) =>
  request<BenefitCardRecord | null>(`/mallapi/benefitCard/${path(id)}`, 'get', undefined, true)
