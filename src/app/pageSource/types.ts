import type { PageQuery, PageWindow } from '../../platform/pages/types'

/** Window settings of a page; a field left out takes the default window's value. */
type PageStyle = PageWindow

/**
 * What a guest finds. `signIn`: the login page in the page's place, which leads back to it. `welcome`: the page, and
 * nothing that it loads by itself leads to the login page; with `welcomeAbove` nothing that the pages above it load
 * either.
 */
type GuestMark = 'signIn' | 'welcome' | 'welcomeAbove'

export interface PageEntry {
  /** Relative to the root of its package. */
  path: string
  style?: PageStyle
  /** A function where the query decides. Without a mark a guest sees the page until a call of it is refused. */
  guests?: GuestMark | ((query: PageQuery) => GuestMark)
  /** Drawn by the phone itself instead of the web view. */
  native?: true
}

export interface SubPackage {
  root: string
  pages: PageEntry[]
}

interface TabBar {
  /** The application draws the bar itself. */
  custom: boolean
  /** A tab's index is its place in this list. */
  list: { pagePath: string }[]
}

/** By page: the packages to load ahead when it opens. */
type PreloadRule = Record<string, { network: 'all'; packages: string[] }>

export interface PageSource {
  pages: PageEntry[]
  subPackages: SubPackage[]
  tabBar: TabBar
  preloadRule: PreloadRule
  globalStyle: PageStyle
}

export interface RouteEntry {
  /** With a leading slash, as pages are opened. */
  path: string
  meta: {
    /** Stands at the bottom of the stack: the back key leaves the application. */
    isQuit?: true
    isTabBar?: true
    isNative?: true
  }
  window: PageStyle
  guests?: PageEntry['guests']
}

export interface RuntimeConfig {
  appname: string
  /** Without a leading slash, the entry page first. */
  pages: string[]
  entryPagePath: string
  window: PageStyle
  tabBar: TabBar
  preloadRule: PreloadRule
  /** In milliseconds. */
  networkTimeout: { request: number; connectSocket: number; uploadFile: number; downloadFile: number }
  splashscreen: { alwaysShowBeforeRender: boolean; autoclose: boolean }
  darkmode: boolean
  renderer: 'auto'
}
