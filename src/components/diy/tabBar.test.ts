/*
 * Checks, as tables of cases, how the bottom bar matches its targets with open pages: which item
 * is highlighted, how far a tap goes back, and which pages show the bar. Targets are written as
 * links, open pages as a route with its query.
 */
import { expect, it } from 'vitest'
import { hasTabBar, leadsTo, stepsBack } from './tabBar'

const home = '/pages/index/index'
const cart = '/pages/shopping-cart/index'
const micro = (id: number) => `/pages/microPage/microPage?id=${id}&name=DIY_MICRO_PAGE&tab=1`

const page = (url: string) => {
  // Open pages carry their route without the leading slash that targets have.
  const [path = '', query = ''] = url.split('?')
  return { route: path.slice(1), query: Object.fromEntries(new URLSearchParams(query)) }
}

it.each([
  ['the page itself', home, home, true],
  ['its route with a query', `${home}?from=bar`, home, true],
  ['another page', cart, home, false],
  ['a page whose route ends alike', '/videoPackage/pages/index/index', home, false],
  ['an item without a target', '', home, false],
  ['the same micro page', micro(12), micro(12), true],
  ['a micro page whose id begins alike', micro(123), micro(12), false],
  ['a micro page without an id', '/pages/microPage/microPage', micro(12), true],
])('highlights %s', (_, target, open, current) => {
  const { route, query } = page(open)
  expect(leadsTo(target, { route, id: query.id })).toBe(current)
})

it.each([
  ['the current page stays', home, [home], 0],
  ['the current micro page stays', micro(12), [home, micro(12)], 0],
  ['another micro page opens', micro(45), [home, micro(12)], -1],
  ['a page beneath is reached by going back', home, [home, micro(12), cart], 2],
  ['a micro page beneath is told from its siblings', micro(45), [micro(45), micro(12), cart], 2],
  ['a page that is not open opens', cart, [home], -1],
])('on a tap %s', (_, target, stack, steps) => {
  // Stacks are listed from the bottom up, while steps count from the front: with micro pages 45
  // and 12 under the cart, 45 is 2 steps back.
  expect(stepsBack(target, stack.map(page))).toBe(steps)
})

it.each([
  ['a target', 'pages/index/index', true],
  ['a target with a query', 'pages/forum/forum', false],
  ['any other page', 'pages/shopping-cart/index', false],
  ['a micro page', 'pages/microPage/microPage', true],
])('shows the bar on %s: %s', (_, route, shown) => {
  // Routes are compared with whole targets, so the forum target with `?tab=1` doesn't match its
  // bare route.
  expect(hasTabBar(route, [home, '/pages/forum/forum?tab=1', ''])).toBe(shown)
})
