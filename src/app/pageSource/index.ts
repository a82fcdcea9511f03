import { activePackage } from './activePackage'
import { appointPackage } from './appointPackage'
import { assetPackage } from './assetPackage'
import { babyPackage } from './babyPackage'
import { commPackage } from './commPackage'
import { consultPackage } from './consultPackage'
import { contractPackage } from './contractPackage'
import { findPackage } from './findPackage'
import { firmPackage } from './firmPackage'
import { healthPackage } from './healthPackage'
import { mainPages } from './main'
import { microClass } from './microClass'
import { projectPackage } from './projectPackage'
import { restaurantPackage } from './restaurantPackage'
import { shopPackage } from './shopPackage'
import { skinPackage } from './skinPackage'
import { timPackage } from './timPackage'
import { videoPackage } from './videoPackage'
import { workOrderPackage } from './workOrderPackage'
import type { PageEntry, PageSource, RouteEntry, RuntimeConfig } from './types'

export type * from './types'

export const pageSource: PageSource = {
  pages: mainPages,
  subPackages: [
    shopPackage,
    consultPackage,
    healthPackage,
    appointPackage,
    assetPackage,
    findPackage,
    activePackage,
    skinPackage,
    timPackage,
    firmPackage,
    commPackage,
    videoPackage,
    microClass,
    babyPackage,
    contractPackage,
    projectPackage,
    workOrderPackage,
    restaurantPackage,
  ],
  tabBar: {
    custom: true,
    list: [
      { pagePath: 'pages/index/index' },
      { pagePath: 'pages/goods/goods-category/index' },
      { pagePath: 'pages/shopping-cart/index' },
      { pagePath: 'pages/user/user-center/dragindex' },
    ],
  },
  preloadRule: {
    'shopPackage/pages/goods/goods-detail/index': { network: 'all', packages: ['timPackage'] },
  },
  globalStyle: { navigationStyle: 'custom', navigationBarTextStyle: 'black' },
}

const entryPagePath = 'pages/init/index'
const tabPaths = pageSource.tabBar.list.map((tab) => tab.pagePath)

function toRoute(path: string, { style = {}, native, guests }: PageEntry): RouteEntry {
  const meta: RouteEntry['meta'] = {}
  if (tabPaths.includes(path)) meta.isTabBar = true
  if (meta.isTabBar || path === entryPagePath) meta.isQuit = true
  if (native) meta.isNative = true
  return { path: `/${path}`, meta, window: style, guests }
}

/** Every page of the application, package after package. */
export const routeList: RouteEntry[] = [
  ...pageSource.pages.map((page) => toRoute(page.path, page)),
  ...pageSource.subPackages.flatMap(({ root, pages }) =>
    pages.map((page) => toRoute(`${root}/${page.path}`, page)),
  ),
]

export const runtimeConfig: RuntimeConfig = {
  appname: 'Halvenne',
  pages: routeList.map((route) => route.path.slice(1)),
  entryPagePath,
  window: pageSource.globalStyle,
  tabBar: pageSource.tabBar,
  preloadRule: pageSource.preloadRule,
  networkTimeout: { request: 60_000, connectSocket: 60_000, uploadFile: 60_000, downloadFile: 60_000 },
  splashscreen: { alwaysShowBeforeRender: false, autoclose: true },
  darkmode: false,
  renderer: 'auto',
}
