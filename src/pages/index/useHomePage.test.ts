/*
 * Drives useHomePage through opening, coming back and pulling down, with the shop's rules and the
 * page request mocked. The mocks answer from `world` and log their calls in `seen`, so a test
 * changes the one and compares the other. `generation` tells how often the page was drawn.
 */
import { flushPromises } from '@/platform/pages/testing'
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { globalData } from '@/app/globalData'
import { setCurrentShop, setStoreValue } from '@/app/store'
import { useDecoratedPage } from '@/components/diy/decoratedPage'
import type { Settled } from './shopChoice'
import { useHomePage } from './useHomePage'

/** What the server and the shop's rules say; a missing page is a failed call. */
const world = vi.hoisted(() => ({ page: 'first' as string | undefined, settled: 'reload' as Settled }))
/**
 * Hoisted like `world`, because vi.mock factories are moved above the imports and use both.
 */
const seen = vi.hoisted(() => [] as string[])

vi.mock('./shopChoice', () => ({
  // The comma expression logs the call, then returns the outcome that is set at that moment.
  getModeRefresh: async () => (seen.push('all rules'), world.settled),
  renewMode: async () => (seen.push('again'), world.settled),
}))
vi.mock('@/app/launch', () => ({ catchUp: () => {} }))
vi.mock('@/app/launch/homePage', () => ({
  prefetchHomePage: () => {},
  askHomePage: async (_: string, shop: string) => {
    seen.push(`page of ${shop}`)
    if (!world.page) throw 'offline'
    const value = [{ controller: 'Text', text: world.page }]
    return { code: 0, data: { pageComponent: { global: {}, value } } }
  },
}))
vi.mock('@/utils/globalFun', () => ({ getDefaultImg: () => {} }))
vi.mock('@/components/use/afterAbsence', () => ({ afterAbsence: () => {} }))

// Store, globalData and `world` outlive a test, so each one starts again from mode 1 without a
// shop.
beforeEach(() => {
  Object.assign(world, { page: 'first', settled: 'reload' })
  globalData.needRefreshIndex = false
  setStoreValue('shop_mode', 1)
  setStoreValue('MicroShopInfo', {})
  setCurrentShop(-1, '', 'DIY_INDEX')
})

/** Home as it stands after its opening. */
async function openHome() {
  // Outside a component the composables need an effect scope to own their computed values and
  // watchers.
  const home = effectScope().run(() => {
    const host = useDecoratedPage()
    return { host, ...useHomePage(host, { onPlace: () => {}, onSettled: () => {} }) }
  })!
  // Not awaited, so that the first visit comes while the opening is still under way.
  void home.open(async () => {})
  await home.visit()
  await flushPromises()
  // Empties the log as well, which leaves only later calls for the tests to compare.
  const opening = seen.splice(0)
  return { home, opening }
}

test('home asks for its page once as it opens', async () => {
  const { home, opening } = await openHome()
  // The visit inside openHome adds no call of its own: neither 'again' nor a second page request.
  expect(opening).toEqual(['all rules', 'page of -1'])
  expect(home.generation.value).toBe(1)
})

const point = (id: string) => setStoreValue('MicroShopInfo', { id, name: id })

// `at` changes the world before home opens, `away` between the opening and the return; `drawn`
// counts only the drawings that the return causes. In mode 5 the page is asked for on each return
// that settles, but drawn anew only when its content or the point differs.
test.each<[string, { mode?: number; at?: () => void; away?: () => void; calls: string[]; drawn: number }]>([
  ['leaves it alone', { calls: [], drawn: 0 }],
  [
    'follows another page’s wish',
    {
      away: () => {
        globalData.needRefreshIndex = true
        setCurrentShop('7', 'Seven')
      },
      calls: ['again', 'page of 7'],
      drawn: 1,
    },
  ],
  [
    'brings a page that never came',
    {
      at: () => (world.page = undefined),
      away: () => (world.page = 'late'),
      calls: ['again', 'page of -1'],
      drawn: 1,
    },
  ],
  ['keeps the page of a pick-up point', { mode: 5, calls: ['again', 'page of -1'], drawn: 0 }],
  [
    'takes the pick-up point’s new page',
    { mode: 5, away: () => (world.page = 'second'), calls: ['again', 'page of -1'], drawn: 1 },
  ],
  [
    'takes the page of another pick-up point',
    { mode: 5, away: () => point('B'), calls: ['again', 'page of -1'], drawn: 1 },
  ],
  [
    'says that no pick-up point is near any more',
    { mode: 5, away: () => (world.settled = 'noPickupPoint'), calls: ['again'], drawn: 0 },
  ],
])('coming back %s', async (_, { mode = 1, at, away, calls, drawn }) => {
  setStoreValue('shop_mode', mode)
  point('A')
  at?.()
  const { home } = await openHome()
  // Taken as a difference, since a failed opening may leave another count than a good one.
  const stood = home.generation.value
  away?.()
  await home.visit()
  expect(seen.splice(0)).toEqual(calls)
  expect(home.generation.value - stood).toBe(drawn)
  expect(home.showNoSelfPickupStore.value).toBe(world.settled === 'noPickupPoint')
  expect(globalData.needRefreshIndex).toBe(false)
})

test('pulled down it is drawn anew, and another shop’s page is gone before the new one comes', async () => {
  const { home } = await openHome()
  await home.settle()
  // One drawing from the opening and one from settle, though the page is the same.
  expect(home.generation.value).toBe(2)

  setCurrentShop('7', 'Seven')
  world.page = undefined
  const reload = home.refresh()
  // Checked before the await: the old shop's content has to go at once, not when the reply comes.
  expect(home.host.diyData.value?.value).toBeUndefined()
  await reload
  expect(home.host.outcome.value).toBe('failed')
})
