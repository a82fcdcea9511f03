// Signed requests and uploads of the older services, which report through callbacks.
import { appConfig } from '@/app/config'
import { serverTime } from '@/platform/clock'
import { httpRequest, type HttpFailure, type HttpOptions } from '@/platform/http'
import { readJson } from '@/platform/json'
import { log } from '@/platform/log'
import { pageStack, relaunch, switchTab } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { isObject } from '@/utils/isObject'
import { legacySignature as md5Data } from '@/utils/signatures'

type Params = Record<string, unknown>
export type OnData<T> = (data: T) => void
export type OnFail = (failure: HttpFailure) => void

/** The older services' envelope: `status` 0 is success, -10086 an ended session. */
export interface LegacyReply<T = unknown> {
  status?: number | string
  /** In place of `status` from the router. */
  code?: number | string
  msg?: string
  message?: string
  data: T
}

/** The user as the older services know them. */
interface LegacyUser {
  user_id?: string
  user_token_list?: Record<string, string>
}

const { tenantId } = appConfig
const form = { 'content-type': 'application/x-www-form-urlencoded' }
export const legacyUser = (): LegacyUser => getStorage<LegacyUser | null>('userData') || {}

/** Now in ms, cut down to whole seconds. */
export const now = () => Math.floor(serverTime() / 1000) * 1000

/** An ended session leads home, which then shows its signed-out state. */
export function leaveEndedSession(status: unknown) {
  if (String(status) !== '-10086') return
  setStorage('userData', '')
  setStorage('userProfile', '')
  const home = pageStack()[0]
  if (home?.route.includes('pages/index/index')) home.methods.isLogin = false
  else switchTab('/pages/index/index').catch(() => relaunch('/pages/index/index'))
}

/** What `onFail` gets: the failed transfer, or a word about a reply that can't be read. */
export const failureOf = (failure: unknown): HttpFailure =>
  failure instanceof Error ? { errMsg: `request:fail ${failure.message}` } : (failure as HttpFailure)

/** Sends a request and hands on the record that `read` finds in its answer. */
export async function send<T>(
  options: HttpOptions,
  read: (text: string) => unknown,
  onData?: OnData<T>,
  onFail?: OnFail,
) {
  let reply: unknown
  try {
    const { data } = await httpRequest<string>({ ...options, plainText: true })
    reply = read(data)
    if (!isObject(reply)) throw new TypeError('no reply')
  } catch (failure) {
    onFail?.(failureOf(failure))
    return
  }
  leaveEndedSession(reply.status)
  onData?.(reply as T)
}

/** Some addresses wrap the reply as JSON text. */
export const unwrapped = (url: string) => (text: string) => {
  const body = readJson(text)
  return url.includes('newapi') && isObject(body) && body.resulet ? readJson(String(body.resulet)) : body
}

/** `onData` gets every reply, whatever its `status`. */
export function request<T = LegacyReply>(
  url: string,
  params: Params = {},
  method = 'GET',
  onData?: OnData<T>,
  onFail?: OnFail,
) {
  const signed = { ...params, newSas: 1, t: now() }
  const data = { ...signed, sign: md5Data(signed), store_id: tenantId, tenant_id: tenantId }
  const headers = { 'Tenant-Id': tenantId, storeid: tenantId, ...form }
  log.debug('接口请求参数====>>>>', url, method, data)
  log.debug('接口请求头===>>>>', headers)
  const allHeaders = { ...headers, ...legacyUser().user_token_list }
  void send({ url, method, data, headers: allHeaders }, unwrapped(url), onData, onFail)
}
