/*
 * Checks the assembled page table against the package modules on disk and against itself.
 * `routeList` has paths with a leading slash, `runtimeConfig.pages` has them without, so each test
 * uses the form of the list it reads. The expected values are written out in full, so a deliberate
 * change to a flag or window setting has to be made here too.
 */
import { expect, test } from 'vitest'
import { pageSource, routeList, runtimeConfig } from '.'

/**
 * Gives undefined for an unknown path, which the window test below relies on to fail.
 */
const route = (path: string) => routeList.find((entry) => entry.path === path)

test('every package is in the table, and no path stands twice', () => {
  // Only the keys are read: without `eager` the values are import functions that nobody calls.
  const packages = import.meta.glob(['./*.ts', '!./{index,main,types}.ts', '!./*.test.ts'])
  const roots = pageSource.subPackages.map(({ root }) => root)
  // `./microClass.ts` becomes `microClass`, so a package left out of the table fails here, as does
  // a root that differs from its module's name.
  expect(roots.sort()).toEqual(Object.keys(packages).map((file) => file.slice('./'.length, -'.ts'.length)))
  // Keeps the later occurrences only: of a, b, a the last a remains, and the failure names the
  // path.
  expect(runtimeConfig.pages.filter((path, at, all) => all.indexOf(path) !== at)).toEqual([])
  expect(runtimeConfig.pages[0]).toBe(runtimeConfig.entryPagePath)
  // One optional root, then `pages` and at least one segment; a leading slash fails.
  for (const path of runtimeConfig.pages) expect(path).toMatch(/^(\w+\/)?pages(\/[\w-]+)+$/)
})

test('only the entry page, the tab pages and the native pages carry flags', () => {
  const flagged = routeList.filter((entry) => Object.keys(entry.meta).length > 0)
  // The whole set is compared, so a page that gains a flag fails as surely as one that loses it.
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
    // Keys of the preload rule have no leading slash.
    expect(runtimeConfig.pages).toContain(path)
    // Each package named must be a known root; roots that no rule names are fine.
    expect(roots).toEqual(expect.arrayContaining(rule.packages))
  }
})

// The empty object for the entry page shows that a route holds only the page's own settings, with
// no defaults merged in.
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
