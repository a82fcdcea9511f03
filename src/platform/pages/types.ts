import type { Component, ShallowRef } from 'vue'
import type { EventChannel } from './events'

export interface PageWindow {
  /** `custom`: the page draws its own bar. `default`: a bar with the title is drawn for it. */
  navigationStyle?: 'custom' | 'default'
  navigationBarTitleText?: string
  /** Colour of the bar's title and of the status bar's clock and icons. */
  navigationBarTextStyle?: 'black' | 'white'
  navigationBarBackgroundColor?: string
  enablePullDownRefresh?: boolean
  /** Distance from the bottom, in px, at which the page is told that it was reached. */
  onReachBottomDistance?: number
}

export interface Route {
  /** "/" and the page's path. */
  path: string
  meta: { isQuit?: true; isTabBar?: true }
  window: PageWindow
}

export type PageQuery = Record<string, string>

export type PageHook =
  'arrive' | 'show' | 'hide' | 'unload' | 'unanswered' | 'reachBottom' | 'pullDown' | 'scroll'

/** One page of the stack, from its opening to its release. */
export interface Page {
  id: number
  /** The page's path without a leading "/". */
  route: string
  /** The route with its encoded query, as it can be opened again. */
  url: string
  query: PageQuery
  meta: Route['meta']
  window: PageWindow
  component: ShallowRef<Component | undefined>
  /** What went wrong in the page's setup or drawing, or while its code was fetched. */
  failure: ShallowRef<'drawing' | 'loading' | undefined>
  hooks: Record<PageHook, Set<(...args: never[]) => unknown>>
  shown: boolean
  /** Resolves with the first drawing. */
  stands: Promise<void>
  stood: () => void
  /** What the page offers with `defineExpose`. */
  methods: () => Record<string, unknown>
  frame: ShallowRef<HTMLElement | undefined>
  scroller: ShallowRef<HTMLElement | undefined>
  /** Both ends of the channel to the page that opened this one. */
  near: EventChannel
  far: EventChannel
}

/** What pages see of each other. */
export interface PageHandle {
  route: string
  query: PageQuery
  url: string
  methods: Record<string, unknown>
}

export interface OpenedPage extends PageHandle {
  /** The channel to the page just opened. */
  events: EventChannel
}
