import type { PageEntry } from './types'

export const mainPages: PageEntry[] = [
  { path: 'pages/init/index' },
  { path: 'pages/index/index', style: { enablePullDownRefresh: true } },
  { path: 'pages/microPage/microPage', style: { enablePullDownRefresh: true } },
  { path: 'pages/user/user-center/dragindex' },
  { path: 'pages/goods/goods-category/index', style: { enablePullDownRefresh: true } },
  { path: 'pages/shopping-cart/index' },
  { path: 'pages/upgrade/upgrade', style: { navigationBarTitleText: '升级', onReachBottomDistance: 50 } },
  { path: 'pages/upgrade/upgradeSkip' },
  { path: 'pages/forum/forum' },
]
