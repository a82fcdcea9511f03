// What the request functions of the router back ends have in common.
import { appConfig } from '@/app/config'
import { globalData } from '@/app/globalData'
import { getSession } from '@/app/session'
import { httpRequest, type HttpReply } from '@/platform/http'
import { apiText } from './api/apiRequestMessages'
import { isObject } from './isObject'

/** The routers' envelope: `code` 0 is success, -1 the usual failure. */
export interface RouterReply<T = unknown> {
  code: number | string
  msg?: string
  message?: string
  data: T
  [field: string]: unknown
}

export type RouterParams = Record<string, unknown>

export const sessionHeaders = (): Record<string, string> => ({
  'client-type': 'APP',
  'tenant-id': globalData.tenantId || appConfig.tenantId,
  'third-session': getSession(),
})

/**
 * Sends the parameters in the query of a GET, as JSON otherwise. An answer that is no record, such as the error page
 * of a server in between, comes as a refusal with a message for the user.
 */
export async function askRouter<T>(
  url: string,
  method: string,
  params: RouterParams,
  headers: Record<string, string>,
): Promise<HttpReply<RouterReply<T>>> {
  const data = method.toUpperCase() === 'GET' ? params : JSON.stringify(params)
  const reply = await httpRequest<RouterReply<T>>({ url, method, data, headers })
  if (isObject(reply.data)) return reply
  return { ...reply, data: { code: reply.status, msg: apiText('api.requestError'), data: undefined as T } }
}
