// Routers that take the name of the operation in `method`.
import { appConfig } from '@/app/config'
import { request, type Params } from './request'
import { call } from './shared'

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

// Calls

export const handleAppointTechnician = call('/php/router/rest', 'post', { quiet: true })
export const createServiceOrder = call('/php/router/rest', 'post')
export const serviceOrderList = call('/php/router/rest', 'post')
export const getAppointTechnician = call('/php/router/rest', 'get')

const signing = (operation: string, params?: Params): Params => ({
  ...params,
  method: `SigningClient.${operation}`,
  tenant_id: appConfig.tenantId,
})

export const signList = (params?: Params) =>
  request<{ list?: ContractRecord[] | null } | null>(
    '/signing/router/rest',
    'post',
    signing('SignList', params),
  )

export const registerAccount = (params?: Params) =>
  request<RealNameState | null>(
    '/signing/router/rest',
    'post',
    signing('registerAccount', params),
    false,
    {},
    false,
  )
export const createContract = (params?: Params) =>
  request('/signing/router/rest', 'post', signing('CreateContract', params))
