/*
 * Drives the page stack through its public entry, over a table of small made-up pages, and checks
 * the order of hooks, the stack left behind and the reasons for rejections. Pages write their
 * hooks into `log`; the loader notes requested routes in `fetched` and parks the answer for slow
 * routes in `comes` until a test releases it. Setup loads the modules anew before each test, then
 * installs the routes, then mounts. Within a test the steps build on one another, so their order
 * matters.
 */
import { flushPromises, mount } from './testing'
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h, type Component } from 'vue'

/**
 * A type only, erased when run: the module itself is first loaded in `beforeEach`, after the
 * registry was reset.
 */
type Pages = typeof import('.')

let pages: Pages
let log: string[]

const page = (name: string, extra: (pages: Pages) => object | void = () => {}): Component =>
  defineComponent({
    // `pages` is read when the component is set up, so the table below can be built once and still
    // register hooks with the modules of the current test.
    setup(_, { expose }) {
      pages.onLoad(() => log.push(`${name} load`))
      for (const [hook, on] of [
        ['show', pages.onShow],
        ['hide', pages.onHide],
        ['unload', pages.onUnload],
      ] as const)
        on(() => log.push(`${name} ${hook}`))
      // `extra` runs inside the setup because `pageQuery` and `openerEvents` go through `usePage`,
      // which throws elsewhere.
      expose((extra(pages) as Record<string, unknown>) ?? {})
      return () => h('p', name)
    },
  })

/** Pages whose code comes when the test lets it. */
let comes: Record<string, () => void>
let fetched: string[]

/**
 * The keys steer the behaviour: `/tab/` makes a tab page, an ending in `slow` holds the code back,
 * and the first segment is the package that `preload` names. The first tab listed is also where
 * `goHome` leads.
 */
const files: Record<string, () => Component> = {
  'pages/tab/one': () => page('one'),
  'pages/tab/two': () => page('two'),
  'pack/pages/a': () => page('a', (p) => ({ query: p.pageQuery(), events: p.openerEvents() })),
  'pack/pages/b': () => page('b'),
  'pages/tab/slow': () => page('slow'),
  'pack/pages/slow': () => page('slow'),
  'chat/pages/list': () => page('list'),
  'chat/pages/slow': () => page('chat'),
  'chat/pages/last': () => page('last'),
  'pack/pages/broken': () =>
    page('broken', () => {
      throw new Error('broken on purpose')
    }),
}

beforeEach(async () => {
  // The stack, the waiting tabs and the routes live in module variables; without the reset, pages
  // of one test would still stand in the next.
  vi.resetModules()
  log = []
  comes = {}
  fetched = []
  pages = await import('.')
  pages.installPages({
    routes: Object.keys(files).map((path) => ({
      path: `/${path}`,
      meta: path.includes('/tab/') ? { isTabBar: true as const } : {},
      window: {},
    })),
    load: (route) =>
      new Promise((resolve) => {
        // Noted when asked for, not when answered, so a parked route counts as fetched too.
        fetched.push(route)
        const come = () => resolve(files[route]!())
        if (route.endsWith('slow')) comes[route] = come
        else come()
      }),
    preload: { 'pack/pages/b': { packages: ['chat'] } },
  })
  await mount()
})

const routes = () => pages.pageStack().map(({ route }) => route.split('/').pop())

test('pages are hidden or released before the next one is shown', async () => {
  // Each step starts from the stack that the one before left. With `one` alone, `back(3)` can drop
  // min(3, 1 - 1) = 0 pages and goes home to `one`, which is in front already, so no hook runs.
  // The last step also waits for `turnsTaken`, since `back` doesn't wait for the way home.
  const steps: [string, () => Promise<unknown>, string[], string][] = [
    ['open a tab', () => pages.relaunch('/pages/tab/one'), ['one load', 'one show'], 'one'],
    ['push', () => pages.push('/pack/pages/a'), ['one hide', 'a load', 'a show'], 'one a'],
    ['replace', () => pages.replace('/pack/pages/b'), ['a hide', 'a unload', 'b load', 'b show'], 'one b'],
    ['back', () => pages.back(), ['b hide', 'b unload', 'one show'], 'one'],
    ['another tab', () => pages.switchTab('/pages/tab/two'), ['one hide', 'two load', 'two show'], 'two'],
    ['pushing a tab switches', () => pages.push('/pages/tab/one'), ['two hide', 'one show'], 'one'],
    ['back at the bottom', () => pages.back(3), [], 'one'],
    [
      'relaunch releases waiting tabs too',
      () => pages.relaunch('/pack/pages/b'),
      ['one hide', 'one unload', 'two unload', 'b load', 'b show'],
      'b',
    ],
    [
      'back from a page that stands alone leads home',
      () => pages.back().then(pages.turnsTaken),
      ['b hide', 'b unload', 'one load', 'one show'],
      'one',
    ],
  ]
  for (const [name, step, expected, stack] of steps) {
    log = []
    await step()
    expect([name, ...log]).toEqual([name, ...expected])
    expect(routes().join(' ')).toBe(stack)
  }
})

test('changes that come together take turns', async () => {
  await pages.relaunch('/pages/tab/one')
  await Promise.all([pages.push('/pack/pages/a'), pages.push('/pack/pages/b')])
  expect(routes()).toEqual(['one', 'a', 'b'])
  // From one, a, b: back gives one, a; the push gives one, a, b; the replace puts a in b's place.
  await Promise.allSettled([pages.back(), pages.push('/pack/pages/b'), pages.replace('/pack/pages/a')])
  expect(routes()).toEqual(['one', 'a', 'a'])
})

// All cases start from one, a. Going back from a pending push uses up the step on the page that
// hasn't come, so a stays; with a pending replace, a is closed as well.
test.each<[string, (p: Pages) => unknown, (p: Pages) => unknown, string]>([
  [
    'back keeps the page from which one was pushed',
    (p) => p.push('/pack/pages/slow'),
    (p) => p.back(),
    'one a',
  ],
  ['back closes the page that one replaces', (p) => p.replace('/pack/pages/slow'), (p) => p.back(), 'one'],
  ['the back key does, too', (p) => p.replace('/pack/pages/slow'), (p) => p.pressBack(), 'one'],
  [
    'the back key keeps the page from a tab',
    (p) => p.switchTab('/pages/tab/slow'),
    (p) => p.pressBack(),
    'one a',
  ],
  ['a tab is shown at once', (p) => p.push('/pack/pages/slow'), (p) => p.switchTab('/pages/tab/two'), 'two'],
  ['a relaunch is, too', (p) => p.switchTab('/pages/tab/slow'), (p) => p.relaunch('/pack/pages/b'), 'b'],
])('a page whose code never comes holds nobody up: %s', async (_, open, leave, stack) => {
  await pages.relaunch('/pages/tab/one')
  await pages.push('/pack/pages/a')
  // The rejection is turned into a value at once, so it is handled before `leave` causes it, and a
  // page that stood after all would show as `stands`.
  const opening = Promise.resolve(open(pages)).then(
    () => 'stands',
    (reason: unknown) => reason,
  )
  await flushPromises()
  await leave(pages)
  expect(await opening).toContain('given up')
  await flushPromises()
  expect(routes().join(' ')).toBe(stack)
})

test('a page says that its code is late, and still takes it', async () => {
  await pages.relaunch('/pages/tab/one')
  vi.useFakeTimers()
  const opening = pages.push('/pack/pages/slow')
  await vi.advanceTimersByTimeAsync(9000)
  expect(routes()).toEqual(['one'])
  // The wait ends between 9 and 11 seconds: the page then stands with a message in its frame, and
  // the late code fills that same frame without another push.
  await vi.advanceTimersByTimeAsync(2000)
  vi.useRealTimers()
  await opening
  const frame = document.querySelector('[data-route="pack/pages/slow"]')!
  expect(frame.textContent).toContain('没有加载成功')
  comes['pack/pages/slow']!()
  await flushPromises()
  expect(frame.textContent).toBe('slow')
})

test('a link tapped twice opens its page once', async () => {
  await pages.relaunch('/pages/tab/one')
  await Promise.all([pages.push('/pack/pages/a?id=1'), pages.push('/pack/pages/a?id=1')])
  expect(routes()).toEqual(['one', 'a'])
  // The first push has ended by now, so the same address counts as a new request.
  await pages.push('/pack/pages/a?id=1')
  expect(routes()).toEqual(['one', 'a', 'a'])

  // The back undoes the first push of b, so the second isn't taken for its double: one b is added
  // and both a pages stay.
  await Promise.allSettled([pages.push('/pack/pages/b'), pages.back(), pages.push('/pack/pages/b')])
  expect(routes()).toEqual(['one', 'a', 'a', 'b'])
  log = []
  await Promise.all([pages.relaunch('/pack/pages/b'), pages.relaunch('/pack/pages/b')])
  expect(log.filter((step) => step === 'b load')).toHaveLength(1)
})

test('so does a button in a bar, whatever it hands over; the other ways in the bar stay open', async () => {
  await pages.relaunch('/pages/tab/one')
  const bar = document.createElement('header')
  bar.innerHTML = '<button></button><button></button>'
  document.querySelector('[data-route="pages/tab/one"]')!.append(bar)
  const [add, other] = bar.querySelectorAll('button') as unknown as [HTMLButtonElement, HTMLButtonElement]
  let handed = 0
  // The two taps hand over 0 and 1, so their addresses differ and comparing these wouldn't reveal
  // the double.
  add.addEventListener('click', () => void pages.push('/pack/pages/slow', { handed: handed++ }))
  other.addEventListener('click', () => log.push('other'))
  log = []
  for (const button of [add, add, other]) button.click()
  // The loader must have been asked before its parked answer can be released.
  await flushPromises()
  comes['pack/pages/slow']!()
  await flushPromises()
  await flushPromises()
  expect([routes(), log]).toEqual([
    ['one', 'slow'],
    ['other', 'one hide', 'slow load', 'slow show'],
  ])
})

test('code that a page may lead to comes after it, file by file', async () => {
  await pages.relaunch('/pages/tab/one')
  vi.useFakeTimers()
  const ahead = () => fetched.filter((route) => route.startsWith('chat')).length
  const opening = pages.push('/pack/pages/b')
  await vi.advanceTimersByTimeAsync(2500)
  await opening
  expect(ahead()).toBe(0)
  // Of the three chat routes, `list` comes at once and `slow` is asked for but parked, which makes
  // 2; `last` follows only once `slow` has come.
  await vi.advanceTimersByTimeAsync(10_000)
  expect(ahead()).toBe(2)
  comes['chat/pages/slow']!()
  await vi.advanceTimersByTimeAsync(1000)
  expect(ahead()).toBe(3)
  vi.useRealTimers()
})

test('a route outside the table opens nothing', async () => {
  await pages.relaunch('/pages/tab/one')
  await expect(pages.push('/pack/pages/nowhere')).rejects.toContain('nowhere')
  // This route exists but is no tab page, which `switchTab` refuses just as it does an unknown
  // one.
  await expect(pages.switchTab('/pack/pages/a')).rejects.toContain('/a')
  expect(routes()).toEqual(['one'])
})

test('values arrive as texts, decoded once, and events reach the page just opened', async () => {
  // `%2526` must arrive as `%26`; decoding twice would make it `&`. The null value is left out,
  // and 3 becomes a text.
  const opened = await pages.push('/pack/pages/a?plain=1%262&twice=%2526', {
    given: 'x&y=ü',
    count: 3,
    gone: null,
  })
  const methods = opened.methods as { query: unknown; events: import('.').EventChannel }
  expect(methods.query).toEqual({ plain: '1&2', twice: '%26', given: 'x&y=ü', count: '3' })
  expect(pages.readUrl(opened.url).query).toEqual(methods.query)

  // Sent before anyone listens, yet the listener added afterwards gets it first: the channel keeps
  // early events.
  opened.events.emit('early', 1)
  const heard = vi.fn()
  methods.events.on('early', heard)
  opened.events.emit('early', 2)
  expect(heard.mock.calls).toEqual([[1], [2]])
})

test('a page that fails in its setup is replaced alone', async () => {
  const faults = vi.fn()
  vi.stubGlobal('reportError', faults)
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  await pages.relaunch('/pages/tab/one')
  await pages.push('/pack/pages/broken')
  await flushPromises()
  const frame = (route: string) => document.querySelector(`[data-route="${route}"]`)?.textContent
  expect(frame('pack/pages/broken')).toContain('重试')
  expect(frame('pages/tab/one')).toBe('one')
  await pages.back()
  expect(routes()).toEqual(['one'])
  expect(faults).toHaveBeenCalledOnce()
})
