/*
 * Checks that work goes on belonging to the page and the tap that started it, however late its
 * answer comes. Before each test the stack is `list` under `form`, and `fetch` hangs until the
 * test calls `answer` or `lose`. Pages write to `log` when one of their hooks runs, so a test
 * taps, perhaps leaves the page, settles the request and then compares `log` or the routes.
 */
import { beforeAll, beforeEach, expect, test, vi } from 'vitest'
import { flushPromises, mount } from './pages/testing'
import { defineComponent, h } from 'vue'
import { withCause } from './cause'
import { httpRequest } from './http'
import {
  back,
  installPages,
  onShow,
  onUnanswered,
  push,
  pageStack,
  relaunch,
  replace,
  switchTab,
  whileShown,
} from './pages'

let log: string[] = []
/** Lets the request that waits have its answer. */
let answer: () => void
let lose: () => void

/** Lets the code of the page "late" come. */
let come = () => {}

const page = (name: string) =>
  defineComponent({
    setup() {
      onShow(() => log.push(`${name} reads`))
      onUnanswered(() => log.push(`${name} doubts`))
      whileShown(() => void log.push(`${name} ticks`))
      return () => h('button', name)
    },
  })

beforeAll(async () => {
  await mount()
})

beforeEach(async () => {
  const wait = (resolve: (reply: Response) => void, reject: (fault: Error) => void) => {
    // Each request overwrites `answer` and `lose`, so they settle only the latest one.
    answer = () => resolve(new Response('{}'))
    lose = () => reject(new TypeError('network error'))
  }
  vi.stubGlobal('fetch', () => new Promise(wait))
  const names = ['list', 'form', 'next', 'late']
  installPages({
    routes: names.map((name) => ({
      path: `/${name}`,
      meta: name === 'list' ? { isTabBar: true } : {},
      window: {},
    })),
    load: (route) =>
      route === 'late'
        ? new Promise((resolve) => (come = () => resolve(page(route))))
        : Promise.resolve(page(route)),
  })
  await relaunch('/list')
  await push('/form')
  // Opening the two pages has run their hooks already; the tests count from here.
  log = []
})

const routes = () => pageStack().map(({ route }) => route)
const tap = (work: () => unknown) => {
  // cause.ts listens on the window in the capture phase, so it has noted the tap before this
  // listener starts the work.
  addEventListener('click', () => void work(), { once: true })
  document.querySelector('button')!.click()
}
const request = (method: string, reads = false) => httpRequest({ url: '/x', method, reads })

test.each([
  { asked: 'a change', method: 'POST', reads: false, told: ['list reads'] },
  { asked: 'a question', method: 'POST', reads: true, told: [] },
  { asked: 'a question by its address', method: 'GET', reads: false, told: [] },
])('whoever goes back before $asked is answered finds $told', async ({ method, reads, told }) => {
  tap(() => request(method, reads))
  await back()
  expect(log).toEqual(['list ticks', 'list reads'])
  log = []
  answer()
  await flushPromises()
  await flushPromises()
  // `changed` runs only the `show` hooks, from a timer, so `list` reads again but doesn't tick
  // again.
  expect(log).toEqual(told)
})

test('who stays sees nothing read twice', async () => {
  tap(() => request('POST'))
  await flushPromises()
  answer()
  await flushPromises()
  expect(log).toEqual([])
})

test.each([
  { asked: 'a change', method: 'POST', byTap: true, told: ['form doubts'] },
  { asked: 'a question', method: 'GET', byTap: true, told: [] },
  { asked: 'a change that nobody asked for', method: 'POST', byTap: false, told: [] },
])('$asked without an answer tells the page $told', async ({ method, byTap, told }) => {
  const ask = () => request(method).catch(() => {})
  if (byTap) tap(ask)
  else void withCause({ tapped: false }, ask)
  lose()
  await flushPromises()
  await flushPromises()
  expect(log).toEqual(told)
})

test('a change whose answer got lost on a locked phone tells its page, too', async () => {
  tap(() => request('POST').catch(() => {}))
  const seen = vi.spyOn(document, 'visibilityState', 'get').mockReturnValue('hidden')
  document.dispatchEvent(new Event('visibilitychange'))
  lose()
  await flushPromises()
  await flushPromises()
  expect(log).toEqual(['form doubts'])
  seen.mockRestore()
  // With the mock gone this counts as coming back: cause.ts forgets the last tap before the next
  // test.
  document.dispatchEvent(new Event('visibilitychange'))
})

test.each([
  { way: 'push', open: push, left: ['list'], stayed: ['list', 'form', 'next'] },
  { way: 'replace', open: replace, left: ['list'], stayed: ['list', 'next'] },
  { way: 'switchTab', open: () => switchTab('/list'), left: ['list'], stayed: ['list'] },
])('what an answer leads to by $way belongs to the page that asked', async ({ open, left, stayed }) => {
  for (const leaves of [true, false]) {
    let end: unknown
    tap(async () => {
      await request('POST')
      end = await open('/next').then(
        () => 'opened',
        (failure: unknown) => failure,
      )
    })
    await flushPromises()
    if (leaves) await back()
    answer()
    await flushPromises()
    await flushPromises()
    expect(routes()).toEqual(leaves ? left : stayed)
    // With the page left, `push` and `replace` fail with `page left`, while `switchTab` still
    // opens `/list`; whoever stays gets `opened` each way.
    expect(end).toBe(leaves && open !== push && open !== replace ? 'opened' : leaves ? 'page left' : 'opened')
    // `beforeEach` runs once per case, so the second round needs its pages set up again.
    await relaunch('/list')
    await push('/form')
  }
})

test('what an answer leads to doesn’t cover what the user has tapped since', async () => {
  const ends: unknown[] = []
  tap(() => request('POST').then(() => push('/next').catch((failure: unknown) => ends.push(failure))))
  // Taps are dated in whole ms, so the pause makes the second one surely the later.
  await new Promise((later) => setTimeout(later, 5))
  tap(() => push('/late'))
  await flushPromises()
  // `/late` is still loading here, so `form` stands in front and only the later tap can hold
  // `/next` back.
  answer()
  await flushPromises()
  come()
  await flushPromises()
  await flushPromises()
  expect(routes()).toEqual(['list', 'form', 'late'])
  expect(ends).toEqual(['page left'])
})
