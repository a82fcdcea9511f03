/*
 * Tests the helpers for links, lists, shops, sharing, permissions and the reload of the user,
 * mostly by what they ask of the page, device and api modules and what they leave in the store.
 * Those three modules are spied on, so their calls are recorded and single functions can be given
 * other answers. Storage, navigation and the shop fields are reset before each test; the tests set
 * the enterprise fields they need themselves.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { AppStore, setFirmCode, setFirmInfo, setStoreValue, setTabsNum } from '@/app/store'
import { phoneCall } from '@/platform/device'
import { open } from '@/platform/dialogs'
import { pageStack, push, switchTab, writeUrl } from '@/platform/pages'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { getfirm, getUserCode, userInfoGet } from './api'
import { getUserInfo, isCodeFun, orderForOneself } from './globalFun'
import { filterForm, reduceArr, setAppPlusShareUrl, showShop } from './index'
import { getDistance } from '@/common/distance'
import { replaceFields } from '@/common/replaceFields'
import { countDown } from '@/common/countDown'
import { img, openLink } from './links'
import { saveSharerUserCode } from '@/common/js/share'
import { listOf } from '@/common/parsed'

// With spy, the functions keep their real behaviour until a test replaces it; writeUrl, for one,
// stays real here.
vi.mock('@/platform/pages', { spy: true })
vi.mock('@/platform/device', { spy: true })
vi.mock('./api', { spy: true })

const refresh = vi.fn()

beforeEach(() => {
  localStorage.clear()
  // No page really opens. As each push rejects, a helper that leaves the rejection unhandled makes
  // the run fail.
  vi.mocked(push).mockReset().mockRejectedValue('page not found')
  // The tab page that comes back carries refresh, so a test can count how often it was told to
  // reload.
  vi.mocked(switchTab)
    .mockReset()
    .mockResolvedValue({ methods: { refresh } } as never)
  vi.mocked(phoneCall).mockReset()
  // The store outlives a test, so what showShop changes is set back here.
  setStoreValue('shop_mode', 1)
  setStoreValue('shop_id', -1)
  setStoreValue('current_shop_id', -1)
})

const webView = '/shopPackage/pages/public/webview/webview'
/** What a server has named is told from what a link names. */
const handed: unknown = expect.any(String)

// Each row holds a link, further parameters and the arguments expected for push, undefined where
// nothing may open. Pages of the client get the parameters as a record. For outside addresses they
// are written into the link: q 'x&y' becomes q=x%26y ahead of the #, null is left out and 0 is
// kept. Links to the client's own host open the page named after the #, whatever the scheme or the
// query before it.
test.each([
  ['/pages/microPage/microPage?id=1', {}, ['/pages/microPage/microPage?id=1', {}]],
  ['/pages/shopping-cart/index', { shop_id: 7 }, ['/pages/shopping-cart/index', { shop_id: 7 }]],
  [`${webView}?title=a&url=https://a.example`, {}, [`${webView}?title=a&url=https://a.example`, { handed }]],
  ['https://a.example/b?c=d&e', {}, [webView, { url: 'https://a.example/b?c=d&e', handed }]],
  [
    'https://a.example/b#c',
    { q: 'x&y', no: null },
    [webView, { url: 'https://a.example/b?q=x%26y#c', handed }],
  ],
  ['https://a.example/b?c=d', { index: 0 }, [webView, { url: 'https://a.example/b?c=d&index=0', handed }]],
  ['//a.example/b', {}, [webView, { url: 'https://a.example/b', handed }]],
  // What the client itself shares.
  [`${appConfig.h5HostUrl}/#/pages/x/x?q=a%26b`, { index: 0 }, ['/pages/x/x?q=a%26b', { index: 0 }]],
  [`${appConfig.h5HostUrl}/index.html?from=chat#/pages/x/x`, {}, ['/pages/x/x', {}]],
  [appConfig.h5HostUrl, {}, ['/pages/index/index', {}]],
  [`${appConfig.h5HostUrl.replace(/^\w+/, 'https')}/#/pages/x/x`, {}, ['/pages/x/x', {}]],
  [`${appConfig.h5HostUrl}/a.html#/b`, {}, [webView, { url: `${appConfig.h5HostUrl}/a.html#/b`, handed }]],
  ['javascript:alert(1)', {}, undefined],
  [' JavaScript:alert(1)', {}, undefined],
  ['otherapp://pay', {}, undefined],
  ['data:text/html,x', {}, undefined],
  ['', { shop_id: 7 }, undefined],
])('the link %s with %j opens %j', (link, query, opened) => {
  openLink({ wap_url: link }, 'tenant', query)
  expect(vi.mocked(push).mock.calls).toEqual(opened ? [opened] : [])
  expect(phoneCall).not.toHaveBeenCalled()
})

test('what others have written vouches for no page', () => {
  // With 'others' the same kind of address opens without the handed mark that 'tenant' adds.
  openLink('https://a.example/b', 'others')
  openLink('/pages/upgrade/upgrade?title=a', 'others')
  expect(vi.mocked(push).mock.calls).toEqual([
    [webView, { url: 'https://a.example/b' }],
    ['/pages/upgrade/upgrade?title=a', {}],
  ])
})

test('a telephone link calls, no link does nothing', () => {
  // A further digit would call somebody else.
  openLink('tel:400-1', 'tenant', { shop_id: 7 })
  openLink(undefined, 'tenant')
  expect(phoneCall).toHaveBeenCalledExactlyOnceWith('400-1')
  expect(push).not.toHaveBeenCalled()
})

test.each([
  [img('upload/a.png'), img('/upload/a.png')],
  [img('https://a.example/b.png'), 'https://a.example/b.png'],
  [img(''), ''],
  [countDown(65.9), { i: '01', s: '05' }],
  [countDown(NaN), { i: '00', s: '00' }],
  [replaceFields('{name}买了${ goods }{{none}}', { name: '$&', goods: 2 }), '$&买了2'],
  [Math.round(getDistance('31.2304', 121.4737, 39.9042, 116.4074)), 1069],
])('small helpers %#', (result, expected) => expect(result).toEqual(expected))

// A record with numbered keys counts as a list, its gaps closed: keys 0 and 2 give two entries.
// Otherwise its records field is taken, and whatever holds no list reads as empty.
test.each([
  [
    [1, 2],
    [1, 2],
  ],
  [{ 0: 'a', 2: 'b' }, ['a', 'b']],
  [{ total: 3 }, []],
  [{ total: 3, records: ['a'] }, ['a']],
  ['<html>', []],
  [null, []],
])('where a list belongs %j is read as %j', (sent, list) => {
  expect(listOf(sent as unknown[])).toEqual(list)
})

test('lists and filters', () => {
  // Keys are compared as text, so '2' repeats 2 and is dropped. The empty, missing and 0 ids are
  // dropped too, and of the two records with id 1 the first stays.
  const records = [{ id: 1, n: 1 }, { id: 1 }, { id: '' }, { id: 2 }, {}, { id: 0 }, { id: '2' }]
  expect(reduceArr<{ id?: unknown }>(records)).toEqual([{ id: 1, n: 1 }, { id: 2 }])
  // Only the empty text, null and undefined are filtered out; 0 and false are real choices and
  // stay.
  expect(filterForm({ status: '', name: null, type: 0, own: false, id: undefined })).toEqual({
    type: 0,
    own: false,
  })
})

// Only mode 2 makes the tapped shop the current one and refreshes the tab page. Modes 1 and 3
// leave the store alone and open the shop's own page.
test.each([
  [1, { shop_id: -1, current_shop_id: -1 }, 0],
  [2, { shop_id: '7', current_shop_id: '7' }, 1],
  [3, { shop_id: -1, current_shop_id: -1 }, 0],
])('a shop tapped in shop mode %i', async (mode, store, refreshed) => {
  // The spy is shared by the whole file and the setup doesn't clear it, so the count has to start
  // here.
  refresh.mockClear()
  setStoreValue('shop_mode', mode)
  await showShop({ id: '7', name: 'Seven' })
  expect(AppStore).toMatchObject(store)
  expect(refresh).toHaveBeenCalledTimes(refreshed)
  expect(vi.mocked(push).mock.calls).toEqual(
    refreshed ? [] : [['/shopPackage/pages/shop/shop-detail/index', { id: '7' }]],
  )
})

test('a shared link names the page and the sharer, and can be added to', async () => {
  const query = { q: 'a&b' }
  const route = 'pages/x/x'
  vi.mocked(pageStack).mockReturnValue([{ route, query, url: writeUrl(route, query), methods: {} }])
  setStorage('user_info', { id: '1', userCode: 'me' })
  expect(setAppPlusShareUrl()).toBe(`${appConfig.h5HostUrl}/#/pages/x/x?q=a%26b&sharer_user_code=me`)
  setStorage('user_info', {})
  vi.mocked(pageStack).mockReturnValue([{ route, query: {}, url: `/${route}`, methods: {} }])
  // Even without parameters the link ends in a question mark, so that more can be appended.
  expect(setAppPlusShareUrl()).toBe(`${appConfig.h5HostUrl}/#/pages/x/x?`)

  expect(await saveSharerUserCode({ sharer_user_code: 'you' })).toBe('you')
  expect(await saveSharerUserCode({})).toBe('')
  // A query without a sharer gives the empty text but doesn't wipe the code stored before.
  expect(getStorage('sharer_user_code')).toBe('you')
})

const code = 'mallapi:enterprise:order:add'

// The codes matter only for identity 1 with an enterprise set. Even then an empty list allows the
// order; only a list that lacks the code refuses it.
test.each([
  ['for the enterprise', 1, 'F1', [code], true],
  ['for the enterprise', 1, 'F1', ['other'], false],
  ['for the enterprise', 1, 'F1', [], true],
  ['for oneself, as its buyer', 1, undefined, ['other'], true],
  ['as a private user', 0, 'F1', ['other'], true],
])('%s (identity %i, enterprise %s) with the codes %j may order: %s', (_, identity, id, codes, allowed) => {
  // The toast stays in shared state, so one from an earlier row would be taken for this row's.
  open.toast = undefined
  setTabsNum(identity)
  setFirmInfo(id ? { id } : null)
  setFirmCode(codes)
  expect(isCodeFun(code)).toBe(allowed)
  expect(open.toast).toEqual(
    allowed ? undefined : expect.objectContaining({ title: '无该权限', icon: 'error' }),
  )
})

const answer = (data: unknown) => Promise.resolve({ code: 0, data }) as never
/**
 * A function, because a promise rejected while the table is built would count as unhandled before
 * its test runs.
 */
const refusal = () => Promise.reject('refused') as never

// An enterprise under review turns the identity from 1 to 0 but leaves the old record, while a
// failed request changes neither.
test.each([
  ['an approved enterprise', answer({ id: 'e', auditStatus: 1 }), { TabsNum: 1, firm_info: { id: 'e' } }],
  ['one under review', answer({ id: 'e', auditStatus: 0 }), { TabsNum: 0, firm_info: { id: 'old' } }],
  ['no answer', refusal, { TabsNum: 1, firm_info: { id: 'old' } }],
])('reloading a user of %s', async (_, firm, store) => {
  setStorage('user_info', { id: '1' })
  setTabsNum(1)
  setFirmInfo({ id: 'old' })
  setFirmCode(['old'])
  vi.mocked(userInfoGet).mockReturnValue(answer({ id: '1', enterpriseId: 'e' }))
  vi.mocked(getfirm).mockImplementation(() => (typeof firm === 'function' ? (firm as () => never)() : firm))
  vi.mocked(getUserCode).mockReturnValue(answer([{ code }]))
  expect(await getUserInfo()).toBe(firm !== refusal)
  expect(AppStore).toMatchObject(store)
  // The codes may arrive after getUserInfo has resolved, hence the wait.
  await vi.waitFor(() => expect(AppStore.firm_code).toEqual(store.firm_info.id === 'e' ? [code] : ['old']))
})

test('a reload of the user who has signed out meanwhile is dropped; guests ask nothing', async () => {
  setStorage('user_info', { id: '1' })
  vi.mocked(userInfoGet)
    .mockClear()
    .mockReturnValue(answer({ id: '1' }))
  // Not awaited yet, so that the user signs out between the question and its answer.
  const reload = getUserInfo()
  removeStorage('user_info')
  await reload
  expect(getUser()).toEqual({})
  await getUserInfo()
  // Still the one call of the first reload: without a stored user, the second asks nothing.
  expect(userInfoGet).toHaveBeenCalledOnce()
})

test('a reload that is under way does not give the enterprise an order that the user places alone', async () => {
  setStorage('user_info', { id: '1' })
  vi.mocked(userInfoGet).mockReturnValue(answer({ id: '1', enterpriseId: 'e' }))
  vi.mocked(getfirm).mockReturnValue(answer({ id: 'e', auditStatus: 1 }))
  const reload = getUserInfo()
  // Falls into the running reload, whose late answer must not set the enterprise again. The next
  // reload may.
  orderForOneself()
  await reload
  expect(AppStore.firm_info).toBeNull()
  await getUserInfo()
  expect(AppStore.firm_info).toMatchObject({ id: 'e' })
})
