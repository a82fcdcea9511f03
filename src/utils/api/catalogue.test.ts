/*
 * Checks what the functions of the API index hand over to `request` and `uploadFile`, without any
 * network. Both are replaced by mocks, so a test calls an API function and then reads the recorded
 * arguments: address, method, body and any flags or headers. The shop id and shop mode in the
 * store are shared state, set anew before each test, because some calls add the shop to their
 * query. Two tables cover the plain cases; the single tests after them look at changed records,
 * prices, the sharer's code, a reshaped reply and upload folders.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { appConfig } from '@/app/config'
import { setStoreValue } from '@/app/store'
import { setStorage } from '@/platform/storage'
import * as api from './index'
import { request, type Params } from './request'
import { uploadFile } from './upload'

// Vitest lifts these mocks above the imports, so the index already gets them when it loads. The
// reply has the shape of a page, which the schools test needs.
vi.mock('./request', () => ({ request: vi.fn(async () => ({ code: 0, data: { records: ['A'] } })) }))
vi.mock('./upload', () => ({ uploadFile: vi.fn(), uploadUrl: '' }))
vi.mock('./tenant', () => ({ tenantRequest: vi.fn() }))

/**
 * Read anew at each use. An entry is the full argument list of one call, so index 2 is the query
 * or body.
 */
const sent = () => vi.mocked(request).mock.calls
const form = { 'Content-Type': 'application/x-www-form-urlencoded' }
const tenant_id = appConfig.tenantId

beforeEach(() => {
  // Forgets the recorded calls but keeps the reply given to `request` above. Without it
  // `sent()[0]` would be a call of an earlier test.
  vi.clearAllMocks()
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  setStoreValue('shop_id', '12')
  setStoreValue('shop_mode', 1)
})

// Mode 2 adds the stored shop '12', mode 1 adds nothing, and a shop named by the caller wins. For
// the seckill list a `shopId` of 0 counts as no shop, so '12' takes its place.
test.each<[string, number, (params?: Params) => unknown, Params | undefined, Params]>([
  ['cart count', 2, api.shoppingCartCount, undefined, { shopId: '12' }],
  ['cart count of a named shop', 2, api.shoppingCartCount, { shopId: 7 }, { shopId: 7 }],
  ['cart count', 1, api.shoppingCartCount, undefined, {}],
  ['payment ways', 2, api.getPaymentTypes, { scene: 1 }, { shopId: '12', scene: 1 }],
  ['newcomers’ goods', 2, api.getNewbornGoodsList, { current: 1 }, { shopId: '12', current: 1 }],
  ['seckill goods', 2, (params) => api.seckillList(params!), { shopId: 0 }, { shopId: '12' }],
  ['seckill goods of a named shop', 2, (params) => api.seckillList(params!), { shopId: 5 }, { shopId: 5 }],
  ['seckill goods', 1, (params) => api.seckillList(params!), { current: 1 }, { current: 1 }],
])('%s in shop mode %i', (_, mode, call, params, query) => {
  setStoreValue('shop_mode', mode)
  call(params)
  expect(sent()[0]![2]).toEqual(query)
})

test('the shop of a seckill list stays in the record for its further pages', () => {
  setStoreValue('shop_mode', 2)
  const params: Params = { current: 1 }
  api.seckillList(params)
  // The caller's own object is compared here, not the one sent: `seckillList` writes the shop into
  // it.
  expect(params).toEqual({ current: 1, shopId: '12' })
})

// Each row lists every argument that `request` gets. The number of arguments counts too, so a
// trailing flag that is added or dropped fails the row.
test.each<[string, () => unknown, unknown[]]>([
  [
    'points categories',
    () => api.pointsCategoryGet(),
    ['/mallapi/pointscategory/list', 'get', { version: 'v2' }],
  ],
  [
    'points categories of another version',
    () => api.pointsCategoryGet({ version: 'v1' }),
    ['/mallapi/pointscategory/list', 'get', { version: 'v1' }],
  ],
  [
    'points goods',
    () => api.pointsGoodsGet({ size: 5 }),
    ['/mallapi/goodsspu/page', 'get', { pointsBuyType: 10, size: 5 }, true, form],
  ],
  [
    'mini programs',
    () => api.getMiniprogramList(),
    ['/weixin/wxapp/listBak', 'get', { appType: '1', appMode: '1' }, false, {}, false],
  ],
  ['read marks', () => api.toReadAllByType(), ['/mallapi/message/toReadAllByType?messageType=4', 'post', {}]],
  [
    'order records without a page length',
    () => api.orderRecord({ current: 2 }, { orderTypes: [1] }),
    ['/mallapi/orderinfo/order-record?current=2&size=10', 'post', { orderTypes: [1] }, true],
  ],
  ['praise', () => api.focusUser({ id: 1 }), ['/socialhub/client/behaviour/praised', 'post', { id: 1 }]],
  [
    'praise withdrawn',
    () => api.focusUser({ id: 1 }, false),
    ['/socialhub/client/behaviour/unPraised', 'post', { id: 1 }],
  ],
  [
    'bound phone, form-encoded',
    () => api.tonglianBindPhone({ phone: '1', code: '2', tenantId: '3' }),
    [
      '/payapi/upi/special/tonglianbiz/bindPhone',
      'post',
      { phone: '1', code: '2', tenantId: '3' },
      false,
      form,
      true,
    ],
  ],
  [
    'recharge card of a shop',
    () => api.postPayRechargeCard({ cardId: 3 }, 9),
    ['/mallapi/rechargecard/user', 'post', { cardId: 3 }, true, { 'shop-id': '9' }],
  ],
  [
    'a title in a path',
    () => api.articleinfoByTitle('a/b?c'),
    ['/mallapi/articleinfo/title/a%2Fb%3Fc', 'get', undefined, true],
  ],
  [
    'an address in a query',
    () => api.sendMailCode('a+b&c@d.e'),
    ['/mallapi/email/sendEmail?email=a%2Bb%26c%40d.e', 'post'],
  ],
  [
    'signings',
    () => api.signList({ page: 1, method: 'other' } as never),
    [
      '/signing/router/rest',
      'post',
      { page: 1, method: 'SigningClient.SignList', tenant_id },
      false,
      {},
      true,
    ],
  ],
])('%s', (_, call, expected) => {
  // Nothing is awaited, so these functions have to reach `request` before their first pause.
  call()
  expect(sent()).toEqual([expected])
})

test('a new order carries the price of each line under the name that the server reads', () => {
  // Only a missing `salePrice` is filled from `salesPrice`: 9.9 alone gives 9.9, while 8 stays 8
  // and null stays null.
  api.orderNew({
    skus: [{ salesPrice: 9.9 }, { salesPrice: 9.9, salePrice: 8 }, { salesPrice: 9.9, salePrice: null }],
  })
  api.orderNew({ remark: 'no lines' })
  expect(sent().map((call) => call[2])).toEqual([
    {
      skus: [
        { salesPrice: 9.9, salePrice: 9.9 },
        { salesPrice: 9.9, salePrice: 8 },
        { salesPrice: 9.9, salePrice: null },
      ],
    },
    { remark: 'no lines' },
  ])
})

test('who brought the user goes with the registration', () => {
  // Stored before the calls, since the code is taken from storage and not from what the caller
  // passes.
  setStorage('sharer_user_code', 'U1')
  const newUser = { phone: '1', sharerUserCode: 'U1' }
  api.register({ phone: '1' })
  api.loginByPhone({ phone: '1' })
  api.mailLogin({ email: 'a@b.c', loginType: 4 })
  expect(sent().map(([, , body]) => body)).toEqual([
    newUser,
    newUser,
    { email: 'a@b.c', loginType: 4, sharerUserCode: 'U1' },
  ])
})

test('schools come as a plain list', async () => {
  // The mocked page `{ records: ['A'] }` must come out as `['A']`.
  expect((await api.getShoolLIst({ name: 'x', current: 1, size: 30 })).data).toEqual(['A'])
})

test('each picture goes into a folder of its own unless the caller names one', () => {
  api.uploadImageFun('a.png', true)
  api.uploadImageFun('b.png')
  api.uploadImageFun('c.png', false, { dir: 'mine' })
  const [first, second, third] = vi.mocked(uploadFile).mock.calls
  expect(first).toEqual([
    { file: 'a.png' },
    { fileType: 'image', dir: expect.any(String) },
    true,
    undefined,
    true,
  ])
  // Only the difference matters, as the folder name is made up at each call.
  expect(second![1]!.dir).not.toBe(first![1]!.dir)
  expect(third![1]).toEqual({ fileType: 'image', dir: 'mine' })
})
