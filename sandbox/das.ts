import type { Context } from 'hono'

/** The distribution service's envelope. */
export const das = (c: Context, data: unknown) => c.json({ message: '', data })

/** "me" is the user of the header. */
export const whoIn = (c: Context) => {
  const asked = c.req.param('user') ?? 'me'
  return asked === 'me' ? (c.req.header('uid') ?? '') : asked
}

/** Its lists have pages of its own size, and say when they end. */
const pageSize = 8
export function dasPage<T>(c: Context, list: T[]) {
  const to = Number(c.req.query('page') ?? 1) * pageSize
  return das(c, { records: list.slice(to - pageSize, to), end: to >= list.length })
}
