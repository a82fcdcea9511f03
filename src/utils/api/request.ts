import { appConfig } from '@/app/config'
import { globalData } from '@/app/globalData'
import { getSession } from '@/app/session'
import { AppStore } from '@/app/store'
import { currentCause, maybeChanged, stillInFront, withCause, type Cause } from '@/platform/cause'
import { showLoading as showMask, showModal as showDialog } from '@/platform/dialogs'
import { httpRequest, isUntold, unsent, type HttpFailure, type HttpReply } from '@/platform/http'
import { log } from '@/platform/log'
import { back, canGoBack } from '@/platform/pages'
import { getStorage } from '@/platform/storage'
import { hasCode } from '@/common/isCode'
import { isObject } from '../isObject'
import { backLoginPage } from '../loginGuard'
import { apiRequestMessages, apiText } from './apiRequestMessages'
import { hasFailed, isCodeless, refuses, serverMessage, type Envelope } from './reading'

/** The gateway's envelope. `code` 0 is success; 200 is accepted as success too. */
export interface ApiReply<T = unknown> extends Envelope {
  code: number | string
  data: T
}

export interface PageQuery {
  /** From 1. */
  current?: number
  size?: number
  searchCount?: boolean
  ascs?: string
  descs?: string
}

export interface ApiPage<T> {
  records: T[]
  total: number
  size: number
  current: number
  pages: number
}

export type Params = Record<string, unknown>

interface StoredPosition {
  latitude?: number
  longitude?: number
  address_code?: { city_code?: string }
}

const text = (value: unknown) => (value === undefined || value === null ? '' : String(value))

function commonHeaders(): Record<string, string> {
  const position = getStorage<StoredPosition>('user_location') || {}
  return {
    'Accept-Language': getStorage<string>('lang') || '',
    'tenant-id': appConfig.tenantId,
    'client-type': 'APP',
    'enterprise-id': AppStore.TabsNum === 1 ? text(AppStore.firm_info?.id) : '',
    'third-session': getSession(),
    longitude: text(position.longitude),
    latitude: text(position.latitude),
    cityCode: text(position.address_code?.city_code),
  }
}

const isAbsolute = (url: string) => {
  const at = url.indexOf('://')
  return at >= 0 && at < 10
}

export const gatewayUrl = (url: string) => (isAbsolute(url) ? url : appConfig.basePath + url)

/**
 * Messages of the request functions: the same one is shown once, however many calls fail with it. `showCancel` is for
 * those whose answer does something.
 */
export const showMessage = (content: string, showCancel = false) =>
  showDialog({
    title: apiText('api.Tips'),
    content,
    showCancel,
    cancelText: apiText('api.cancel'),
    confirmText: apiText('api.confirm'),
    once: true,
  })

/** A burst of replies about the session leads to the login page once. */
const latchTime = 2000

/**
 * Sees to an expired or missing session; gives nothing for a reply that spoke of neither. The answer to a tap leads to
 * the login page from every page. What a page loads by itself does so only where login redirects are allowed.
 */
export function sessionRefused(reply: { code?: unknown }, cause: Cause): 'expired' | 'missing' | undefined {
  if (hasCode(reply, 60001, 60002)) {
    void openLogin('logining', cause)
    return 'expired'
  }
  if (hasCode(reply, 60003)) {
    void openLogin('logining2', cause)
    return 'missing'
  }
}

/** What a call then fails with. */
export const sessionFailure = (refused: 'expired' | 'missing') =>
  apiText(refused === 'expired' ? 'api.expirationSession' : 'api.loginMall')

/** Whether a call has failed for want of a session, which leads to the login page. */
export const isSessionRefused = (failure: unknown) =>
  failure === apiText('api.expirationSession') || failure === apiText('api.loginMall')

/** What servers have said with an HTTP error, by its text, which is all that such a call fails with. */
const said = new Map<string, { words: string; isOfChange: boolean; hasFailed: boolean }>()

/**
 * Whether a server has said that it failed itself: what it was asked for may be done. A payment then counts as cancelled,
 * which its payer has read, and is asked about all the same.
 */
export const isServerFault = (failure: unknown) =>
  typeof failure === 'string'
    ? Boolean(said.get(failure)?.hasFailed)
    : isObject(failure) && hasFailed(failure)

/** Whether a change never left the phone, which was offline: nothing has been done, and nobody has refused it. */
export const isUnsent = (failure: unknown) =>
  failure === unsent || (typeof failure === 'string' && failure.endsWith(unsent.errMsg))

/** Answers that came from something between the client and the gateway. */
const strangers = new WeakSet<object>()

/**
 * Whether the server itself has said no to a change: it hasn't made it. That comes as the reply, or as a text of the
 * server's.
 */
export const isRefused = (failure: unknown) =>
  typeof failure === 'string'
    ? Boolean(said.get(failure)?.isOfChange) && !isServerFault(failure)
    : isObject(failure) && !('errMsg' in failure) && !strangers.has(failure) && !hasFailed(failure)

/** Whether a call has failed without a server's word about what it asked for, which may have been done. */
export const isUnanswered = (failure: unknown) =>
  typeof failure === 'string'
    ? !isSessionRefused(failure) && !isUnsent(failure) && !isRefused(failure)
    : isObject(failure) && (strangers.has(failure) || hasFailed(failure))

/** What the server has said in refusing a call or in failing, with whatever HTTP status; empty when no word of it came. */
export function refusalWords(failure: unknown): string {
  if (isObject(failure)) return strangers.has(failure) ? '' : serverMessage(failure)
  return said.get(String(failure))?.words ?? ''
}

async function openLogin(latch: 'logining' | 'logining2', cause: Cause) {
  if (globalData[latch]) return
  globalData[latch] = true
  const release = () => (globalData[latch] = false)
  const timer = setTimeout(release, latchTime)
  if (await backLoginPage({ forceLogin: cause.tapped && stillInFront(cause) })) return
  // Nobody was led anywhere, so the next refusal counts.
  clearTimeout(timer)
  release()
}

/** A mask over such a call stops a second tap from the first moment on. */
export const changesThings = (method: string) => method.toUpperCase() !== 'GET'

/** Questions that are posted for the length of what is asked. */
const posted =
  /\/(diy\/\w+\/(recommond2?|index2)|computePrice|order\/pre|couponinfonew\/(beforeorder\/)?list|computeRefundAmount|calFee|getRecentMicroShop|getShopInfoByIds|getGoodsByLabels)$/

const chinese = apiRequestMessages['zh-CN']!

/** Statuses with a text of their own. Their failure value is the Chinese text in every language. */
export const statusMessages = {
  404: 'api.requestError',
  502: 'api.serverMaintenance',
  503: 'api.notStarted',
} as const

export const statusFailure = (status: number, url: string) => {
  const key = statusMessages[status as keyof typeof statusMessages]
  log.warn(`错误码:${status}`, key ? chinese[key] : '', 'fromURL:', url)
  return key && { shown: apiText(key), value: chinese[key]! }
}

/** Whether the server may answer the same question another time: it got lost, or the server was down. */
export const mayBeAnswered = (failure: unknown) =>
  typeof failure === 'string' &&
  (failure.includes('request:fail') || failure === chinese[statusMessages[502]])

/** What one call does otherwise than others. */
export interface CallTraits {
  /** A `null` in the answer's lists holds the place of its entry. */
  keepsNull?: true
  /** A field of the record that it answers with holds one page of a list. */
  keepsPages?: true
  /** It is a GET that changes something. */
  changes?: true
  /** No cache may answer it. */
  fresh?: true
}

/**
 * The road to the gateway. Succeeds with the whole reply; fails, after the user has been told, with a text or the
 * reply, never with an `Error`.
 */
export async function request<T = unknown>(
  url: string,
  method: string,
  data?: Params | null,
  showLoading = false,
  headers: Record<string, string> = {},
  showModal = true,
  { changes, ...traits }: CallTraits = {},
): Promise<ApiReply<T>> {
  const cause = currentCause()
  showLoading &&= !cause.withoutMask
  showModal &&= !cause.withoutMessage
  const target = gatewayUrl(url)
  const allHeaders = { ...commonHeaders(), ...headers }
  if (data) for (const key of Object.keys(data)) if (data[key] === null) delete data[key]

  log.debug('===>>>请求url:', target)
  log.debug('请求参数:', method, data)
  log.debug('请求头:', method, allHeaders)

  const hideMask = showLoading
    ? showMask(apiText('api.Loading'), changes || changesThings(method))
    : undefined
  const reads = posted.test(url)
  let reply: HttpReply<ApiReply<T> | string | undefined>
  try {
    const asked = { url: target, method, reads, changes, data: data ?? undefined, headers: allHeaders }
    reply = await httpRequest({ ...asked, ...traits })
  } catch (failure) {
    const { errMsg } = failure as HttpFailure
    if (showModal && !isUntold(failure))
      void showMessage(errMsg.includes('request:fail') ? apiText('api.tryAgain') : errMsg)
    return Promise.reject(`接口请求出错：${errMsg}`)
  } finally {
    hideMask?.()
  }

  // What the server answers a page that has been left isn't told over the next.
  showModal &&= stillInFront(cause)
  const body = typeof reply.data === 'object' && reply.data ? reply.data : undefined
  const isOfChange = changes || (changesThings(method) && !reads)
  if (reply.status === 200) {
    if (isOfChange && body && hasFailed(body)) maybeChanged(cause)
    return settle(body, target, showModal, cause)
  }

  const isRefusal = refuses(reply.status, body)
  const ended = isRefusal && sessionRefused(body!, cause)
  if (ended) return Promise.reject(sessionFailure(ended))
  const known = isRefusal ? undefined : statusFailure(reply.status, target)
  if (known) {
    if (showModal) void showMessage(known.shown)
    return Promise.reject(known.value)
  }
  const message = apiText('api.error') + (serverMessage(body) || `HTTP ${reply.status}`)
  // A question that a failing server turns down isn't answered.
  if (isRefusal) said.set(message, { words: serverMessage(body), isOfChange, hasFailed: hasFailed(body!) })
  else said.delete(message)
  const buying = target.includes('mallapi/orderinfo') && method.toUpperCase() === 'POST'
  if (showModal) void showMessage((buying ? apiText('api.buy') : '') + message)
  return Promise.reject(message)
}

function settle<T>(
  body: ApiReply<T> | undefined,
  target: string,
  showModal: boolean,
  cause: Cause,
): Promise<ApiReply<T>> {
  // An answer that is no envelope comes from something between the client and the gateway.
  if (!body || isCodeless(body)) {
    if (showModal) void showMessage(serverMessage(body) || apiText('api.tryAgain'))
    if (body) strangers.add(body)
    return Promise.reject(body ?? chinese['api.requestError']!)
  }
  if (hasCode(body, 0, 200)) return Promise.resolve(body)
  const ended = sessionRefused(body, cause)
  if (ended) return Promise.reject(sessionFailure(ended))
  if (showModal) {
    // Whoever came by a link stays: what was busy can be asked for again.
    const leads = target.includes('mallapi/goodsspu') && Boolean(cause.page) && canGoBack()
    void showMessage(body.msg || body.message || apiText('api.tryAgain'), leads).then(({ confirm }) => {
      if (confirm && leads && stillInFront(cause)) return back()
    })
  }
  return Promise.reject(body)
}

/**
 * Does work whose calls show no loading mask, where the page shows in its own way that something is coming. That holds
 * after the replies of servers too; after a timer or a picker the work is on its own.
 */
export const withoutMask = <T>(work: () => Promise<T>): Promise<T> => withCause({ withoutMask: true }, work)

/**
 * Like `attempt`, for work that nobody waits for: its calls neither cover the page with a loading mask nor say that
 * they failed. It holds as long as `withoutMask` does.
 */
export const inBackground = <T>(work: () => Promise<T>): Promise<T | undefined> =>
  attempt(withCause({ tapped: false, withoutMask: true, withoutMessage: true }, work))

/** Gives nothing for a call that failed. The user has been told by the call itself. */
export async function attempt<T>(call: Promise<T>): Promise<T | undefined> {
  try {
    return await call
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return undefined
  }
}
