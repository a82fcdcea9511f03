import { beforeEach, expect, test, vi } from 'vitest'
import { AppStore, setCurrentShop, setStoreValue, type TenantShopConfig } from '@/app/store'
import { setStorage } from '@/platform/storage'
import { getModeRefresh, isBindShop, scannedCode, type Settled } from './shopChoice'

/** What the servers and the phone answer; a missing answer is a failed call. */
const server = vi.hoisted(() => ({
  mode: 2,
  ios: false,
  placeFails: false,
  near: [] as object[],
  byKey: [] as object[] | undefined,
  bound: undefined as object | undefined,
  points: [] as object[] | undefined,
}))
const seen = vi.hoisted(() => ({ opened: [] as string[], said: [] as string[] }))
const reply = (data: unknown) =>
  data === undefined ? Promise.reject('refused') : Promise.resolve({ code: 0, data })

vi.mock('@/platform/device', async (original) => ({
  ...(await original<typeof import('@/platform/device')>()),
  isIos: () => server.ios,
}))
vi.mock('@/platform/pages', () => ({ relaunch: async (url: string) => void seen.opened.push(url) }))
vi.mock('@/platform/dialogs', () => ({
  showModal: async ({ content }: { content: string }) => {
    seen.said.push(content)
    return { confirm: true }
  },
}))
vi.mock('@/common/location', () => {
  const place = () =>
    server.placeFails ? Promise.reject('打开GPS') : Promise.resolve({ latitude: 23, longitude: 113 })
  return {
    GetLocation: place,
    getUserLocationInterval: place,
    reverseGeocoder: async () => ({ status: 0, result: { address: '东山口', ad_info: { city: '广州市' } } }),
  }
})
vi.mock('@/utils/api', async (original) => ({
  attempt: (await original<typeof import('@/utils/api')>()).attempt,
  withoutMask: (await original<typeof import('@/utils/api')>()).withoutMask,
  getShopMode: () => reply({ indexMode: server.mode }),
  getTenantConfig: () => reply(AppStore.bindShop_data),
  getNearShopList: () => reply({ records: server.near }),
  getShopInfoByKey: () => reply(server.byKey),
  bindUserToShop: () => reply(server.bound),
  getMicroShop: () => reply(server.points),
}))

const near: TenantShopConfig = { switchShopType: 0, availableShops: [] }
const locked: TenantShopConfig = { switchShopType: 1, lockShopRule: 0, availableShops: [] }
const fallback = { switchDefaultShop: true, defaultShopId: 'D', defaultShopName: 'Default' }
const offered = { availableShops: [{ id: 'a', shopId: 'A', shopName: 'Shop A' }] }
const own = { id: 'u', belongShopId: 'OWN', belongShopName: 'Own' }
const user = { id: 'u' }

beforeEach(() => {
  localStorage.clear()
  seen.opened.length = seen.said.length = 0
  Object.assign(server, {
    mode: 2,
    ios: false,
    placeFails: false,
    near: [{ id: 'N', name: 'Near' }],
    byKey: [{ id: 'K', name: 'Keyed' }],
    bound: { shopId: 'B', name: 'Bound' },
    points: [{ id: 'P', name: 'Point' }],
  })
  setCurrentShop(-1, '', 'DIY_INDEX')
  setStoreValue('shop_mode', 2)
  setStoreValue('bindShopCode', '')
  setStoreValue('MicroShopInfo', {})
})

interface Case {
  who?: object
  rules: TenantShopConfig
  code?: string
  chosen?: string
  answers?: Partial<typeof server>
  shop: string
  end?: Settled
  keepsCode?: boolean
}

test.each<[string, Case]>([
  ['the code binds', { who: own, rules: { ...locked, ...offered }, code: 'k', shop: 'B' }],
  [
    'a refused code leaves the default shop and says so',
    {
      who: user,
      rules: { ...locked, ...fallback },
      code: 'k',
      answers: { bound: undefined },
      shop: 'D',
      end: 'left',
    },
  ],
  ['the first of the offered shops', { who: own, rules: { ...locked, ...offered }, shop: 'A' }],
  ["the user's own shop", { who: own, rules: near, shop: 'OWN' }],
  ['a shop chosen by hand', { who: own, rules: near, chosen: 'H', shop: 'H' }],
  ["the code's shop for a user without one", { who: user, rules: near, code: 'k', shop: 'K' }],
  [
    'a failed look-up leaves the shop as it is',
    { who: user, rules: near, code: 'k', answers: { byKey: undefined }, shop: '-1', keepsCode: true },
  ],
  [
    'the default shop of a chain',
    { who: user, rules: { ...locked, ...fallback, shopChainType: 1 }, shop: 'D' },
  ],
  ['the nearest shop', { who: user, rules: near, answers: { ios: true }, shop: 'N' }],
  ['no position', { who: user, rules: near, answers: { ios: true, placeFails: true }, shop: '-1' }],
  [
    'nothing near, a default',
    { who: user, rules: { ...near, ...fallback }, answers: { ios: true, near: [] }, shop: 'D' },
  ],
  ['no shop at all', { who: user, rules: near, answers: { ios: true, near: [] }, shop: '-1', end: 'left' }],
  ['no rules', { who: own, rules: {}, shop: '-1' }],
  ['a guest with a code', { rules: near, code: 'k', shop: 'K', keepsCode: true }],
  [
    'a guest whose look-up fails',
    { rules: near, code: 'k', answers: { byKey: undefined }, shop: '-1', keepsCode: true },
  ],
  ['a guest without a code', { rules: { ...locked, ...offered }, shop: '-1' }],
])('one shop: %s', async (_, { who, rules, code = '', chosen, answers, shop, end = 'reload', keepsCode }) => {
  if (who) setStorage('user_info', who)
  if (chosen) setCurrentShop(chosen, 'Chosen')
  setStoreValue('bindShop_data', rules)
  setStoreValue('bindShopCode', code)
  Object.assign(server, answers)

  expect(await isBindShop()).toBe(end)
  expect(String(AppStore.shop_id)).toBe(shop)
  expect(AppStore.current_shop_id).toBe(AppStore.shop_id)
  expect(AppStore.page_type).toBe(shop === '-1' ? 'DIY_INDEX' : 'DIY_SHOP_INDEX')
  expect(AppStore.bindShopCode).toBe(keepsCode ? code : '')
  expect(seen.opened).toEqual(end === 'left' ? ['/shopPackage/pages/login/bindShopErr'] : [])
})

test('a guest whose code needs a sign-in is led there', async () => {
  setStoreValue('bindShop_data', locked)
  setStoreValue('bindShopCode', 'k')
  expect(await isBindShop()).toBe('reload')
  await vi.waitFor(() => expect(seen.opened).toEqual(['/shopPackage/pages/login/index']))
  expect(seen.said).toEqual(['showModal.shopBindFail'])
})

test.each<[string, number, number, Partial<typeof server>, Settled, string | undefined]>([
  ['the same mode', 3, 3, {}, 'reload', undefined],
  ['by place', 1, 3, {}, 'reload', '东山口'],
  ['by place, not found', 1, 3, { placeFails: true }, 'reload', undefined],
  ['by code, refused', 1, 4, { bound: undefined }, 'reload', undefined],
  ['pick-up point', 5, 5, {}, 'reload', undefined],
  ['no pick-up point', 5, 5, { points: [] }, 'noPickupPoint', undefined],
  ['pick-up points not known', 1, 5, { points: undefined }, 'noPickupPoint', undefined],
])('mode: %s', async (_, before, now, answers, then, address) => {
  setStoreValue('shop_mode', before)
  setStoreValue('bindShop_data', near)
  setStoreValue('bindShopCode', 'k')
  Object.assign(server, { mode: now, ...answers })
  let found: string | undefined
  expect(await getModeRefresh((place) => (found = place.address))).toBe(then)
  expect(found).toBe(address)
})

test.each([
  ['K1&x&3', '', 'K1'],
  ['K1%26x%263', '', 'K1'],
  ['K1&x&3&y', '', ''],
  ['K1&x&3&y', '1', 'K1'],
  ['100%', '1', '100%'],
  ['', '1', ''],
])('code of %s', (scene, isScanCode, code) => expect(scannedCode(scene, isScanCode)).toBe(code))
