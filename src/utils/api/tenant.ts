import type { ApiReply } from './request'

export const tenantRequest = <T>(..._: unknown[]): Promise<ApiReply<T>> => Promise.reject('')
