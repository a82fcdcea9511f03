// Signed requests and uploads of the older services, which report through callbacks.
import { appConfig } from '@/app/config'
import { getSession } from '@/app/session'
import { showLoading, showToast } from '@/platform/dialogs'
import { httpRequest, httpUpload, type HttpFailure, type HttpOptions } from '@/platform/http'
import { readJson } from '@/platform/json'
import { log } from '@/platform/log'
import { pageStack, relaunch, switchTab } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { isObject } from '@/utils/isObject'
import { legacyKey as getNewKey, legacySignature as md5Data } from '@/utils/signatures'
import { urlConstants } from '@/utils/urlConstants'

export { getNewKey, md5Data }

type Params = Record<string, unknown>
type OnData<T> = (data: T) => void
type OnFail = (failure: HttpFailure) => void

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
const legacyUser = (): LegacyUser => getStorage<LegacyUser | null>('userData') || {}

/** Now in ms, cut down to whole seconds. */
const now = () => Math.floor(Date.now() / 1000) * 1000

export function getNewDatas(record: Params): Params {
  Object.assign(record, { t: now(), store_id: tenantId, newSas: 1 })
  return { ...record, sign: md5Data(record) }
}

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
const failureOf = (failure: unknown): HttpFailure =>
  failure instanceof Error ? { errMsg: `request:fail ${failure.message}` } : (failure as HttpFailure)

/** Sends a request and hands on the record that `read` finds in its answer. */
async function send<T>(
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
const unwrapped = (url: string) => (text: string) => {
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

/** `onData` gets the `data` of a reply with code 0; another one is shown, and its message goes to `onFail`. */
export function requestJava<T = unknown>(
  url: string,
  params: Params = {},
  method = 'GET',
  onData?: OnData<T>,
  onFail?: (failure: HttpFailure | string) => void,
) {
  const headers = { 'content-type': 'application/json', 'switch-tenant-id': tenantId }
  log.debug('接口请求参数====>>>>', url, method, params, headers)
  const settle = (reply: LegacyReply<T>) => {
    log.debug('IOT请求响应', url)
    if (reply.code === 0) {
      onData?.(reply.data)
      return
    }
    const message = reply.msg || '未知错误'
    showToast(message)
    onFail?.(message)
  }
  const allHeaders = { ...headers, 'third-session': getSession() }
  void send({ url, method, data: { ...params }, headers: allHeaders }, unwrapped(url), settle, onFail)
}

async function upload<T>(
  target: { url: string; name: string; headers?: Record<string, string> },
  filePath: string,
  read: (text: string) => T,
  onData?: OnData<T>,
  onFail?: OnFail,
) {
  const hideMask = showLoading('', true)
  const signed = { newSas: 1, t: now() }
  log.debug('上传文件', filePath)
  let result: T
  try {
    const reply = await httpUpload({ ...target, filePath, formData: { ...signed, sign: md5Data(signed) } })
    if (reply.status >= 400) throw new Error(`HTTP ${reply.status}`)
    result = read(reply.data)
  } catch (failure) {
    onFail?.(failureOf(failure))
    return
  } finally {
    hideMask()
  }
  onData?.(result)
}

export interface LegacyPicture {
  data?: { image_url?: string }
  [field: string]: unknown
}

/** Uploads a picture; its address is `data.image_url` of the result. */
export const uploadImg = (filePath: string, onData?: OnData<LegacyPicture>, onFail?: OnFail) =>
  void upload(
    {
      url: urlConstants.FILE_UPLOADS,
      name: 'image_file_storeImageUpload',
      headers: { storeid: tenantId, ...legacyUser().user_token_list },
    },
    filePath,
    (text) => {
      const body = readJson(text) as LegacyPicture
      return body.resulet ? (readJson(String(body.resulet)) as LegacyPicture) : body
    },
    onData,
    onFail,
  )

/** Uploads a video; the result is the reply's text. */
export const uploadVideo = (filePath: string, onData?: OnData<string>, onFail?: OnFail) =>
  void upload({ url: urlConstants.UPLOAD_VIDEO, name: 'file' }, filePath, (text) => text, onData, onFail)
