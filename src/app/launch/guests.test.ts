/*
 * Each test starts as a guest on the real route list, with stub pages, and looks at one of two
 * results. `drawn` holds the addresses of pages whose setup ran, so it shows what the guest got.
 * `isLogin` in the store shows whether redirects to the login page are allowed.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { defineComponent, h } from 'vue'
import { mount } from '@/platform/pages/testing'

let pages: typeof import('@/platform/pages')
let session: typeof import('@/app/session')
let store: typeof import('@/app/store')
let drawn: string[]

const home = '/pages/index/index'
const goods = '/shopPackage/pages/goods/goods-detail/index'
const reviews = '/shopPackage/pages/appraises/list/index'
const shops = '/shopPackage/pages/shop/shop-list/index'
const feedback = '/shopPackage/pages/feedback/feedback'
const cards = '/assetPackage/pages/rechargeCardList/rechargeCardList'
const login = '/shopPackage/pages/login/index'

beforeEach(async () => {
  // Pages, user and store are imported anew after this, so that no test starts with another's
  // state.
  vi.resetModules()
  localStorage.clear()
  drawn = []
  pages = await import('@/platform/pages')
  session = await import('@/app/session')
  store = await import('@/app/store')
  const { followGuests, loginInstead } = await import('./guests')
  const { routeList } = await import('@/app/pageSource')
  pages.installPages({
    routes: routeList,
    load: async (route) =>
      defineComponent({
        setup() {
          drawn.push(`/${route}`)
          return () => h('p', route)
        },
      }),
    instead: loginInstead,
  })
  followGuests()
  await mount()
})

test('a guest signs in before a page that needs a user is set up, and is led back to it', async () => {
  await pages.relaunch(home)
  // Left unescaped inside the login page's address, this value would come back as `a`.
  await pages.push(feedback, { about: 'a&b' })
  expect(drawn).toEqual([home, login])
  const { query } = pages.pageStack().at(-1)!
  // Without an id, `loginInstead` would put the login page here again.
  session.setUser({ id: '1' })
  await pages.relaunch(query.reUrl!)
  expect(pages.pageStack()).toMatchObject([{ route: feedback.slice(1), query: { about: 'a&b' } }])
})

test.each([
  [cards, cards],
  [`${cards}?pagetype=1`, cards],
  [`${cards}?pagetype=2`, login],
])('the query may decide what a guest finds: %s', async (url, found) => {
  await pages.relaunch(url)
  expect(drawn).toEqual([found])
})

test.each([
  ['a page without a mark', [shops], true],
  ['one for guests', [reviews], false],
  ['another above it', [reviews, shops], true],
  ['another above one that is for guests with all that it leads to', [goods, shops], false],
  ['the home tab beneath', [home, shops], true],
])('refused calls of a page itself may lead to the login page: %s', async (_, routes, allowed) => {
  // `welcome` counts for the top page alone, `welcomeAbove` anywhere in the stack: shops over
  // reviews gives true, shops over goods false.
  for (const route of routes) await pages.push(route)
  expect(store.AppStore.isLogin).toBe(allowed)
  // Shops now stands alone, so a `welcomeAbove` beneath it no longer counts.
  await pages.relaunch(shops)
  expect(store.AppStore.isLogin).toBe(true)
})
