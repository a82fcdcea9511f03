// Routers that take the name of the operation in `method`.
import { appConfig } from '@/app/config'
import { request, type Params } from './request'
import { call } from './shared'

// Records

// Calls

export const handleAppointTechnician = call('/php/router/rest', 'post', false, {}, false)
export const createServiceOrder = call('/php/router/rest', 'post')
export const serviceOrderList = call('/php/router/rest', 'post')
export const getAppointTechnician = call('/php/router/rest', 'get')

const signing = (operation: string, params?: Params): Params => ({
  ...params,
  method: `SigningClient.${operation}`,
  tenant_id: appConfig.tenantId,
})

export const signList = <T = unknown>(params?: Params) =>
  request<T>('/signing/router/rest', 'post', signing('SignList', params))

export const registerAccount = <T = unknown>(params?: Params) =>
  request<T>('/signing/router/rest', 'post', signing('registerAccount', params), false, {}, false)
export const createContract = <T = unknown>(params?: Params) =>
  request<T>('/signing/router/rest', 'post', signing('CreateContract', params))
