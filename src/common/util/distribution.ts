// Requests to the distribution service, which reports through callbacks.
import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { currentCause } from '@/platform/cause'
import { showToast } from '@/platform/dialogs'
import { httpRequest, isUntold, type HttpFailure, type HttpReply } from '@/platform/http'
import { log } from '@/platform/log'
import { getStorage } from '@/platform/storage'
import { refuses } from '@/utils/api/reading'
import { isObject } from '@/utils/isObject'
import { listOf } from '@/common/parsed'
import { urlConstants } from '@/utils/urlConstants'

interface DasReply {
  /** The service names none; what stands before it may. */
  code?: unknown
  message?: string
  /** In place of `message` on the "/dis" section. */
  msg?: string
  data: unknown
}

export type OnData<T> = (data: T) => void
export type OnFail = (failure: HttpFailure) => void

interface Section {
  base: string
  /** What the reply says besides its code: empty for a success, else the reason of the refusal. */
  message: (reply: DasReply) => string | undefined
  headers?: (path: string) => { tenant_id?: string }
}

const unknownError = '未知错误'

export const das: Section = {
  base: urlConstants.DIS_PREFIX,
  message: (reply) => reply.message || '',
  headers: (path) => (path.includes('growth') ? { tenant_id: appConfig.tenantId } : {}),
}
const app: Section = { base: urlConstants.DIS_PREFIX_APP, message: (reply) => reply.message }
export const dis: Section = { base: urlConstants.DIS_PREFIX_DIS, message: (reply) => reply.msg }

export async function ask<T>(
  section: Section,
  path: string,
  data: unknown,
  method: string,
  onData?: OnData<T>,
  onFail?: OnFail,
  onUnreachable?: () => void,
  /** Takes the place of `onFail` for a refusal. */
  onRefused?: (reply: DasReply) => void,
) {
  const { id } = getUser()
  const isTold = !currentCause().withoutMessage
  const headers: Record<string, string> = {
    site: appConfig.tenantId,
    'content-type': 'application/json',
    'Accept-Language': getStorage<string>('lang') || '',
    ...(id && { uid: String(id) }),
    ...section.headers?.(path),
  }
  const url = section.base + path
  log.debug('requesting', url, headers)

  let answer: HttpReply<DasReply>
  try {
    answer = await httpRequest({ url, method, data, headers })
  } catch (failure) {
    log.debug('错误方法')
    if (isTold && !isUntold(failure)) onUnreachable?.()
    onFail?.(failure as HttpFailure)
    return
  }
  log.debug('received data from', url, answer.status)

  const { status, data: body } = answer
  const arrived = status < 400 && isObject(body)
  const word = arrived ? section.message(body) : undefined
  const isRefusal = refuses(status, body) || Boolean(word)
  if (word === '' && !isRefusal) {
    onData?.(body.data as T)
    return
  }
  const reason = (isRefusal && (word || body.msg || body.message)) || unknownError
  if (isTold) showToast(reason)
  if (isRefusal && onRefused) onRefused(body)
  else onFail?.({ errMsg: reason })
}

/* @__NO_SIDE_EFFECTS__ */
export const requestTo =
  (section: Section) =>
  <T = unknown>(path: string, data?: unknown, method = 'GET', onData?: OnData<T>, onFail?: OnFail) =>
    void ask(section, path, data, method, onData, onFail)

/** Asks for tables of the app. */
export const requestAppApi = requestTo(app)

// The same with a word for the user when the service can't be reached.

export const unreachable = () => showToast({ title: unknownError, yields: true })

export const requestApiGet = <T = unknown>(path: string, onData?: OnData<T>, onFail?: OnFail) =>
  void ask(das, path, undefined, 'GET', onData, onFail, unreachable)
/** The same for site settings and stakeholder records. */
export const requestApiGetAfter = <T = unknown>(path: string, onData?: OnData<T>, onFail?: OnFail) =>
  void ask(dis, path, undefined, 'GET', onData, onFail, unreachable)

/* @__NO_SIDE_EFFECTS__ */
const asker =
  (section: Section) =>
  <T>(path: string, data?: unknown, method = 'GET') =>
    new Promise<T>(
      (resolve, reject) =>
        void ask<T>(
          section,
          path,
          data,
          method,
          resolve,
          ({ errMsg }) => reject(errMsg),
          unreachable,
          reject,
        ),
    )

/**
 * For the named calls in `utils/api`: rejects with the reply that refuses, or with a text when there was none. The user
 * has been told.
 */
export const askDas = asker(das)
/** The same for site settings and stakeholder records. */
export const askDis = asker(dis)

/** A page for `usePagedList`, whose end the service tells. An empty one is the last in any case. */
export async function askDasPage<T>(path: string, query?: Record<string, unknown>) {
  const { records: sent, end } =
    (await askDas<{ records?: T[] | null; end?: boolean | null } | null>(path, query)) ?? {}
  const records = listOf(sent)
  return { data: { records, end: end === true || !records.length } }
}
