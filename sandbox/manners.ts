import type { Context, MiddlewareHandler } from 'hono'
import { getCookie } from 'hono/cookie'

const isList = Array.isArray
const isRecord = (value: unknown) => typeof value === 'object' && value !== null && !isList(value)

/** How servers write what they mean, if not well. Each gets every value of a reply, the inner ones first. */
const manners = {
  /** Lists as records whose keys are the places. */
  placed: (value: unknown) => (isList(value) ? { ...value } : value),
  /** A `null` before the entries of each list. */
  holes: (value: unknown) => (isList(value) ? [null, ...(value as unknown[])] : value),
  /** A record without fields for every list that holds none. */
  hollow: (value: unknown) => (isList(value) && !/\{\}|\[/.test(JSON.stringify(value).slice(1)) ? {} : value),
  /** A page of a list in the place of each list. */
  paged: (value: unknown) =>
    isList(value) ? { records: value, total: value.length, size: 10, current: 1, pages: 1 } : value,
  /** Ids and phones as numbers. */
  numbers: (value: unknown) =>
    typeof value === 'string' && /^[1-9]\d{0,14}$/.test(value) ? Number(value) : value,
  /** No empty text. */
  unset: (value: unknown) => (value === '' ? null : value),
  /** No record within another. */
  lacking: (value: unknown) =>
    isRecord(value)
      ? Object.fromEntries(
          Object.entries(value as object).map(([key, part]) => [key, isRecord(part) ? null : part]),
        )
      : value,
  /** No record at all. */
  gone: (value: unknown) => (isRecord(value) ? null : value),
}
export type Manner = keyof typeof manners

function rewritten(value: unknown, write: (value: unknown) => unknown): unknown {
  if (typeof value === 'string' && /^[[{]/.test(value))
    try {
      return JSON.stringify(rewritten(JSON.parse(value), write))
    } catch {
      return value
    }
  return write(rewrittenParts(value, write))
}

function rewrittenParts(value: unknown, write: (value: unknown) => unknown): unknown {
  if (isList(value)) return value.map((part) => rewritten(part, write))
  if (!isRecord(value)) return value
  return Object.fromEntries(
    Object.entries(value as object).map(([key, part]) => [key, rewritten(part, write)]),
  )
}

/** Has every value of the reply written anew, also those in JSON that a text holds. */
export async function rewriteReply(c: Context, write: (value: unknown) => unknown) {
  const { headers, status } = c.res
  if (!headers.get('content-type')?.includes('json')) return
  const reply = rewrittenParts(await c.res.json(), write)
  c.res = new Response(JSON.stringify(reply), { status, headers })
}

/** What doesn't come from a tenant's servers: the messaging library, the sites that pages show in frames. */
const isForeign = (path: string, referer = '') => path.startsWith('/sandbox/') || /\/index\d/.test(referer)

/** Answers in the manner that the cookie `sandbox` names: "<any name>.mall.holes". */
export const inManner: MiddlewareHandler = async (c, next) => {
  await next()
  const names = getCookie(c, 'sandbox')?.split('.') ?? []
  const manner = names.find((name): name is Manner => Object.hasOwn(manners, name))
  if (manner && !isForeign(c.req.path, c.req.header('referer'))) await rewriteReply(c, manners[manner])
}
