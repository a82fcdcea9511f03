/*
 * These tests pin how the login guard moves between pages and the way back it leaves in `reUrl`.
 * Each one puts a page in front with `relaunch`, calls the guard, then reads the page stack or
 * `drawn`, the list of pages set up so far. Three bare routes stand in for the client's pages.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { flushPromises, mount } from '@/platform/pages/testing'

let pages: typeof import('@/platform/pages')
let guard: typeof import('./loginGuard')
let store: typeof import('@/app/store')
let drawn: string[]

const goods = '/shopPackage/pages/goods/goods-detail/index'
const login = '/shopPackage/pages/login/index'

beforeEach(async () => {
  // The page stack and the store live in modules, so they are loaded afresh for each test. The
  // imports must follow the reset, or state would leak from one test to the next.
  vi.resetModules()
  drawn = []
  pages = await import('@/platform/pages')
  guard = await import('./loginGuard')
  store = await import('@/app/store')
  pages.installPages({
    routes: ['/pages/index/index', goods, login].map((path) => ({ path, meta: {}, window: {} })),
    load: async (route) =>
      defineComponent({
        setup() {
          drawn.push(`/${route}`)
          return () => h('p', route)
        },
      }),
  })
  await mount()
})

test('the way back leads to the same page with the same query', async () => {
  await pages.relaunch(goods, { id: 123, name: 'a&b=c %26' })
  await guard.backLoginPage()
  const [page, ...others] = pages.pageStack()
  expect([`/${page!.route}`, others]).toEqual([login, []])
  // Following `reUrl` proves the round trip: the number 123 returns as the text '123', and "&",
  // "=" and "%26" inside the name survive.
  await pages.relaunch(page!.query.reUrl!)
  expect(pages.pageStack().at(-1)).toMatchObject({ query: { id: '123', name: 'a&b=c %26' } })
})

test('an address without a query can be added to after the sign-in', async () => {
  await pages.relaunch('/pages/index/index')
  await guard.backLoginPage()
  // The closing %3F is the "?" that the guard adds, so values can simply be appended.
  expect(pages.pageStack()[0]!.url).toBe(`${login}?reUrl=%2Fpages%2Findex%2Findex%3F`)
})

test('where redirects are not allowed, only a forced one leaves the page', async () => {
  await pages.relaunch(goods)
  store.setStoreValue('isLogin', false)
  await guard.backLoginPage()
  expect(`/${pages.pageStack()[0]!.route}`).toBe(goods)
  await guard.toLogin()
  expect(`/${pages.pageStack()[0]!.route}`).toBe(login)
})

test('the login page is not opened anew by its own refused calls', async () => {
  await pages.relaunch(login, { reUrl: goods })
  await guard.backLoginPage()
  // A second entry here would mean that the login page had been set up again, losing its fields.
  expect(drawn).toEqual([login])
  expect(pages.pageStack()[0]!.query).toEqual({ reUrl: goods })
})

test('a session that has expired before the first page stands leads to the login page', async () => {
  // Not awaited yet: the guard waits for a first page, which only the `relaunch` below brings.
  const redirected = guard.backLoginPage()
  await flushPromises()
  expect(drawn).toEqual([])
  await pages.relaunch(goods, { id: 1 })
  await redirected
  expect(drawn).toEqual([goods, login])
})
