// Signed requests of the course, exam and logistics operations.
import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { getRealTime } from '@/common/date'
import { currentCause } from '@/platform/cause'
import { showLoading } from '@/platform/dialogs'
import { log } from '@/platform/log'
import { apiText } from './api/apiRequestMessages'
import { changesThings } from './api/request'
import { hasCode } from './hasCode'
import { md5Data } from './php'
import { askRouter, sessionHeaders, type RouterParams, type RouterReply } from './routerRequest'

export { getRealTime }
export { mobile, reduceArr } from './php'

/**
 * `route` is the operation as query text, "method=education...". Succeeds with code -1 as well as 0, so that pages can
 * read the router's message.
 */
export async function phpRequest<T = unknown>(
  route: string,
  params: RouterParams = {},
  httpMethod = 'get',
  title = apiText('api.Loading'),
  headers: Record<string, string> = {},
): Promise<RouterReply<T>> {
  // A copy, since the user, time, tenant and signature are added below and the caller's object
  // must stay as it was.
  const sent: RouterParams = { ...params }
  const { id } = getUser()
  if (sent.isGetIdAuto && id) {
    sent.user_id = id
    delete sent.isGetIdAuto
  }
  sent.timestamp = getRealTime(Date.now(), false)
  sent.tenant_id = appConfig.tenantId
  // The operation travels in the address, so the signature made from `sent` doesn't cover it.
  const target = `${appConfig.basePath}/php/router/service?${route}`
  const allHeaders = { ...sessionHeaders(), ...headers }
  log.debug('接口名称', target, sent, allHeaders)
  // Signed last, so that the user, time and tenant are covered; a value changed after this would
  // no longer match the signature.
  sent.sign = md5Data(sent)

  const hideMask = currentCause().withoutMask ? undefined : showLoading(title, changesThings(httpMethod))
  try {
    const { data: reply } = await askRouter<T>(target, httpMethod, sent, allHeaders)
    // Code 0 or '-1' resolves, while code 1 or a reply without a code rejects with the reply
    // itself, so callers must check for -1 themselves.
    return hasCode(reply, 0, -1) ? reply : await Promise.reject(reply)
  } finally {
    // Runs after a failed transfer too, so the mask can't stay behind.
    hideMask?.()
  }
}
