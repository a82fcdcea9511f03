import type { Context } from 'hono'

/** The gateway's envelope. */
export const ok = (c: Context, data: unknown = null) => c.json({ code: 0, data, msg: 'success' })

export const refuse = (c: Context, msg: string, code = 1) => c.json({ code, data: null, msg })

/** A page of a list, as the query's `current` and `size` ask for it. */
export function paged<T>(c: Context, list: T[]) {
  const current = Number(c.req.query('current') ?? 1)
  const size = Number(c.req.query('size') ?? 10)
  const pages = Math.ceil(list.length / size)
  return ok(c, {
    records: list.slice((current - 1) * size, current * size),
    total: list.length,
    size,
    current,
    pages,
  })
}

/** The router back ends' envelope. */
export const routerOk = (c: Context, data: unknown = null) => c.json({ code: 0, data, msg: '操作成功' })

/** A page of a router's list, as the operation's `page` and `limit` ask for it. */
export const routerPage = <T>(
  list: T[],
  { page = 1, limit = 10 }: { page?: number | string; limit?: number | string },
) => list.slice((Number(page) - 1) * Number(limit), Number(page) * Number(limit))
