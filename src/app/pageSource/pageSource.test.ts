import { expect, test } from 'vitest'
import { pageSource, routeList, runtimeConfig } from '.'

const route = (path: string) => routeList.find((entry) => entry.path === path)

test('every package has its pages, and no path stands twice', () => {
  const counts = pageSource.subPackages.map(({ root, pages }) => [root, pages.length])
  expect([['main', pageSource.pages.length], ...counts]).toEqual([
    ['main', 9],
    ['shopPackage', 112],
    ['consultPackage', 7],
    ['healthPackage', 5],
    ['appointPackage', 33],
    ['assetPackage', 52],
    ['findPackage', 19],
    ['activePackage', 20],
    ['skinPackage', 38],
    ['timPackage', 22],
    ['firmPackage', 30],
    ['commPackage', 7],
    ['videoPackage', 6],
    ['microClass', 31],
    ['babyPackage', 11],
    ['contractPackage', 2],
    ['projectPackage', 35],
    ['workOrderPackage', 22],
    ['restaurantPackage', 7],
  ])
  expect(new Set(runtimeConfig.pages).size).toBe(468)
  expect(runtimeConfig.pages[0]).toBe(runtimeConfig.entryPagePath)
  for (const path of runtimeConfig.pages) expect(path).toMatch(/^(\w+\/)?pages(\/[\w-]+)+$/)
})

test('only the entry page, the tab pages and the native pages carry flags', () => {
  const flagged = routeList.filter((entry) => Object.keys(entry.meta).length > 0)
  expect(Object.fromEntries(flagged.map((entry) => [entry.path, entry.meta]))).toEqual({
    '/pages/init/index': { isQuit: true },
    '/pages/index/index': { isQuit: true, isTabBar: true },
    '/pages/goods/goods-category/index': { isQuit: true, isTabBar: true },
    '/pages/shopping-cart/index': { isQuit: true, isTabBar: true },
    '/pages/user/user-center/dragindex': { isQuit: true, isTabBar: true },
    '/shopPackage/pages/public/webview/webview': { isNative: true },
    '/skinPackage/pages/varenza/camera/cameraApp': { isNative: true },
    '/skinPackage/pages/aiDetection/dataGatherApp': { isNative: true },
    '/videoPackage/pages/community/post/videoPost': { isNative: true },
  })
})

test('what is loaded ahead exists', () => {
  const roots = pageSource.subPackages.map((subPackage) => subPackage.root)
  for (const [path, rule] of Object.entries(runtimeConfig.preloadRule)) {
    expect(runtimeConfig.pages).toContain(path)
    expect(roots).toEqual(expect.arrayContaining(rule.packages))
  }
})

test.each([
  ['/pages/init/index', {}],
  ['/pages/index/index', { enablePullDownRefresh: true }],
  ['/pages/upgrade/upgrade', { navigationBarTitleText: '升级', onReachBottomDistance: 50 }],
  ['/shopPackage/pages/plus-vip-join/plus-vip-join', { onReachBottomDistance: 150 }],
  [
    '/healthPackage/pages/addProfile/step',
    { navigationBarTitleText: '步骤', navigationBarTextStyle: 'white' },
  ],
  [
    '/appointPackage/pages/Sparring/sparringSearch/sparringSearch',
    {
      navigationStyle: 'default',
      navigationBarTitleText: '查找陪练官',
      navigationBarBackgroundColor: '#F6CD6B',
    },
  ],
  [
    '/skinPackage/pages/varenza/history/history',
    { navigationStyle: 'default', navigationBarTitleText: '肤质档案' },
  ],
])('%s opens with its window settings', (path, settings) => {
  expect(route(path)?.window).toEqual(settings)
})
