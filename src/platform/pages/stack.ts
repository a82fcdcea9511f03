import { nextTick, shallowReactive, shallowRef, type Component } from 'vue'
import { hideLoading, hideReadToast } from '../dialogs'
import { isForeground, onForeground } from '../device'
import { codeOf, fetchCalmly, fetchCode, fillPage, loadCodeWith } from './code'
import { eventPair } from './events'
import {
  aborted,
  checkWanted,
  giveUpAbove,
  giveUpComing,
  hasCome,
  inTurn,
  openInTurn,
  showWait,
  type Coming,
} from './turns'
import type { OpenedPage, Page, PageHandle, PageHook, PageQuery, Route } from './types'
import { readUrl, type QueryValues, type Target } from './url'

export interface PageSetup {
  routes: Route[]
  /** Fetches a page's code. */
  load: (route: string) => Promise<Component>
  /** Packages whose code is fetched ahead when a page opens, by the page's path. */
  preload?: Record<string, { packages: string[] }>
  /** May name another page to open in the place of the one asked for, of which nothing is set up then. */
  instead?: (asked: Target) => string | undefined
}

let routes = new Map<string, Route>()
let preloads: PageSetup['preload'] = {}
let instead: PageSetup['instead']

export function installPages({ routes: table, load, ...setup }: PageSetup) {
  routes = new Map(table.map((route) => [route.path.slice(1), route]))
  preloads = setup.preload
  instead = setup.instead
  loadCodeWith(load)
  onForeground(
    () => front() && show(front()!),
    () => front() && hide(front()!),
  )
}

/** The open pages, the front page last. */
export const stack = shallowRef<Page[]>([])
/** Tab pages that were opened once and wait for their next turn. */
export const waiting = shallowRef<Page[]>([])

const front = () => stack.value.at(-1)
let nextId = 1

/** A hook's fault is its own: the others run, and the page goes on. */
export function runHooks(page: Page, name: PageHook, ...args: unknown[]): unknown[] {
  return [...page.hooks[name]].map((hook) => {
    try {
      return hook(...(args as never[]))
    } catch (error) {
      reportError(error)
    }
  })
}

function show(page: Page) {
  if (page.shown || !isForeground()) return
  page.shown = true
  runHooks(page, 'arrive')
  runHooks(page, 'show')
}

function hide(page: Page) {
  if (!page.shown) return
  page.shown = false
  runHooks(page, 'hide')
}

const openWatchers = new Set<(query: PageQuery) => void>()

/** Runs with the query of every page that is opened, before the page reads it; for a tab that is known already too. */
export const onPageOpened = (watcher: (query: PageQuery) => void) => void openWatchers.add(watcher)

const releaseWatchers = new Set<(page: Page) => void>()

/** Runs for every page that is closed for good. */
export const onPageReleased = (watcher: (page: Page) => void) => void releaseWatchers.add(watcher)

/** `next`: the route of the page that comes in its place. */
function release(page: Page, next?: string) {
  hide(page)
  runHooks(page, 'unload', next)
  releaseWatchers.forEach((watcher) => watcher(page))
}

function createPage(target: Target, route: Route): Page {
  const [near, far] = eventPair()
  let stood = () => {}
  const stands = new Promise<void>((resolve) => (stood = resolve))
  return {
    id: nextId++,
    ...target,
    meta: route.meta,
    window: shallowReactive({ ...route.window }),
    component: shallowRef(),
    failure: shallowRef(),
    hooks: {
      arrive: new Set(),
      show: new Set(),
      hide: new Set(),
      unload: new Set(),
      unanswered: new Set(),
      reachBottom: new Set(),
      pullDown: new Set(),
      scroll: new Set(),
    },
    shown: false,
    stands,
    stood,
    methods: () => ({}),
    frame: shallowRef(),
    scroller: shallowRef(),
    near,
    far,
  }
}

const handle = (page: Page): PageHandle => ({
  route: page.route,
  query: page.query,
  url: page.url,
  methods: page.methods(),
})

export const pageStack = (): PageHandle[] => stack.value.map(handle)

export const pageBeneath = (): PageHandle | undefined => pageStack().at(-2)

export const frontPage = front

let firstStands = () => {}
const first = new Promise<void>((resolve) => (firstStands = resolve))

/** Resolves when the first page of the run stands. */
export const firstPageStands = () => first

const notFound = (url: string) => Promise.reject(`page not found: ${url}`)

async function standUp(page: Page, next: Page[], keep = waiting.value): Promise<OpenedPage> {
  // What the former page waits for doesn't hold up this one.
  if (page !== front()) {
    hideLoading()
    hideReadToast()
  }
  stack.value = next
  waiting.value = keep.filter((other) => !next.includes(other))
  await page.stands
  await nextTick()
  show(page)
  firstStands()
  return { ...handle(page), events: page.near }
}

/** Opens a new page; `leave` hides or releases what the page comes after and gives the stack beneath it. */
async function open(asked: Target, coming: Coming, leave: (next: string) => Page[], keep?: () => Page[]) {
  openWatchers.forEach((watcher) => watcher(asked.query))
  const other = instead?.(asked)
  const target = other ? readUrl(other) : asked
  const page = createPage(target, routes.get(target.route)!)
  page.component.value = codeOf(target.route)
  const endWait = page.component.value ? undefined : showWait(front() && turnBack)
  let standing: Promise<OpenedPage>
  try {
    if (endWait) await Promise.race([fillPage(page), aborted(coming)])
    checkWanted(coming)
    hasCome(coming)
    standing = standUp(page, [...leave(target.route), page], keep?.())
  } finally {
    endWait?.()
  }
  const opened = await standing
  const packages = preloads?.[target.route]?.packages
  if (packages) fetchCalmly([...routes.keys()].filter((route) => packages.includes(route.split('/')[0]!)))
  return opened
}

/** The user goes back while a page is on its way: it doesn't come. False when none is. */
export function turnBack(): boolean {
  const way = giveUpComing()
  // The page that it was to replace has done its part.
  if (way === 'replace' && canGoBack()) void back()
  return Boolean(way)
}

const target = (url: string, query?: QueryValues) => readUrl(url, query, front()?.route)

export const isPage = (url: string) => routes.has(target(url).route)

/** Fetches the code of a page that will probably be opened. */
export function fetchAhead(url: string) {
  const { route } = target(url)
  if (routes.has(route)) fetchCode(route).catch(() => {})
}

/** Opens a page over what `leave` leaves of the stack. Tab pages are switched to. */
function openOver(
  way: 'push' | 'replace',
  leave: (next: string) => Page[],
  url: string,
  query?: QueryValues,
) {
  const goal = target(url, query)
  const route = routes.get(goal.route)
  if (!route) return notFound(url)
  if (route.meta.isTabBar) return switchTab(url, query)
  return openInTurn(way, goal.url, (coming) => open(goal, coming, leave))
}

/** Puts a page above the front page. */
export const push = (url: string, query?: QueryValues): Promise<OpenedPage> =>
  openOver(
    'push',
    () => {
      if (front()) hide(front()!)
      return stack.value
    },
    url,
    query,
  )

/** Puts a page in the front page's place. */
export const replace = (url: string, query?: QueryValues): Promise<OpenedPage> =>
  openOver(
    'replace',
    (next) => {
      if (front()) release(front()!, next)
      return stack.value.slice(0, -1)
    },
    url,
    query,
  )

/** Closes every page, the waiting tab pages too, and opens one. */
export function relaunch(url: string, query?: QueryValues): Promise<OpenedPage> {
  const goal = target(url, query)
  if (!routes.has(goal.route)) return notFound(url)
  return openInTurn('relaunch', goal.url, (coming) =>
    open(
      goal,
      coming,
      (next) => {
        for (const page of [...[...stack.value].reverse(), ...waiting.value]) release(page, next)
        return []
      },
      () => [],
    ),
  )
}

/** Shows a tab page and closes every page that is none. */
export function switchTab(url: string, query?: QueryValues): Promise<OpenedPage> {
  const goal = target(url, query)
  if (!routes.get(goal.route)?.meta.isTabBar) return notFound(url)
  return openInTurn('switchTab', goal.url, async (coming) => {
    const open_ = stack.value
    const known = [...open_, ...waiting.value].find((page) => page.route === goal.route)
    const tabs = () => [...open_.filter((page) => page.meta.isTabBar), ...waiting.value]
    const leave = () => {
      for (const page of [...open_].reverse()) {
        if (page === known && page === front()) continue
        if (page.meta.isTabBar) hide(page)
        else release(page)
      }
      return []
    }
    if (!known) return open(goal, coming, leave, tabs)
    hasCome(coming)
    if (Object.keys(goal.query).length) Object.assign(known, goal)
    openWatchers.forEach((watcher) => watcher(goal.query))
    leave()
    return standUp(known, [known], tabs())
  })
}

/**
 * Closes the front pages but for the lowest; one that stands alone leads home, as with the phone's key. Resolves when the
 * page beneath stands in front.
 */
export function back(count = 1): Promise<void> {
  const steps = count - giveUpAbove(count, stack.value.length)
  return inTurn(async () => {
    const dropped = Math.min(steps, stack.value.length - 1)
    if (dropped < 1) return void (steps > 0 && goHome())
    for (const page of stack.value.slice(-dropped).reverse()) release(page)
    const next = stack.value.slice(0, -dropped)
    await standUp(next.at(-1)!, next)
  })
}

export const canGoBack = () => stack.value.length > 1

/** From a lone page to the first tab. False on the pages that the back key leaves the application from. */
export function goHome(): boolean {
  const home = [...routes.values()].find(({ meta }) => meta.isTabBar)
  if (!home || front()?.meta.isQuit) return false
  void switchTab(home.path)
  return true
}
