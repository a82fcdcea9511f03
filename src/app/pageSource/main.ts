/*
 * Lists the pages that belong to no package, so their paths carry no root in front.
 */
import type { PageEntry } from './types'

/**
 * `pages/init/index` stands first because the first of `runtimeConfig.pages` must be the entry
 * page, as the test of the table checks.
 */
export const mainPages: PageEntry[] = [
  { path: 'pages/init/index' },
  { path: 'pages/index/index', guests: 'welcome', style: { enablePullDownRefresh: true } },
  { path: 'pages/microPage/microPage', style: { enablePullDownRefresh: true } },
  { path: 'pages/user/user-center/dragindex', guests: 'welcome' },
  { path: 'pages/goods/goods-category/index', style: { enablePullDownRefresh: true } },
  { path: 'pages/shopping-cart/index', guests: 'welcome' },
  {
    path: 'pages/upgrade/upgrade',
    guests: 'signIn',
    style: { navigationBarTitleText: '升级', onReachBottomDistance: 50 },
  },
  { path: 'pages/upgrade/upgradeSkip', guests: 'welcome' },
  { path: 'pages/forum/forum' },
]
