// Contracts with the signing service.
import { appConfig } from '@/app/config'
import { operation } from './operation'
import { request } from './request'
import type { GatewayTraits, Id } from './shared'

// Records

/** Whether the signing service knows who the user is. */
export interface RealNameState {
  /** 0: not yet. */
  is_real?: number | string
  /** Where users prove it. */
  person_verify_url?: string | null
}

export interface ContractRecord {
  file_name?: string | null
  /** 0 to be signed, 1 signed, 2 revoked, 3 expired, others refused. */
  status?: number | string
  add_time?: string | null
  signing_url?: string | null
  /** JSON of a `SigningResult`, once it is signed. */
  singning_result?: string | null
}

export interface SigningResult {
  viewpdf_url: string
  download_url: string
}

/** A signature that was begun. */
export interface SigningFlow {
  market: string
  signToken: string
  id: string
}

interface Signer {
  user_id?: Id
  userName?: string | null
  phone?: string | null
  shop_id: Id
  account_type: number
}

interface ContractsAsked {
  user_id?: Id
  page: number
  limit: number
  /** Empty for all. */
  status: Id
  shop_id: Id
}

// Calls

/** An operation that the service takes over the gateway, unsigned: its failures are told as the gateway's. */
/* @__NO_SIDE_EFFECTS__ */
export const unsigned =
  <Asked extends object, Answer = unknown>(name: string, { quiet }: Pick<GatewayTraits, 'quiet'> = {}) =>
  (asked: Asked) =>
    request<Answer>(
      '/signing/router/rest',
      'post',
      { ...asked, method: `SigningClient.${name}`, tenant_id: appConfig.tenantId },
      false,
      {},
      !quiet,
    )

export const signList = unsigned<ContractsAsked, { list?: ContractRecord[] | null } | null>('SignList')
export const registerAccount = unsigned<Signer, RealNameState | null>('registerAccount', { quiet: true })
export const getSignUrl = operation<
  Record<'market' | 'realName' | 'idCard' | 'phone' | 'fileUrl' | 'signFlowId' | 'returnUrl', string>,
  { signUrl: string; signToken: string; id: string } | null
>('signing', 'SigningClient.GetSignUrl', { user: true })
export const querySigning = operation<SigningFlow, { resultCode?: number | string } | null>(
  'signing',
  'SigningClient.SignQuery',
)
