import { beforeEach, expect, test, vi } from 'vitest'
import { globalData } from '@/app/globalData'
import type { UserInfo } from '@/app/session'
import { AppStore, setCurrentShop, setStoreValue, type TenantShopConfig } from '@/app/store'
import { openOwnShop } from './ownShop'

const opened = vi.hoisted(() => [] as string[])
vi.mock('@/platform/pages', () => {
  const open = async (url: string) => void opened.push(url)
  return { relaunch: open, switchTab: open }
})
/** The codes that the server knows. */
vi.mock('@/utils/api', async (original) => ({
  ...(await original<typeof import('@/utils/api')>()),
  bindUserToShop: (code: string) =>
    code === 'good' ? Promise.resolve({ data: { shopId: 'B', name: 'Bound' } }) : Promise.reject('refused'),
}))

const home = '/pages/index/index'
const binding = '/shopPackage/pages/login/bindShopErr'
const fallback = { switchDefaultShop: true, defaultShopId: 'D', defaultShopName: 'Default' }
const own = { belongShopId: 'OWN', belongShopName: 'Own' }

beforeEach(() => {
  opened.length = 0
  globalData.needRefreshIndex = false
  setCurrentShop(-1, '', 'DIY_INDEX')
})

test.each<
  [string, { code?: string; user?: UserInfo; rules?: TenantShopConfig; shop: string; page?: string }]
>([
  ['the shop of the code', { code: 'good', user: own, shop: 'B' }],
  ['a refused code, a default', { code: 'bad', user: own, rules: fallback, shop: 'D' }],
  ['a refused code, no default', { code: 'bad', user: own, shop: '-1', page: binding }],
  ["the user's own shop", { user: own, rules: { ...fallback, shopChainType: 1 }, shop: 'OWN' }],
  ['the default shop', { rules: fallback, shop: 'D' }],
  ['no shop at all', { user: { belongShopId: '-1' }, shop: '-1', page: binding }],
])('a locked user gets %s', async (_, { code = '', user = {}, rules = {}, shop, page = home }) => {
  setStoreValue('bindShop_data', { switchShopType: 1, ...rules })
  setStoreValue('bindShopCode', code)
  await openOwnShop(user)
  expect(opened).toEqual([page])
  expect(String(AppStore.current_shop_id)).toBe(shop)
  expect(globalData.needRefreshIndex).toBe(page === home)
  expect(AppStore.bindShopCode).toBe('')
})
