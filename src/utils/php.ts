// Signed requests to any of the PHP routers.
import { appConfig, settings } from '@/app/config'
import { getUser } from '@/app/session'
import { getRealTime as realTime } from '@/common/date'
import { showLoading as showMask } from '@/platform/dialogs'
import { log } from '@/platform/log'
import { changesThings } from './api/request'
import { hasCode } from './hasCode'
import { askRouter, sessionHeaders, type RouterParams, type RouterReply } from './routerRequest'
import { routerSignature } from './routerSignature'

export { validateMobile as mobile } from '@/common/validators'
export { reduceArr } from './index'

/** A Unix time, in seconds or ms, as local date and time. */
export function getRealTime(time: number | string, inSeconds = true, withSlashes = false): string {
  const text = realTime(time, inSeconds)
  return withSlashes ? text.replaceAll('-', '/') : text
}

const router = (path: string) => `${appConfig.basePath}/${path}`

export const prevPath = {
  PHP: router('php/router/rest'),
  PELLOW: router('pellow/router/rest'),
  PHPADAIN: router('php/router/admin'),
  SIGNING: router('signing/router/rest'),
  WORK: router('work/router/rest'),
  SERVICE: router('service/router/rest'),
} as const

export const md5Data = (params: RouterParams) => routerSignature(params, settings.phpRouterKey)

export interface PhpParams extends RouterParams {
  /** The operation's name. */
  method?: string
  /** One of `prevPath`. */
  baseRoute?: string
  /** Fills `user_id` with the signed-in user. */
  isGetIdAuto?: boolean
}

/** Succeeds with a reply of code 0; fails with any other one, which the page shows, or with the failed transfer. */
export async function phpRequest<T = unknown>(
  { isGetIdAuto, ...params }: PhpParams,
  httpMethod = 'get',
  title = '加载中',
  headers: Record<string, string> = {},
  showLoading = true,
): Promise<RouterReply<T>> {
  const { id } = getUser()
  const signed: PhpParams = {
    ...params,
    ...(isGetIdAuto && id && { user_id: id }),
    timestamp: getRealTime(Date.now(), false),
    tenant_id: appConfig.tenantId,
  }
  const sign = md5Data(signed)

  const { baseRoute = prevPath.PHP, ...sent } = { ...signed, sign }
  let target: string = baseRoute
  if (baseRoute === prevPath.PHPADAIN) {
    target += `?${sent.method}`
    delete sent.method
  }
  log.debug('接口名称', target)
  log.debug('接口参数', sent)

  const hideMask = showLoading ? showMask(title, changesThings(httpMethod)) : undefined
  const { data: reply } = await askRouter<T>(target, httpMethod, sent, {
    ...sessionHeaders(),
    ...headers,
  }).finally(() => hideMask?.())
  return hasCode(reply, 0) ? reply : Promise.reject(reply)
}
