/* oxlint-disable no-console -- the one place that writes to it */

/**
 * Keys whose values may stand in the console. Whatever else a record holds, a name, a number, an answer of a form,
 * stays out, under whichever key and however deep.
 */
const harmless =
  /^(method|type|mode|status|current|size|page|limit|searchCount|ascs|descs|errMsg|accept-language|content-type|client-type)$|ids?$/i
const secret = /open|union|session|device|token|card|identity|valid|paid/i

const isShown = (key: string) => harmless.test(key) && !secret.test(key)

const hidden = '***'

/** Mobile, identity and most card numbers, e-mail addresses. Longer numbers are the servers' own ids. */
const personal = /\b((86)?1[3-9]\d{9}|\d{14,17}[\dx])\b|[^\s/?&="':,]+(@|%40)[^\s/?&="':,]+/gi

/** A text of the client's own, or an address: the values of its query follow the same rule as a record's. */
const ofText = (text: string) =>
  text
    .replace(/([?&][^=&#\s]+)=[^&#\s]*/g, (pair, key: string) =>
      isShown(key.slice(1)) ? pair : `${key}=${hidden}`,
    )
    .replace(personal, hidden)

function ofRecord(value: unknown, shown: boolean, around: unknown[] = []): unknown {
  if (value === null || value === undefined || value === '') return value
  if (typeof value !== 'object') return shown ? presentable(value) : hidden
  if (around.includes(value)) return hidden
  const within = [...around, value]
  if (Array.isArray(value)) return value.map((item) => ofRecord(item, shown, within))
  return Object.fromEntries(
    Object.entries(value).map(([key, item]) => [key, ofRecord(item, isShown(key), within)]),
  )
}

/** What the console gets to see of a value. */
export function presentable(value: unknown): unknown {
  if (typeof value === 'string') return ofText(value)
  return typeof value !== 'object' || value instanceof Error ? value : ofRecord(value, false)
}

/**
 * The client's words in the console, on users' phones too. Records show their form and little more. Replies of servers
 * don't belong here.
 */
export const log = {
  debug: (...values: unknown[]) => console.debug(...values.map(presentable)),
  warn: (...values: unknown[]) => console.warn(...values.map(presentable)),
}
