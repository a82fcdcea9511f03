import { beforeEach, expect, test, vi } from 'vitest'
import { setCurrentShop, type TenantShopConfig } from '@/app/store'
import { setStorage } from '@/platform/storage'
import type { ModeOptions } from './mode'

const server = {
  mode: 1 as number | undefined,
  config: {} as TenantShopConfig | undefined,
  near: [] as object[],
}
const phone = { ios: false }
const reply = (data: unknown) =>
  data === undefined ? Promise.reject('refused') : Promise.resolve({ code: 0, data })

vi.mock('@/platform/device', async (original) => ({
  ...(await original<typeof import('@/platform/device')>()),
  isIos: () => phone.ios,
}))
vi.mock('@/common/location', () => ({
  getUserLocationInterval: () => Promise.resolve({ latitude: 23, longitude: 113 }),
}))
vi.mock('@/utils/api', async (original) => ({
  attempt: (await original<typeof import('@/utils/api')>()).attempt,
  withoutMask: (await original<typeof import('@/utils/api')>()).withoutMask,
  getShopMode: () => reply(server.mode && { indexMode: server.mode }),
  getTenantConfig: () => reply(server.config),
  getNearShopList: () => reply({ records: server.near }),
}))

const locked = [
  { id: 'a', shopId: 'A', shopName: 'Shop A' },
  { id: 'b', shopId: 'B', shopName: 'Shop B' },
]
const standard = { switchShopType: 0, switchDefaultShop: false, switchDefaultShopRule: 0, availableShops: [] }
const fallback = { switchDefaultShop: true, defaultShopId: 'D', defaultShopName: 'Default' }

/** Decides as in a new run, with the shop that the last one left, and gives the new run's store. */
async function getMode(options?: ModeOptions) {
  vi.resetModules()
  const { getMode } = await import('./mode')
  const { AppStore } = await import('@/app/store')
  await getMode(options)
  return AppStore
}

beforeEach(() => {
  localStorage.clear()
  setStorage('user_location', { latitude: 1 })
  setCurrentShop('5', 'Kept')
  Object.assign(server, { mode: 2, config: standard, near: [{ id: 'N', name: 'Near' }] })
})

test.each<[string, number, TenantShopConfig, string, string]>([
  ['another mode', 1, { ...standard, ...fallback }, '-1', '-1'],
  ['nearest', 2, standard, 'N', '5'],
  ['nearest, else default', 2, { ...standard, ...fallback }, 'N', 'D'],
  ['nearest, then locked', 2, { ...standard, switchShopType: 1, availableShops: locked }, 'A', 'A'],
  ['locked to nobody', 2, { ...standard, switchShopType: 1 }, 'N', '5'],
  [
    'locked, other rule',
    2,
    { ...standard, switchShopType: 1, switchDefaultShopRule: 1, availableShops: locked },
    'A',
    'A',
  ],
  ['no rule at all', 2, { ...standard, switchShopType: 1, switchDefaultShopRule: 1 }, '5', '5'],
  [
    'locked before default',
    2,
    { ...standard, ...fallback, switchShopType: 1, availableShops: locked },
    'A',
    'A',
  ],
  ['default', 2, { ...standard, ...fallback, switchShopType: 1 }, 'D', 'D'],
  [
    'default, with a record for an empty list',
    2,
    { ...standard, ...fallback, switchShopType: 1, availableShops: {} as [] },
    'D',
    'D',
  ],
  ['an unknown type', 2, { ...standard, ...fallback, switchShopType: 7 }, '5', '5'],
])('at launch, %s', async (_, mode, config, onIos, onAndroid) => {
  for (const [ios, expected] of [
    [true, onIos],
    [false, onAndroid],
  ] as const) {
    phone.ios = ios
    setCurrentShop('5', 'Kept')
    Object.assign(server, { mode, config })
    const store = await getMode()
    expect([ios, String(store.shop_id), String(store.current_shop_id)]).toEqual([ios, expected, expected])
    expect(store.bindShop_data.availableShops).toBeInstanceOf(Array)
    expect(store.page_type).toBe(expected === '-1' ? 'DIY_INDEX' : 'DIY_SHOP_INDEX')
  }
})

test('a locked user keeps the chosen shop, by whichever id the list names it', async () => {
  phone.ios = false
  server.config = { ...standard, switchShopType: 1, switchDefaultShopRule: 1, availableShops: locked }
  for (const chosen of ['b', 'B']) {
    setCurrentShop(chosen, '')
    expect((await getMode()).current_shop_id).toBe('B')
  }
})

test.each<[string, ModeOptions, TenantShopConfig, string]>([
  ['same mode keeps the shop', { modeTemp: 2 }, { ...standard, ...fallback, switchShopType: 1 }, '5'],
  ['another mode decides anew', { modeTemp: 1 }, { ...standard, ...fallback, switchShopType: 1 }, 'D'],
  ['nearest-shop tenants keep it in any mode', { modeTemp: 1 }, { ...standard, ...fallback }, '5'],
  [
    'a locked user is moved',
    { modeTemp: 2 },
    { ...standard, switchShopType: 1, availableShops: locked },
    'A',
  ],
  [
    'a shop chosen by hand stays',
    { switchStore: true },
    { ...standard, switchShopType: 1, availableShops: locked },
    '5',
  ],
])('after a sign-in, %s', async (_, options, config, expected) => {
  phone.ios = false
  server.config = config
  expect((await getMode(options)).current_shop_id).toBe(expected)
})

test('without a mode or with rules that lack their list, the shop stays', async () => {
  server.mode = undefined
  server.config = { ...standard, ...fallback, switchShopType: 1 }
  const shopAndRules = async () => {
    const { current_shop_id, bindShop_data } = await getMode()
    return [current_shop_id, bindShop_data.defaultShopId]
  }
  expect(await shopAndRules()).toEqual(['5', 'D'])

  server.mode = 2
  server.config = { switchShopType: 1, switchDefaultShop: true, defaultShopId: 'E' }
  expect(await shopAndRules()).toEqual(['5', 'E'])

  // The platform's home needs no list.
  server.mode = 1
  expect(await shopAndRules()).toEqual([-1, 'E'])
})

test('the first position of an iPhone tells home to look again', async () => {
  phone.ios = true
  localStorage.removeItem('user_location')
  expect((await getMode()).stateApp).toBe(true)
})
