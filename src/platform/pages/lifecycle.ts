import {
  getCurrentInstance,
  hasInjectionContext,
  inject,
  onBeforeMount,
  onMounted,
  onUnmounted,
  type InjectionKey,
} from 'vue'
import { holdBackKey, type BackHandler } from '../backKey'
import type { EventChannel } from './events'
import { frontPage, runHooks } from './stack'
import type { Page, PageHook, PageQuery } from './types'

export const pageKey: InjectionKey<Page> = Symbol('page')

/** The page that the calling component is or belongs to, during its setup. Later ask for `frontPage()`. */
export function usePage(): Page {
  if (!hasInjectionContext()) throw new Error('usePage() outside of a setup')
  // What lies over all pages belongs to the front page.
  const page = inject(pageKey, undefined) ?? frontPage()
  if (!page) throw new Error('no page stands yet')
  return page
}

/** The query that the page was opened with: texts, decoded once. */
export const pageQuery = <T = PageQuery>(): Partial<T> => usePage().query as Partial<T>

/** The channel to the page that opened this one. */
export const openerEvents = (): EventChannel => usePage().far

function addHook(name: PageHook, hook: (...args: never[]) => unknown): Page {
  const page = usePage()
  page.hooks[name].add(hook)
  if (getCurrentInstance()) onUnmounted(() => page.hooks[name].delete(hook))
  return page
}

/** Runs once, before the first drawing. */
export function onLoad(hook: (query: PageQuery) => unknown) {
  const { query } = usePage()
  onBeforeMount(() => hook(query))
}

/**
 * Runs each time the page comes to the front, and when a change is answered that the user had asked for on a page that they
 * have left since: it reads, and what the user has entered or chosen stays. A part that arrives while its page is shown is
 * told at once.
 */
export const onShow = (hook: () => unknown) => whenShown('show', hook)

/**
 * Runs each time the page comes to the front, and then alone: for what closes, chooses, asks or leads on, and would be in
 * the way of a user who is busy on the page. It runs before `onShow`.
 */
export const onArrive = (hook: () => unknown) => whenShown('arrive', hook)

function whenShown(name: 'show' | 'arrive', hook: () => unknown) {
  const page = usePage()
  onMounted(() => {
    page.hooks[name].add(hook)
    if (page.shown) hook()
  })
  onUnmounted(() => page.hooks[name].delete(hook))
}

export const onHide = (hook: () => unknown) => void addHook('hide', hook)

/** Runs when the page is closed for good, with the route of the page that comes in its place, if one does. */
export function onUnload(hook: (next?: string) => unknown, page = usePage()) {
  // Kept beyond the drawing: the page is told before its parts are taken down.
  page.hooks.unload.add(hook)
}

/**
 * Runs when something that the user has sent from the page may be there though no answer came: what lists it reads anew,
 * so that they see for themselves.
 */
export const onUnanswered = (hook: () => unknown) => void addHook('unanswered', hook)

export const onReachBottom = (hook: () => unknown) => void addHook('reachBottom', hook)

/** Runs when the page is pulled down; the indicator leaves when the promise that it gives ends. */
export const onPullDownRefresh = (hook: () => unknown) => void addHook('pullDown', hook)

export const onPageScroll = (hook: (position: { scrollTop: number }) => unknown) =>
  void addHook('scroll', hook)

/** Lets the page take the back key before the stack does; giving false passes it on. */
export function onBackPress(hook: BackHandler) {
  whileShown(() => holdBackKey(hook))
}

/** For all that ticks, polls or plays: starts it when the page is shown and stops it when it no longer is. */
export function whileShown(start: () => void | (() => void)) {
  let stop: void | (() => void)
  const end = () => {
    stop?.()
    stop = undefined
  }
  onArrive(() => void (stop = start()))
  onHide(end)
  onUnmounted(end)
}

/** Window settings that a page changes while it is open. */
export const setPageWindow = (changes: Partial<Page['window']>, page = usePage()) =>
  void Object.assign(page.window, changes)

export function scrollPageTo(top: number, smooth = false, page = frontPage()) {
  page?.scroller.value?.scrollTo({ top, behavior: smooth ? 'smooth' : 'auto' })
}

/** Lets the user keep their place while the page's content is built anew: so long, in ms, it gets no shorter. */
export function holdPlace(page: Page, ms = 3000) {
  const content = page.scroller.value?.firstElementChild as HTMLElement | null | undefined
  if (!content) return
  content.style.minHeight = `${content.offsetHeight}px`
  setTimeout(() => (content.style.minHeight = ''), ms)
}

/** Whether the page's content reaches beyond its frame, so that it can be scrolled at all. */
export const pageOverflows = (page: Page) => {
  const scroller = page.scroller.value
  return !scroller || !page.shown || scroller.scrollHeight > scroller.clientHeight + 1
}

/** Whether the user has come to the bottom of the page, or sees it without scrolling. */
export function bottomInSight({ scroller: { value: scroller }, shown, window }: Page) {
  if (!scroller || !shown) return false
  const { scrollHeight, scrollTop, clientHeight } = scroller
  return scrollHeight - scrollTop - clientHeight <= (window.onReachBottomDistance ?? 50)
}

/** Starts the pull-down refresh without a pull. */
export const startPullDownRefresh = (page = frontPage()) =>
  page ? Promise.allSettled(runHooks(page, 'pullDown')).then(() => {}) : Promise.resolve()
