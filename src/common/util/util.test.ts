import { beforeEach, describe, expect, test, vi } from 'vitest'
import { appConfig, settings } from '@/app/config'
import { setUser } from '@/app/session'
import { showToast } from '@/platform/dialogs'
import { pageStack, push, relaunch, switchTab } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { fakeServer, outcome } from '@/utils/testing'
import { legacyKey, legacySignature } from '@/utils/signatures'
import { toAppointProject } from './appoint'
import { requestApiGet, requestApiGetAfter, requestAppApi } from './distribution'
import { request } from './legacy'

vi.mock('@/platform/dialogs', async (original) => ({
  ...(await original<typeof import('@/platform/dialogs')>()),
  showToast: vi.fn(),
}))
vi.mock('@/platform/pages', async (original) => ({
  ...(await original<typeof import('@/platform/pages')>()),
  pageStack: vi.fn(() => []),
  push: vi.fn(async () => {}),
  switchTab: vi.fn(async () => {}),
  relaunch: vi.fn(async () => {}),
}))

const { dasDomain, tenantId } = appConfig
let server: ReturnType<typeof fakeServer>

beforeEach(() => {
  server = fakeServer()
  localStorage.clear()
  vi.clearAllMocks()
  setUser({ id: '7', thirdSession: 'secret-session' })
  Object.assign(settings, { legacyKey: { factor: 3, summand: 7, suffix: 'abc' } })
})

describe('distribution service', () => {
  type Ask = typeof requestApiGet
  const das = requestApiGet
  const app: Ask = (path, onData, onFail) => requestAppApi(path, undefined, 'GET', onData, onFail)
  const dis = requestApiGetAfter
  test.each<[string, Ask, unknown, number, [string, unknown], string?]>([
    ['/das without a message', das, { data: 1 }, 200, ['data', 1]],
    ['/das with a message', das, { message: '无权限' }, 200, ['fail', { errMsg: '无权限' }], '无权限'],
    ['/das, an error page', das, '<h1>502</h1>', 502, ['fail', { errMsg: '未知错误' }], '未知错误'],
    ['/das, an error record', das, { error: 'x' }, 500, ['fail', { errMsg: '未知错误' }], '未知错误'],
    ['/das, a code', das, { code: 1, msg: '已冻结', data: 1 }, 200, ['fail', { errMsg: '已冻结' }], '已冻结'],
    ['/das, a code alone', das, { code: 1, message: '' }, 200, ['fail', { errMsg: '未知错误' }], '未知错误'],
    ['/das, an HTTP error in words', das, { msg: '已冻结' }, 400, ['fail', { errMsg: '已冻结' }], '已冻结'],
    ['/app, an empty message', app, { message: '', data: 1 }, 200, ['data', 1]],
    ['/app without a message', app, { data: 1 }, 200, ['fail', { errMsg: '未知错误' }], '未知错误'],
    ['/dis reads msg only', dis, { msg: '', message: 'x', data: 1 }, 200, ['data', 1]],
  ])('%s', async (_name, ask, body, status, expected, toast) => {
    server.answer(body, status)
    expect(await outcome((onData, onFail) => ask('/x', onData, onFail))).toEqual(expected)
    expect(vi.mocked(showToast).mock.calls.map(([text]) => text)).toEqual(toast ? [toast] : [])
  })

  test('names the tenant and the user; an unreachable service is told by the fronts', async () => {
    await outcome((onData) => requestApiGet('/reward/7/growth?a=1', onData))
    expect(server.last()).toMatchObject({
      url: `${dasDomain}/das/reward/7/growth`,
      query: { a: '1' },
      headers: { site: tenantId, uid: '7', tenant_id: tenantId },
    })
    setUser({})
    server.answer({ msg: '', data: 1 })
    await outcome((onData) => requestApiGetAfter('/growth', onData))
    expect(Object.keys(server.last().headers)).toEqual(['site', 'content-type', 'Accept-Language'])

    server.goAway()
    const gone = ['fail', { errMsg: 'request:fail Failed to fetch' }]
    expect(await outcome((onData, onFail) => app('/x', onData, onFail))).toEqual(gone)
    expect(showToast).not.toHaveBeenCalled()
    expect(await outcome((onData, onFail) => requestApiGet('/x', onData, onFail))).toEqual(gone)
    expect(showToast).toHaveBeenCalledExactlyOnceWith({ title: '未知错误', yields: true })
  })
})

describe('older services', () => {
  // The key is the digest of the digest of 4633479225595933000 (3 times the tenant id and 7) and "abc".
  const now = 1704445387123

  test('signature: the fields in their order behind the key', async () => {
    expect(legacyKey()).toBe('c9d3a4fcf5175f4ddfdfdc9fde40cb46')
    expect(legacySignature({ b: 2, a: 1 })).toBe('52fafd4fb7354cf3d6bb931c47141b0b')
    expect(legacySignature({ a: 1, nickname: 'x', b: 2 })).toBe('d9706e0df8c5ac9de7d6a267f044cd18')

    vi.spyOn(Date, 'now').mockReturnValue(now)
    setStorage('userData', { user_token_list: { 'user-token': 'secret-token' } })
    // page1newSas1t1704445387000 behind the key; the same record signs alike again.
    const params = { user_name: 'x', page: 1 }
    for (const _ of [1, 2]) await outcome((onData) => request('/legacy', params, 'POST', onData))
    expect(server.last()).toMatchObject({
      headers: { storeid: tenantId, 'user-token': 'secret-token' },
      body: { user_name: 'x', sign: '6207bfc6839e75140e2efdfe456e7d4c', store_id: tenantId },
    })
    expect(JSON.stringify(vi.mocked(console.debug).mock.calls)).not.toMatch(/secret-/)
  })

  test.each<[string, string, unknown, number, [string, unknown]]>([
    ['a refusal', '/legacy', { status: 1, msg: 'no' }, 200, ['data', { status: 1, msg: 'no' }]],
    ['a wrapped reply', '/newapi/x', { resulet: '{"status":0}' }, 200, ['data', { status: 0 }]],
    [
      'an error page',
      '/legacy',
      '<h1>502</h1>',
      502,
      ['fail', { errMsg: expect.stringContaining('request:fail') }],
    ],
  ])('%s', async (_name, url, body, status, expected) => {
    server.answer(body, status)
    expect(await outcome((onData, onFail) => request(url, {}, 'GET', onData, onFail))).toEqual(expected)
  })

  test('an ended session leads home', async () => {
    setStorage('userData', { user_id: '1' })
    server.answer({ status: -10086 })
    const home = { route: 'pages/index/index', query: {}, url: '', methods: { isLogin: true } }
    vi.mocked(pageStack).mockReturnValue([home])
    expect(await outcome((onData) => request('/x', {}, 'GET', onData))).toEqual(['data', { status: -10086 }])
    expect(home.methods.isLogin).toBe(false)
    expect(getStorage('userData')).toBe('')
    expect(switchTab).not.toHaveBeenCalled()

    vi.mocked(pageStack).mockReturnValue([{ ...home, route: 'pages/goods/list' }])
    vi.mocked(switchTab).mockRejectedValue('no tab')
    await outcome((onData) => request('/x', {}, 'GET', onData))
    await vi.waitFor(() => expect(relaunch).toHaveBeenCalledWith('/pages/index/index'))
  })
})

describe('toAppointProject', () => {
  const skus = [
    { id: 's1', salesPrice: 9, weight: 1 },
    { id: 's2', salesPrice: 12 },
  ]
  const goods = { id: 'g1', name: '护理', shopId: 'a&b', serviceExp: { serviceTime: 30 } }
  const simple = { ...goods, specType: 0, skus: [skus[0]] }
  const varied = { ...goods, specType: 1, skus }
  const flags = { type: 2, enableShareTechnician: true, orderOnlyToStore: '', orderOnlyToTechnician: '' }
  const place = { shop_id: 'a&b', serviceTime: 30, appointIdWithpage: '' }
  const booking = '/appointPackage/pages/appointProject/appointProject'
  const shared = { modes: ['share'], enableShareTechnician: true }
  const tickets = { modes: ['share', 'baby'], enableShareTechnician: true }
  const card = { packageId: 'c1' }
  const ofCard = { packageId: 'c1', appointIdWithpage: 'c1' }
  const first = { skuId: 's1', salesPrice: 9, quantity: 1 }
  const paid = { skuId: 's2', specInfo: '90分钟' }
  type Asked = Omit<Parameters<typeof toAppointProject>[0], 'rightId'>

  test.each<[string, object, unknown, Asked, string, object, object?]>([
    ['no setting', simple, undefined, {}, booking, { ...place, modes: 'normal' }, first],
    ['share', simple, shared, {}, booking, { ...place, modes: 'share', ...flags }, first],
    [
      'tickets',
      simple,
      tickets,
      {},
      '/appointPackage/pages/buyticket/buyticket',
      { ...place, modes: 'share,baby', ...flags },
      first,
    ],
    [
      'tickets, for what a card holds',
      simple,
      tickets,
      { params: card },
      booking,
      { ...place, modes: 'share,baby', ...flags, ...ofCard },
      first,
    ],
    ['a paid variant', varied, undefined, { paid }, booking, { ...place, modes: 'normal' }, paid],
    [
      'no variants any more',
      { ...varied, skus: {} },
      undefined,
      { paid },
      booking,
      { ...place, modes: 'normal' },
      paid,
    ],
    [
      'a variant yet to be chosen',
      varied,
      undefined,
      { params: card },
      '/shopPackage/pages/goods/goods-detail/index',
      { id: 'g1', appointIdWithpage: 'c1' },
    ],
  ])('%s', async (_name, service, setting, asked, page, query, line) => {
    const replies = [service, { name: '店' }, setting]
    vi.stubGlobal('fetch', async () => new Response(JSON.stringify({ code: 0, data: replies.shift() })))
    await toAppointProject({ rightId: 'g1', ...asked })
    expect(push).toHaveBeenCalledExactlyOnceWith(page, query)
    if (line) expect(getStorage('param-orderConfirm')).toMatchObject([{ spuId: 'g1', ...line }])
  })

  test.each([
    ['shop', 1],
    ['setting', 2],
  ])('says that the %s can’t be read', async (_name, read) => {
    const replies = [simple, { name: '店' }].slice(0, read).map((data) => ({ code: 0, data }))
    vi.stubGlobal('fetch', async () => new Response(JSON.stringify(replies.shift() ?? { code: 1, msg: 'x' })))
    await toAppointProject({ rightId: 'g1' })
    expect(push).not.toHaveBeenCalled()
    expect(showToast).toHaveBeenCalledOnce()
  })
})
