/*
 * Checks where `chooseShop` leads for each kind of shop, shop mode and choice, and what it leaves
 * in the store, in `globalData` and in storage. `push` and `switchTab` are mocked, so a page
 * counts as opened by the arguments they got. The last two tests pair `visitShop` with the
 * function it returns, to see which shop is current once a page closes.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { visitShop } from '@/app/currentShop'
import { globalData } from '@/app/globalData'
import { AppStore, setStoreValue } from '@/app/store'
import { push, switchTab } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import type { ShopRecord } from '@/utils/api'
import { chooseShop, type ShopChoice } from './chooseShop'

vi.mock('@/platform/pages', async (original) => ({
  ...(await original<object>()),
  push: vi.fn(() => Promise.resolve()),
  switchTab: vi.fn(() => Promise.resolve()),
}))

const shop = { id: '7', name: 'Seven', type: 2, distance: 3 }
/**
 * `handOverForTab` adds `handed`; its text isn't fixed here, so a string of any content will do.
 */
const introduction = [
  '/shopPackage/pages/shop/shopIntroduce/shopIntroduce',
  { shop_id: '7', handed: expect.any(String) as unknown },
]
const forCards = { typeidx: '1', hidetabs: 'false' }

// `shop_mode` isn't reset here, so each test has to set its own.
beforeEach(() => {
  vi.mocked(push).mockClear()
  vi.mocked(switchTab).mockClear()
  globalData.needRefreshIndex = false
  setStorage('shareShopData', { shopId: '1' })
  for (const key of ['shop_id', 'current_shop_id'] as const) setStoreValue(key, -1)
  setStoreValue('bindShop_data', { switchShopType: 0 })
})

// `kind` overrides fields of `shop`. `opens` is 'home' for the tab, 'page' for the shop's detail
// page, or else the exact arguments of `push`. The second row shows that a shop that presents
// itself wins over an appointment.
test.each<[string, number, Partial<ShopRecord>, ShopChoice, unknown]>([
  ['a partner', 2, { type: 4, shopCategoryCode: '2' }, {}, introduction],
  [
    'a shop that presents itself, for an appointment',
    1,
    { shopIndustry: '11' },
    { forAppointment: true },
    introduction,
  ],
  ['a micro shop of another kind', 1, { type: 4, shopIndustry: '11' }, {}, 'page'],
  [
    'an appointment',
    2,
    {},
    { forAppointment: true },
    ['/appointPackage/pages/storeDetail/storeDetail', { shop_id: '7' }],
  ],
  [
    'cards of the mall',
    1,
    {},
    { forCards },
    ['/assetPackage/pages/rechargeCardList/rechargeCardList', { shopId: '7', ...forCards }],
  ],
  ['cards of one shop', 2, {}, { forCards }, 'home'],
  ['the shop itself', 2, {}, {}, 'home'],
  ['a shop that a link names', 2, {}, { keepShared: true }, 'home'],
  ['a shop by its place', 3, {}, {}, 'page'],
  ['a shop of the mall', 1, {}, {}, 'page'],
  ['a shop of its code', 4, {}, {}, 'page'],
])('%s, chosen in shop mode %i', async (_, mode, kind, choice, opens) => {
  setStoreValue('shop_mode', mode)
  await chooseShop({ ...shop, ...kind }, choice)
  const switched = opens === 'home'
  expect(vi.mocked(push).mock.calls).toEqual(
    switched ? [] : [opens === 'page' ? ['/shopPackage/pages/shop/shop-detail/index', { id: '7' }] : opens],
  )
  expect(vi.mocked(switchTab).mock.calls).toEqual(switched ? [['/pages/index/index']] : [])
  expect(AppStore).toMatchObject({
    shop_id: switched ? '7' : -1,
    current_shop_id: switched ? '7' : -1,
    bindShop_data: switched ? { switchShopType: 0, switchStore: true } : { switchShopType: 0 },
  })
  expect(globalData.needRefreshIndex).toBe(switched)
  // The shared shop is forgotten only when home opens without `keepShared`.
  expect(Boolean(getStorage('shareShopData'))).toBe(!switched || Boolean(choice.keepShared))
})

// From '3' the visits go to '7', then '8'. Closing them in reverse gives '7', then '3' in mode 2
// but -1 in mode 1.
test.each([
  [1, -1],
  [2, '3'],
])('closing a shop page in shop mode %i gives way to the former shop', (mode, former) => {
  setStoreValue('shop_mode', mode)
  setStoreValue('current_shop_id', '3')
  const leave = visitShop('7')
  const leaveNext = visitShop('8')
  expect(AppStore.current_shop_id).toBe('8')
  leaveNext()
  expect(AppStore.current_shop_id).toBe('7')
  leave()
  expect(AppStore.current_shop_id).toBe(former)
})

test('a shop chosen above a shop page stays when that closes, even the page’s own', async () => {
  setStoreValue('shop_mode', 2)
  // The first round chooses the page's own shop, the second another one; in neither may `leave`
  // undo the choice.
  for (const id of ['7', '8']) {
    const leave = visitShop('7')
    await chooseShop({ ...shop, id })
    leave()
    expect(AppStore).toMatchObject({ shop_id: id, current_shop_id: id })
  }
})
