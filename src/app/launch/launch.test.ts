import { beforeEach, expect, test, vi } from 'vitest'
import { getStorage, setStorage } from '@/platform/storage'

const server = {
  languages: undefined as object[] | undefined,
  failing: '',
  theme: undefined as object | undefined,
}
const lanList = vi.fn(() =>
  server.languages ? Promise.resolve({ code: 0, data: server.languages }) : Promise.reject('x'),
)

vi.mock('@/utils/api', async (original) => {
  const setting = (name: string, data: unknown) =>
    server.failing === name ? Promise.reject('refused') : Promise.resolve({ code: 0, data })
  return {
    attempt: (await original<typeof import('@/utils/api')>()).attempt,
    getLanList: lanList,
    themeMobileGet: () => setting('theme', server.theme),
    getSysconfig: ({ key }: { key: string }) =>
      setting(
        key,
        {
          'mall.kf': { type: 1 },
          'order.place': { allowOutOfStock: true },
          'market.price.display': { value: 1 },
        }[key],
      ),
    getDisModeConfig: () => setting('dis', { config: 2 }),
    getAllSysconfig: () => setting('all', { 'mall.points': { 'a.b': 1 }, rider: { domain: 'r' } }),
    getTenantPayConfig: () => setting('pay', null),
  }
})

beforeEach(() => {
  vi.resetModules()
  lanList.mockClear()
  localStorage.clear()
  Object.assign(server, { languages: undefined, failing: '', theme: undefined })
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.spyOn(console, 'debug').mockImplementation(() => {})
})

const zh = { lan: 'zh-CN', name: '简体中文', currency: '￥' }
const hk = { lan: 'zh-HK', name: '繁體中文', currency: '' }
const broken = null as unknown as object

test.each<[string, string, object[], object[] | undefined, number, string, string]>([
  [
    'a first run takes the default',
    '',
    [],
    [{ lan: 'en', currency: '$', isDefault: true }, zh],
    1,
    'en',
    '$',
  ],
  ['a kept language asks nobody', 'zh-HK', [hk], [zh], 0, 'zh-HK', '￥'],
  ['a kept language without its list asks', 'zh-HK', [], [{ ...zh, isDefault: 1 }], 1, 'zh-CN', '￥'],
  ['an unknown stored language asks', 'portuguese', [zh], [{ lan: 'en', isDefault: true }], 1, 'en', '￥'],
  [
    'an unknown default keeps its symbol',
    '',
    [],
    [{ lan: 'fr', currency: '€', isDefault: true }],
    1,
    'zh-CN',
    '€',
  ],
  ['broken entries are passed over', 'zh-HK', [broken], [broken, { ...zh, isDefault: 1 }], 1, 'zh-CN', '￥'],
  ['no default', '', [], [hk], 1, 'zh-CN', '￥'],
  ['no answer', '', [], undefined, 1, 'zh-CN', '￥'],
])('language: %s', async (_, lang, kept, offered, asked, decided, symbol) => {
  if (lang) setStorage('lang', lang)
  if (kept.length) setStorage('languageConfigArr', kept)
  server.languages = offered
  const { getLanguageConfig } = await import('./language')
  const { globalData } = await import('@/app/globalData')
  await getLanguageConfig()
  expect([lanList.mock.calls.length, getStorage('lang'), globalData.currencySymbol]).toEqual([
    asked,
    decided,
    symbol,
  ])
})

test('settings change all together or not at all, and last for the next run where they should', async () => {
  const { getSystemSettings } = await import('./settings')
  const { AppStore } = await import('@/app/store')
  server.failing = 'all'
  await getSystemSettings()
  expect([AppStore.dis_mode, AppStore.order_allowOutOfStock]).toEqual([0, false])

  server.failing = ''
  await getSystemSettings()
  expect(AppStore).toMatchObject({
    dis_mode: 2,
    show_market_price: 1,
    order_allowOutOfStock: true,
    customer_service_type: 2,
    mall_user_config: false,
    all_config: { mall_points: { 'a.b': 1 }, rider: { domain: 'r' } },
  })

  vi.resetModules()
  const { AppStore: next } = await import('@/app/store')
  expect([next.dis_mode, next.order_allowOutOfStock]).toEqual([2, false])
})

test('the theme record is changed in place, and stays when the request fails', async () => {
  const { setGlobalStyle } = await import('./style')
  const { globalData } = await import('@/app/globalData')
  const { AppStore } = await import('@/app/store')
  const held = globalData.theme
  server.failing = 'theme'
  await setGlobalStyle()
  expect(held).toEqual({ themeColor: null, backgroundColor: null })

  Object.assign(server, {
    failing: '',
    theme: { themeColor: 'blue', backgroundColor: 'gradual-blue', themeColorValue: '#0081ff' },
  })
  await setGlobalStyle()
  expect(held).toEqual({ themeColor: 'blue', backgroundColor: 'gradual-blue' })
  expect([AppStore.theme_color, AppStore.active_color]).toEqual(['#0081ff', '#e53f3c'])
})

test("a former user's enterprise doesn't go out with another user", async () => {
  const { setUser } = await import('@/app/session')
  const { AppStore, setFirmCode, setFirmInfo, setTabsNum } = await import('@/app/store')
  setUser({ id: '1' })
  setTabsNum(1)
  setFirmInfo({ id: 'F' })
  setFirmCode(['mallapi:enterprise:order:add'])
  setUser({ id: '1', nickName: 'renamed' })
  expect(AppStore.TabsNum).toBe(1)
  setUser({ id: '2' })
  expect(AppStore).toMatchObject({ TabsNum: 0, firm_info: null, firm_code: [] })
})

test('with a full store a sign-in lasts for the run, and the next one takes nobody for the former user', async () => {
  const { getSession, getUser, setSession, setUser } = await import('@/app/session')
  setUser({ id: '1', nickName: 'A' })
  setSession('of 1')
  const full = vi.spyOn(localStorage, 'setItem').mockImplementation(() => {
    throw new DOMException('full', 'QuotaExceededError')
  })
  setUser({ id: '1', nickName: 'B' })
  expect([getUser().nickName, getSession()]).toEqual(['B', 'of 1'])
  setUser({ id: '2' })
  setSession('of 2')
  expect([getUser().id, getSession()]).toEqual(['2', 'of 2'])
  expect([localStorage.getItem('user_info'), localStorage.getItem('third_session')]).toEqual([null, null])
  full.mockRestore()
})

test("the phone's own words follow the language, every one of them", async () => {
  const { texts } = await import('@/platform/texts')
  const chinese: Record<string, string> = { ...texts }
  setStorage('lang', 'en')
  const { loadStartMessages } = await import('@/app/translator')
  await loadStartMessages()
  expect(Object.entries(texts).filter(([name, word]) => word === chinese[name])).toEqual([])
})
