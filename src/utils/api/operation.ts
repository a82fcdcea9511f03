// Operations of the router back ends: many behind one address, told apart by their names.
import { appConfig, settings } from '@/app/config'
import { globalData } from '@/app/globalData'
import { getSession, getUser } from '@/app/session'
import { getRealTime } from '@/common/date'
import { currentCause, stillInFront, type Cause } from '@/platform/cause'
import { serverTime } from '@/platform/clock'
import { showLoading, showToast } from '@/platform/dialogs'
import { httpRequest, isUntold, unsent, type HttpFailure, type HttpOptions } from '@/platform/http'
import { codeFor } from '@/platform/lateCode'
import { log } from '@/platform/log'
import { hasCode } from '@/common/isCode'
import { isObject } from '../isObject'
import { listOf } from '@/common/parsed'
import { apiRequestMessages, apiText } from './apiRequestMessages'
import { isCodeless, refuses, serverMessage } from './reading'
import {
  changesThings,
  sessionFailure,
  sessionRefused,
  showMessage,
  statusFailure,
  type Params,
} from './request'
import type { Given } from './shared'

/** What a router answers with. */
export interface RouterReply<Data = unknown> {
  code?: number | string
  msg?: string
  message?: string
  data: Data
}

interface Road {
  /** Under the gateway. */
  path: string
  /** Whose key signs the call. */
  key?: 'phpRouterKey' | 'workOrderRouterKey' | 'legacy'
  /** The operation's name goes in the address, also of a POST. */
  named?: true
  /** The address is signed with the fields, though it isn't one. */
  signsAddress?: true
  /** Adds the signed-in user's id as `user_id`. */
  user?: true
  /** Adds the user's token, which this field of the user holds. */
  token?: 'token' | 'thirdSession'
  /** A success with an HTTP error is none. */
  byStatus?: true
  /** An answer without a code is one all the same. */
  codeless?: true
  /** Which of the long integers in an answer are numbers. */
  asNumber?: HttpOptions['asNumber']
  headers: () => Record<string, string>
  mask?: true
}

const ofSession = () => ({
  'client-type': 'APP',
  'tenant-id': globalData.tenantId || appConfig.tenantId,
  'third-session': getSession(),
})

const php = { key: 'phpRouterKey', mask: true, headers: ofSession } as const
const work = { key: 'workOrderRouterKey', byStatus: true, headers: () => ({}) } as const

const roads = {
  /** Skin tests, business cards, shops' days, profiles of the older community. */
  php: { ...php, path: 'php/router/rest' },
  /** Courses, exams, and the parcels of an outside supplier. */
  course: { ...php, path: 'php/router/service', named: true },
  /** The directory of students. */
  admin: { ...php, path: 'php/router/admin', named: true, signsAddress: true },
  /** Archives of pregnancies and children. */
  pellow: { ...php, path: 'pellow/router/rest', signsAddress: true },
  /** Contracts to sign. */
  signing: { ...php, path: 'signing/router/rest', signsAddress: true },
  /** The worker nearest to the user. */
  tutor: { ...php, path: 'work/router/rest', signsAddress: true },
  /** Work orders and their workers. */
  work: { ...work, path: 'work/router/rest', user: true, token: 'token' },
  /** Tests and reports of the constitution. */
  health: { ...work, path: 'php/router/rest', user: true, token: 'token' },
  /** Rooms and instruments for rent. */
  rental: { ...work, path: 'php/router/rest', codeless: true },
  project: { path: 'php/router/service', user: true, headers: ofSession, mask: true },
  /** Posts of the older community, and what an outside supplier has in stock. */
  community: {
    path: 'php/router/rest',
    key: 'legacy',
    user: true,
    token: 'thirdSession',
    asNumber: (digits) => digits.length < 15,
    headers: () => ({
      'content-type': 'application/x-www-form-urlencoded',
      'Tenant-Id': appConfig.tenantId,
      ...getUser().user_token_list,
    }),
  },
} satisfies Record<string, Road>

export type RoadName = keyof typeof roads

/** What one operation does otherwise than its road. */
export interface OperationTraits {
  /** POST when missing. */
  method?: 'GET' | 'POST'
  /**
   * Whether the signed-in user's id goes along, and under which name if not `user_id`. The record's own field of that
   * name comes first.
   */
  user?: boolean | string
  /**
   * The codes that succeed besides 0 and 200. Any other is a refusal: the user reads its message, and the call rejects
   * with the reply. `[-1]` is for the page that learns something from the refusal itself, such as what a further
   * test costs: it gets that reply like any other, unshown, and asks `hasCode(reply, 0)`. 'any' is for a refusal that
   * may have any code.
   */
  ok?: number[] | 'any'
  /** The loading mask's text, or whether there is one. */
  mask?: boolean | string
  /** Where the reply holds the answer, such as "list" or "data.info": it comes as `data` all the same. */
  answer?: string
  /** The answer is one record, though the reply calls it a list. */
  isRecord?: true
  /** A `null` in the answer's lists holds the place of its entry. */
  keepsNull?: true
}

/**
 * A call of one operation, by the road that leads to it:
 *
 *     export const getTeacher = operation<{ id: string }, { info?: Teacher } | null>(
 *       'course', 'education.teacher_findTeacherInfo', { user: true })
 *
 *     const reply = await attempt(getTeacher({ id }))
 *
 * It behaves like `request`. Whatever fails has been shown to the user: a refusal rejects with the reply, an ended
 * session leads to the login page, and a call without an answer rejects with a text, which `creating` relies on. The
 * road signs the call and adds the operation's name, the tenant and the time. What is missing or null isn't sent, and
 * the record that is asked with stays as it was.
 */
/* @__NO_SIDE_EFFECTS__ */
export function operation<Asked extends object | void = Params, Data = unknown>(
  road: RoadName,
  name: string,
  traits: OperationTraits = {},
) {
  return (...[asked]: Given<Asked>) => ask<Data>(roads[road], name, traits, { ...asked })
}

/**
 * The routers take questions as POST too. Their names tell them; numbers of orders and exams are made when asked for, and
 * what a payment is asked with may take it from the balance.
 */
const reads = (name: string) =>
  /[._](get|find)|(list|detail)$|\.(project|budget)Info$/i.test(name) && !/(Sn|PayParam)$/.test(name)

async function ask<Data>(
  road: Road,
  name: string,
  {
    method = 'POST',
    user = road.user,
    ok = [],
    mask = road.mask,
    answer,
    isRecord,
    keepsNull,
  }: OperationTraits,
  asked: Params,
): Promise<RouterReply<Data>> {
  const cause = currentCause()
  const address = `${appConfig.basePath}/${road.path}`
  const url = road.named ? `${address}?method=${name}` : address
  const data = fieldsOf(road, name, user, asked)
  log.debug('接口名称', name, method, data)

  const title = mask === true ? apiText('api.Loading') : mask
  const hideMask = title && !cause.withoutMask ? showLoading(title, changesThings(method)) : undefined
  let isTold = !cause.withoutMessage
  const fail = (value: string, shown: string) => {
    if (isTold) void showMessage(shown)
    return Promise.reject(value)
  }
  /** Without a code it comes from something between the client and the router, on most roads. */
  const succeeds = (body: Body, isRefusal: boolean) =>
    isCodeless(body) ? Boolean(road.codeless) && !isRefusal : ok === 'any' || hasCode(body, 0, 200, ...ok)
  let reply
  try {
    if (road.key) data.sign = await signatureOf(road, name, address, data)
    const { asNumber } = road
    const headers = road.headers()
    reply = await httpRequest({ url, method, reads: reads(name), data, headers, asNumber, keepsNull })
  } catch (failure) {
    isTold &&= !isUntold(failure)
    const { errMsg = String(failure) } = failure as Partial<HttpFailure>
    return fail(`接口请求出错：${errMsg}`, apiText('api.tryAgain'))
  } finally {
    hideMask?.()
  }

  // What the server answers a page that has been left isn't told over the next.
  isTold &&= stillInFront(cause)
  const { status } = reply
  const body = isObject(reply.data) ? (reply.data as Body) : undefined
  const ended = body && endedSession(body, cause)
  if (ended) return Promise.reject(sessionFailure(ended))
  const isRefusal = refuses(status, body)
  const isReadable = isRefusal || !road.byStatus || status === 200
  if (body && isReadable && succeeds(body, isRefusal))
    return answer ? { ...body, data: found(body, answer, isRecord) as Data } : (body as RouterReply<Data>)
  if (!isRefusal) {
    const known = statusFailure(status, url)
    return fail(known?.value ?? unreadable, known?.shown ?? apiText('api.requestError'))
  }
  if (isTold) showToast({ title: serverMessage(body) || apiText('api.tryAgain'), duration: 3000 })
  return Promise.reject(body)
}

const unreadable = apiRequestMessages['zh-CN']!['api.requestError']!

type Body = RouterReply & Record<string, unknown>

function found(body: Body, answer: string, isRecord = false): unknown {
  const value = answer
    .split('.')
    .reduce<unknown>((part, field) => (isObject(part) ? part[field] : undefined), body)
  return !isRecord && answer.endsWith('list') && isObject(value) ? listOf(value as never) : value
}

function fieldsOf(road: Road, name: string, user: boolean | string | undefined, asked: Params): Params {
  const signedIn = getUser()
  const ofUser = user === true ? 'user_id' : user
  const fields: Params = {
    ...asked,
    ...(!road.named && { method: name }),
    tenant_id: appConfig.tenantId,
    ...(ofUser && { [ofUser]: asked[ofUser] ?? signedIn.id }),
    ...(road.token && { user_token: signedIn[road.token] }),
    ...(road.key && { timestamp: timeFor(road) }),
  }
  return Object.fromEntries(
    Object.entries(fields).filter(([, value]) => value !== undefined && value !== null),
  )
}

const timeFor = ({ key }: Road) =>
  key === 'legacy' ? Math.floor(serverTime() / 1000) * 1000 : getRealTime(serverTime(), false)

async function signatureOf(
  { key, named, signsAddress }: Road,
  name: string,
  address: string,
  fields: Params,
) {
  // The digest's code comes with the first call that needs it.
  const { legacySignature, routerSignature } = await codeFor(() => import('../signatures')).catch(() =>
    Promise.reject(unsent),
  )
  if (key === 'legacy') return legacySignature(fields)
  const signedOnly = signsAddress && { baseRoute: address, ...(named && { method: `method=${name}` }) }
  return routerSignature({ ...fields, ...signedOnly }, settings[key!])
}

/** The older community names an ended session in its own way, and leads home. */
function endedSession(body: Record<string, unknown>, cause: Cause) {
  if (!hasCode({ code: body.status }, -10086)) return sessionRefused(body, cause)
  void codeFor(() => import('@/common/util/legacy')).then(({ leaveEndedSession }) =>
    leaveEndedSession(body.status),
  )
  return 'expired'
}
