import { changed, currentCause, keepCause, maybeChanged } from './cause'
import { hearTime } from './clock'
import { isForeground, isOnline, onForeground } from './device'
import { readJson, type JsonTraits } from './json'

type Fields = Record<string, unknown>

export interface HttpOptions extends JsonTraits {
  /** A token that the addressed service has issued itself. It isn't the session's, so it goes wherever it is sent. */
  bearer?: string
  url: string
  method?: string
  /** Changes nothing, though it isn't a GET: it may be asked again. */
  reads?: boolean
  /** Changes something, though it is a GET: it is never repeated. */
  changes?: boolean
  /** No cache may answer it: each time it is the server's own word. */
  fresh?: boolean
  /** The query string of a GET, the body of every other method. */
  data?: unknown
  headers?: Record<string, string>
  /** Leaves the reply's body as it came. */
  plainText?: boolean
}

export interface HttpReply<T = unknown> {
  status: number
  /** The body as JSON, or as text when it is none. */
  data: T
  headers: Headers
}

/** What a request without any HTTP reply fails with. */
export interface HttpFailure {
  errMsg: string
}

/** What a change fails with that never left, because the phone was offline. */
export const unsent: HttpFailure = { errMsg: 'request:fail offline' }

/** What a request fails with whose user has gone meanwhile: there is nobody to be told. */
const abandoned: HttpFailure = { errMsg: 'request:fail user left' }

/** What questions have failed with that pages ask by themselves as the phone is taken up. */
const unasked = new WeakSet<object>()

/** Whether a request has failed without anybody who waits for it: its user has gone, or what it asks for stands there. */
export const isUntold = (failure: unknown) =>
  failure === abandoned || (isRecord(failure) && unasked.has(failure))

const onTheirWay = new Set<(failure: HttpFailure) => void>()

/**
 * For when the user leaves: nobody gets the answers to what is on its way, or the next user would find them. What was to be
 * changed counts as unanswered: it may have been done.
 */
export function abandonRequests() {
  onTheirWay.forEach((abandon) => abandon(abandoned))
  onTheirWay.clear()
}

const whileUserStays = <T>(reply: Promise<T>) =>
  new Promise<T>((resolve, reject) => {
    onTheirWay.add(reject)
    void reply.then(resolve, reject).finally(() => onTheirWay.delete(reject))
  })

let timeout = 60_000

/** The time after which a request, an upload or a download fails, in ms. */
export const setHttpTimeout = (ms: number) => void (timeout = ms)

/** Gives the requests that `ask` makes at once another time. */
export function withHttpTimeout<T>(ms: number, ask: () => T): T {
  const usual = timeout
  timeout = ms
  try {
    return ask()
  } finally {
    timeout = usual
  }
}

let sessionServer = ''

/** The address of the servers that know the user's session. */
export const setSessionServer = (address: string) => void (sessionServer = address)

const originOf = (url: string) => new URL(url, document.baseURI).origin
const ofSession = /session|token|authorization/i

/** The session's headers and the cookies go to its own servers only, whatever address a caller was given. */
function guarded(url: string, headers: Record<string, string> = {}): RequestInit {
  if (originOf(url) === originOf(sessionServer)) return { credentials: 'include', headers }
  const others = Object.entries(headers).filter(([name]) => !ofSession.test(name))
  return { credentials: 'omit', headers: Object.fromEntries(others) }
}

/** The session's server tells its time with each answer. */
function followClock(url: string, { method = 'GET', cache }: RequestInit) {
  if (originOf(url) !== originOf(sessionServer)) return () => {}
  const hear = hearTime(isQuery({ method }) && cache !== 'no-store')
  return (answer?: Response) => hear(answer?.headers.get('date'))
}

const isForm = (headers: Record<string, string>) =>
  Object.entries(headers).some(
    ([name, value]) =>
      name.toLowerCase() === 'content-type' && value.includes('application/x-www-form-urlencoded'),
  )

const isRecord = (value: unknown): value is object => typeof value === 'object' && value !== null

/** A value as it travels in a query or a form, and is signed: plain lists joined by ",", records as JSON. */
export const fieldText = (value: unknown): string =>
  isRecord(value) && !(Array.isArray(value) && !value.some(isRecord)) ? JSON.stringify(value) : String(value)

/** key=value pairs joined by "&", encoded. Missing values stay out. */
export function queryText(fields: unknown): string {
  const pairs = Object.entries((fields ?? {}) as Fields).filter(([, value]) => value !== undefined)
  return new URLSearchParams(pairs.map(([key, value]) => [key, fieldText(value)])).toString()
}

const parsed = (text: string, traits: JsonTraits): unknown => {
  if (!text) return undefined
  try {
    return readJson(text, traits)
  } catch {
    return text
  }
}

type Sent = RequestInit & {
  headers?: Record<string, string>
  bearer?: string
  /** In place of the response's own way. */
  readBody?: (response: Response) => Promise<ArrayBuffer>
}

/** ms by which a time limit is overrun only if the phone has slept. */
const overrun = 5000
/** ms by which a timer is late only then: the answer may be waiting behind it, and gets a moment. */
const late = 1000

/** One call, whose time is limited. Its answer has come whole. */
export async function send(
  kind: string,
  url: string,
  { headers, bearer, readBody, ...init }: Sent,
  limit = timeout,
): Promise<Response> {
  const expired = new AbortController()
  let timer: ReturnType<typeof setTimeout> | undefined
  const wait = (ms: number) => {
    const end = Date.now() + ms
    timer = setTimeout(() => (Date.now() > end + late ? wait(overrun) : expired.abort()), ms)
  }
  wait(limit)
  try {
    const sent = guarded(url, headers)
    if (bearer) sent.headers = { ...sent.headers, Authorization: `Bearer ${bearer}` }
    const tellTime = followClock(url, init)
    const response = await fetch(url, { ...sent, ...init, signal: expired.signal }).catch(
      (error: unknown) => {
        tellTime()
        throw error
      },
    )
    tellTime(response)
    // The body belongs to the call: it has to arrive within the same time.
    const body = await (readBody ? readBody(response) : response.arrayBuffer())
    return new Response([204, 205, 304].includes(response.status) ? null : body, {
      status: response.status,
      headers: response.headers,
    })
  } catch (error) {
    const reason = expired.signal.aborted
      ? 'timeout'
      : error instanceof Error
        ? error.message
        : 'network error'
    // A plain record: callers show or return it, an Error would count as a fault of the client.
    throw { errMsg: `${kind}:fail ${reason}` } satisfies HttpFailure
  } finally {
    clearTimeout(timer)
  }
}

/** When the client last left the screen. */
let leftAt = 0
const waiting = new Set<() => void>()
onForeground(
  () => {
    waiting.forEach((goOn) => goOn())
    waiting.clear()
  },
  () => (leftAt = Date.now()),
)

/**
 * A question that only reads. Phones cut off what is on its way when they are locked, and its time runs out meanwhile:
 * that says nothing of the network, so it is asked again once the client is back on the screen.
 */
async function read(url: string, init: Sent): Promise<Response> {
  const limit = timeout
  for (;;) {
    const begun = Date.now()
    try {
      return await send('request', url, init, limit)
    } catch (failure) {
      const wasAway = !isForeground() || leftAt >= begun || Date.now() - begun > limit + overrun
      if (!wasAway) throw failure
      if (!isForeground()) await new Promise<void>((goOn) => waiting.add(goOn))
    }
  }
}

/** ms within which a phone without a network gives up. */
const atOnce = 1000

/** What changes something goes out once. */
async function change(url: string, init: Sent): Promise<Response> {
  const begun = Date.now()
  const wasOnline = isOnline()
  try {
    return await send('request', url, init)
  } catch (failure) {
    // Some phones say so though they have one: then it takes its time.
    throw wasOnline || isOnline() || Date.now() - begun > atOnce ? failure : unsent
  }
}

/** Settles with any HTTP reply, whatever its status; fails with an {@link HttpFailure} when there is none. */
export async function httpRequest<T = unknown>(options: HttpOptions): Promise<HttpReply<T>> {
  const cause = currentCause()
  if (readsOnly(options))
    try {
      return await keepCause(() => whileUserStays(request<T>(options)))
    } catch (failure) {
      if (cause.takenUp && isRecord(failure)) unasked.add(failure)
      throw failure
    }
  const ended = (isAnswered: boolean) => {
    // Also without an answer: what was asked for may have been done.
    changed(cause)
    if (!isAnswered) maybeChanged(cause)
  }
  try {
    const reply = await keepCause(() => whileUserStays(request<T>(options)))
    // A page in the place of a record is the doing of something in between.
    ended(reply.status < 500 && typeof reply.data !== 'string')
    return reply
  } catch (failure) {
    if (failure !== unsent && failure !== abandoned) ended(false)
    throw failure
  }
}

const isQuery = ({ method = 'GET' }: Pick<HttpOptions, 'method'>) => /^(get|head)$/i.test(method)
const readsOnly = (options: HttpOptions) => !options.changes && (options.reads || isQuery(options))

async function request<T>(options: HttpOptions): Promise<HttpReply<T>> {
  const method = (options.method ?? 'GET').toUpperCase()
  const headers = { ...options.headers }
  let url = options.url
  let body: string | undefined
  if (isQuery(options)) {
    const query = queryText(options.data)
    if (query) url += (url.includes('?') ? '&' : '?') + query
  } else if (options.data !== undefined && options.data !== null) {
    if (typeof options.data === 'string') body = options.data
    else if (isForm(headers)) body = queryText(options.data)
    else body = JSON.stringify(options.data)
    if (!Object.keys(headers).some((name) => name.toLowerCase() === 'content-type'))
      headers['Content-Type'] = 'application/json'
  }
  const cache = options.fresh ? 'no-store' : 'default'
  const init: Sent = { method, headers, body, cache, bearer: options.bearer }
  const response = await (readsOnly(options) ? read(url, init) : change(url, init))
  const text = await response.text()
  const data = (options.plainText ? text : parsed(text, options)) as T
  return { status: response.status, data, headers: response.headers }
}
