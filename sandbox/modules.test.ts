// @vitest-environment node
import { Hono } from 'hono'
import { expect, test, vi } from 'vitest'
import { register, type Module } from './modules.ts'
import { found } from './refusal.ts'
import { routerOk } from './reply.ts'

const echo: Module = {
  operations: {
    work: {
      // Hands `page` back untouched, so its type shows how it travelled: text from a query or
      // form, a number from JSON.
      echo: (c, { page }: { page?: number | string }) => routerOk(c, page),
      refuse: (c) => routerOk(c, found(null, '不存在')),
    },
  },
}

test('operations get what they are asked, however it was sent', async () => {
  const app = new Hono()
  register(app, { echo })
  const data = { method: 'echo', page: 2 }
  const form = new URLSearchParams({ method: 'echo', page: '2' })
  const road = '/work/router/rest'
  // Without a body this is a GET. A string body is sent as plain text, which `register` reads as
  // JSON; URLSearchParams bring a form content type and are parsed as a form.
  const ask = async (address: string, body?: string | URLSearchParams) =>
    (await app.request(address, body ? { method: 'POST', body } : undefined)).json()

  expect(await ask(`${road}?${form.toString()}`)).toMatchObject({ code: 0, data: '2' })
  expect(await ask(road, JSON.stringify(data))).toMatchObject({ code: 0, data: 2 })
  // The method comes from the query and the page from the body: both are merged before the
  // operation is looked up.
  expect(await ask(`${road}?method=echo`, JSON.stringify({ page: 3 }))).toMatchObject({ data: 3 })
  expect(await ask(road, form)).toMatchObject({ code: 0, data: '2' })
  expect(await ask(`${road}?method=refuse`)).toMatchObject({ code: -1, msg: '不存在' })

  const written = vi.spyOn(console, 'error').mockImplementation(() => {})
  // No module answers on this road, yet its address is registered, so the reply is a 501 that
  // names path and method.
  expect((await app.request('/php/router/rest?method=echo')).status).toBe(501)
  expect(written).toHaveBeenCalledWith(expect.stringContaining('/php/router/rest echo'))
})

test('what two modules answer, or one answers past the table, fails at start', () => {
  const list: Module = { default: (app) => app.get('/mallapi/list/:id', (c) => c.text('')) }
  // Parameter names don't tell addresses apart: `:id` and `:one` both shrink to `:`.
  const same: Module = { default: (app) => app.get('/mallapi/list/:one', (c) => c.text('')) }
  const some: Module = { default: (app) => app.get('/mallapi/list/:id', (_, next) => next()) }
  const past: Module = { default: (app) => app.post('/work/router/rest', (c) => c.text('')) }
  const start = (modules: Record<string, Module>) => () => register(new Hono(), modules)
  expect(start({ first: echo, second: echo })).toThrow(/work echo is answered in first and in second/)
  expect(start({ list, same })).toThrow(/GET .* list and in same/)
  // A handler that takes `next` still collides when the address already has an owner.
  expect(start({ list, some })).toThrow(/list and in some/)
  // The other way round, it claims nothing and leaves the address to the later module.
  expect(start({ some, list })).not.toThrow()
  expect(start({ past })).toThrow(/past/)
})
