/*
 * Sends a request with the client credential, then sorts the reply three ways. An object with HTTP
 * 200 is returned whatever its code, a recognised refusal rejects with its body, and anything else
 * rejects with undefined after a general message. Failures of the connection itself are rethrown
 * as they came.
 */
import { appConfig, settings } from '@/app/config'
import { showLoading as showMask, showModal, showToast } from '@/platform/dialogs'
import { httpRequest, isUntold, type HttpReply } from '@/platform/http'
import { log } from '@/platform/log'
import { isObject } from '../isObject'
import { refuses, serverMessage } from './reading'
import { changesThings, type ApiReply, type Params } from './request'

const notLoaded = '加载失败，请检查手机网络或重新加载'

const tell = (content: string) => void showModal({ title: '提示', content, once: true })

/**
 * Reaches the tenant administration as the tenant's client application, not as the signed-in user. Succeeds with any
 * reply of HTTP status 200: the callers test its `code`.
 */
export async function tenantRequest<T = unknown>(
  url: string,
  method: string,
  data?: Params,
  showLoading = false,
): Promise<ApiReply<T>> {
  const target = appConfig.basePath + url
  const headers = {
    isToken: 'false',
    'Accept-Language': 'zh-CN,zh;q=0.9,en;q=0.8',
    'client-type': 'tenant-app',
    tenant_id: appConfig.tenantId,
    'tenant-id': appConfig.tenantId,
    ...(url.includes('phone/token') && { auto_register: '1' }),
  }
  // Logged before the Authorization header is added in the call below, which keeps the credential
  // out of the log.
  log.debug('接口请求参数====>>>>', headers, target, method, data)
  const hideMask = showLoading ? showMask('加载中', changesThings(method)) : undefined

  let reply: HttpReply<ApiReply<T>>
  try {
    reply = await httpRequest({
      url: target,
      method,
      data,
      headers: { ...headers, Authorization: `Basic ${settings.tenantClientCredential}` },
    })
  } catch (failure) {
    if (!isUntold(failure)) tell('当前无网络，请刷新重试或者检查网络链接')
    throw failure
  } finally {
    hideMask?.()
  }

  // An HTML page arrives as text, not as an object, so even with status 200 it ends in the general
  // message.
  const body = isObject(reply.data) ? reply.data : undefined
  if (reply.status === 200 && body) return body
  const isRefusal = refuses(reply.status, body)
  const message = (isRefusal && serverMessage(body)) || notLoaded
  // For 401 and 426 a passing toast replaces the modal that other failures open.
  if (reply.status === 401 || reply.status === 426) showToast(message)
  else tell(message)
  return Promise.reject(isRefusal ? body : undefined)
}
