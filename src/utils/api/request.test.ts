/*
 * Runs `request`, its wrappers and `uploadFile` against a prepared `fetch`, and checks what the
 * caller gets, what the user is told and whether the login page opens. Dialogs, page changes and
 * the login guard are mocked, while causes, HTTP handling and the reading of replies run for real.
 * A test sets the reply first, then makes the call, then reads the recorded mock calls. The
 * session latches, `localStorage` and the page stack are shared between tests, and time is a fake
 * clock that moves only when a test advances it.
 */
import { beforeEach, describe, expect, test, vi } from 'vitest'
import { globalData } from '@/app/globalData'
import { setUser } from '@/app/session'
import { setStoreValue } from '@/app/store'
import { showLoading, showModal } from '@/platform/dialogs'
import { back, type Page } from '@/platform/pages'
import { stack } from '@/platform/pages/stack'
import { setStorage } from '@/platform/storage'
import { backLoginPage } from '../loginGuard'
import { attempt, gatewayUrl, inBackground, request, withoutMask } from './request'
import { call as namedCall } from './shared'
import { uploadFile } from './upload'

// The dialog is confirmed at once, so whatever `request` does after a confirmation runs without
// further help. `showLoading` has to return a function, because `request` calls it to take the
// mask away.
vi.mock('@/platform/dialogs', () => ({
  showModal: vi.fn(() => Promise.resolve({ confirm: true, cancel: false, content: '' })),
  showLoading: vi.fn(() => () => {}),
}))
// With `canGoBack` fixed to true, going back from a refused goods page depends only on the address
// and the page that asked.
vi.mock('@/platform/pages', () => ({ back: vi.fn(() => Promise.resolve()), canGoBack: () => true }))
// True means that the user was led to the login page, so the latch in `openLogin` stays closed
// until its timer runs out.
vi.mock('../loginGuard', () => ({ backLoginPage: vi.fn(() => Promise.resolve(true)) }))

const server = vi.fn<(url: string, init: RequestInit) => Promise<Response>>()

/**
 * Builds a new `Response` for each call, since a body can be read only once and several tests call
 * repeatedly. A string goes out as it is, which allows empty bodies and HTML.
 */
const answer = (body: unknown, status = 200) =>
  server.mockImplementation(() =>
    Promise.resolve(new Response(typeof body === 'string' ? body : JSON.stringify(body), { status })),
  )

const shown = () => vi.mocked(showModal).mock.calls.map(([options]) => options.content)
/**
 * Turns a rejection into a plain value, so that one `toEqual` covers texts, reply objects and the
 * word for success.
 */
const failure = (call: Promise<unknown>) =>
  call.then(
    () => 'succeeded',
    (value: unknown) => value,
  )

beforeEach(() => {
  vi.clearAllMocks()
  vi.useFakeTimers()
  vi.stubGlobal('fetch', server)
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  localStorage.clear()
  // A test may end before the 2000 ms of a latch have passed on its fake clock. A latch left
  // closed would swallow the login redirect that the next test expects.
  globalData.logining = globalData.logining2 = false
  // Vitest runs a function returned from `beforeEach` as the teardown of that test.
  return () => vi.useRealTimers()
})

describe('replies', () => {
  const refusal = { code: 1, msg: '库存不足', data: null }
  // Columns: name, method, address, body, HTTP status, what the call fails with, and the message
  // shown. The last two differ on purpose: a 404 without a body fails with the Chinese text in any
  // language while the message is translated, and a failed order has "buy" in front of its message
  // only.
  const cases: [string, string, string, unknown, number, unknown, string | undefined][] = [
    ['success', 'get', '/x', { code: 0, data: 1 }, 200, 'succeeded', undefined],
    ['the text 200 is success', 'get', '/x', { code: '200', data: 1 }, 200, 'succeeded', undefined],
    ['a refusal', 'get', '/x', refusal, 200, refusal, '库存不足'],
    [
      '404',
      'get',
      '/x',
      '',
      404,
      '接口请求出错，请检查手机网络',
      'Interface request error, please check the mobile network',
    ],
    [
      '502',
      'get',
      '/x',
      '',
      502,
      '服务器维护中，请稍后再来',
      'The server is under maintenance, please come back later',
    ],
    ['a refusal with 404', 'get', '/x', refusal, 404, 'error:库存不足', 'error:库存不足'],
    ['another status with a message', 'get', '/x', { msg: 'down' }, 500, 'error:down', 'error:down'],
    [
      'one with path and error',
      'get',
      '/x',
      { path: '/x', error: 'Bad' },
      400,
      'error:/x Bad',
      'error:/x Bad',
    ],
    ['a failed order', 'POST', '/mallapi/orderinfo/new', { msg: 'no' }, 500, 'error:no', 'buyerror:no'],
    ['an empty code', 'get', '/x', { code: '', msg: 'odd' }, 200, { code: '', msg: 'odd' }, 'odd'],
    ['no code', 'get', '/x', { code: null, msg: 'odd' }, 200, { code: null, msg: 'odd' }, 'odd'],
    [
      'a page instead of a reply',
      'get',
      '/x',
      '<html>',
      200,
      '接口请求出错，请检查手机网络',
      'The network is wandering, please try again later',
    ],
  ]
  test.each(cases)('%s', async (_, method, url, body, status, result, modal) => {
    // English makes visible which texts follow the language and which failure values stay Chinese.
    setStorage('lang', 'en')
    answer(body, status)
    expect(await failure(request(url, method))).toEqual(result)
    expect(shown()).toEqual(modal === undefined ? [] : [modal])

    // The same call with `showModal` false must fail with the same value, but silently.
    vi.mocked(showModal).mockClear()
    expect(await failure(request(url, method, undefined, false, {}, false))).toEqual(result)
    expect(shown()).toEqual([])
  })
})

test('without a network the user is told in words', async () => {
  server.mockRejectedValue(new TypeError('Failed to fetch'))
  expect(await failure(request('/x', 'get'))).toBe('接口请求出错：request:fail Failed to fetch')
  expect(shown()).toEqual(['网络正在开小差，请稍后再试'])
})

test('pages that ask anew as the phone is taken up say only that a change got lost', async () => {
  server.mockRejectedValue(new TypeError('Failed to fetch'))
  // After this event a lost GET goes untold, while a lost POST is still reported, because the user
  // has to know that a change may not have arrived.
  document.dispatchEvent(new Event('visibilitychange'))
  await failure(request('/x', 'get'))
  expect(shown()).toEqual([])
  await failure(request('/x', 'post'))
  expect(shown()).toEqual(['网络正在开小差，请稍后再试'])
})

test('a refused goods page goes back when its message is confirmed, if it is still in front', async () => {
  answer({ code: 1, msg: '已下架' })
  const refused = failure(request('/mallapi/goodsspu/1', 'get'))
  // The request above began before this page was put on the stack, so its message is shown but
  // doesn't lead back. The second request below starts with the page in front, and does.
  stack.value = [{} as Page]
  await refused
  // `request` doesn't wait for its dialog, so the confirmation is handled after the call has
  // failed. Running the timers lets a `back` happen before its absence is checked.
  await vi.runAllTimersAsync()
  expect(showModal).toHaveBeenCalledOnce()
  expect(back).not.toHaveBeenCalled()

  await failure(request('/mallapi/goodsspu/1', 'get'))
  await vi.runAllTimersAsync()
  expect(back).toHaveBeenCalledOnce()
})

test('what a server answers a page that has been left is told to nobody', async () => {
  answer({ code: 1, msg: '已下架' })
  stack.value = [{} as Page]
  const refused = failure(request('/x', 'get'))
  // Pages are told apart by identity: an equal but new object counts as another page. The call
  // still fails; only its message is dropped.
  stack.value = [{} as Page]
  await refused
  expect(shown()).toEqual([])
})

test('nobody is told what was asked by a user who has left', async () => {
  stack.value = [{} as Page]
  setUser({ id: '1' })
  answer({ code: 1, msg: 'late' })
  const ends = ['get', 'post'].map((method) => failure(request('/x', method)))
  // Both calls are under way when the user changes, so they end as "user left" and show nothing,
  // the POST included. The call made afterwards belongs to the new user and is told as usual.
  setUser({ id: '2' })
  expect(await Promise.all([...ends, failure(request('/x', 'get'))])).toEqual([
    '接口请求出错：request:fail user left',
    '接口请求出错：request:fail user left',
    { code: 1, msg: 'late' },
  ])
  expect(shown()).toEqual(['late'])
})

test('a burst of expired sessions leads to the login page once; a missing login has a latch of its own', async () => {
  answer({ code: 60001 })
  const burst = await Promise.all([1, 2, 3].map(() => failure(request('/x', 'get'))))
  expect(burst).toEqual(Array(3).fill('session过期重新登录'))
  // An upload shares the latch of expired sessions, so the count stays at one.
  expect(await failure(uploadFile({ file: 'data:text/plain,a' }))).toBe('session过期重新登录')
  expect(backLoginPage).toHaveBeenCalledTimes(1)

  // 60003 closes `logining2`, not `logining`, and so gets through although the first latch is
  // still closed.
  answer({ code: 60003 })
  expect(await failure(request('/x', 'get'))).toBe('请先登录商城')
  expect(backLoginPage).toHaveBeenCalledTimes(2)

  // Exactly `latchTime`: both latches open again, and the next refusal leads to the login page a
  // third time.
  vi.advanceTimersByTime(2000)
  answer({ code: 60002 }, 401)
  await failure(request('/x', 'get'))
  expect(backLoginPage).toHaveBeenCalledTimes(3)
  expect(shown()).toEqual([])
})

const tap = () => window.dispatchEvent(new Event('click'))
const call = () => attempt(request('/x', 'get'))
const wait = (ms: number) => new Promise((done) => setTimeout(done, ms))

/** A call that succeeds after five seconds. */
const slowCall = () => {
  // Holds for one call only; the next one falls back to the reply set by `answer`, here the
  // refused session. So just the second call of a chain is refused.
  server.mockImplementationOnce(() => wait(5000).then(() => new Response('{"code":0}')))
  return call()
}

// Columns: name, the expected `forceLogin`, and the work. A call counts as the answer to a tap if
// the tap started its chain or came shortly before: 500 ms after is accepted, 3000 ms is not.
test.each<[string, boolean, () => Promise<unknown>]>([
  ['what a page loads by itself', false, call],
  ['a tap', true, () => (tap(), call())],
  ['a tap’s second call, after a slow first one', true, () => (tap(), slowCall().then(call))],
  [
    'a page’s second call, with a tap in between',
    false,
    () => {
      // The page's call starts at 0 ms, the tap falls at 4500 and the reply comes at 5000. The
      // second call is only 500 ms younger than the tap, yet it continues the page's own chain, so
      // it mustn't force the login page.
      const loaded = slowCall().then(call)
      return wait(4500).then(() => (tap(), loaded))
    },
  ],
  ['a number that settles after the tap', true, () => (tap(), wait(500).then(call))],
  ['a timer long after the tap', false, () => (tap(), wait(3000).then(call))],
  ['background work after a tap', false, () => (tap(), inBackground(call))],
])('a session refused to %s forces the login page: %s', async (_, forceLogin, work) => {
  // Back from another app, where earlier taps count no more.
  document.dispatchEvent(new Event('visibilitychange'))
  answer({ code: 60003 })
  const done = work()
  // Must come before `done` is awaited, since the waits stand still on the fake clock. 9000 ms
  // outlasts the longest of them, 5000.
  await vi.advanceTimersByTimeAsync(9000)
  await done
  expect(backLoginPage).toHaveBeenCalledExactlyOnceWith({ forceLogin })
})

test('a refusal that led nowhere doesn’t mute the next one', async () => {
  answer({ code: 60001 })
  // The first redirect leads nowhere, which opens the latch at once. The second call leads to the
  // login page and closes it, so the third is muted: two calls in all.
  vi.mocked(backLoginPage).mockResolvedValueOnce(false)
  await call()
  await call()
  await call()
  expect(backLoginPage).toHaveBeenCalledTimes(2)
})

test('work in the background stays there after its first call, and what follows it does not', async () => {
  answer({ code: 1, msg: 'no' })
  const twice = async () => {
    // The mask is asked for explicitly, so its absence below comes from the surrounding cause and
    // not from the argument.
    await attempt(request('/x', 'post', {}, true))
    await attempt(request('/x', 'post', {}, true))
  }
  await inBackground(twice)
  // The counts add up over the test, as masks and then messages: none in the background, two
  // messages without a mask, then two more of each.
  expect([showLoading, showModal].map((shown) => vi.mocked(shown).mock.calls.length)).toEqual([0, 0])
  await withoutMask(twice)
  expect([showLoading, showModal].map((shown) => vi.mocked(shown).mock.calls.length)).toEqual([0, 2])
  await twice()
  expect([showLoading, showModal].map((shown) => vi.mocked(shown).mock.calls.length)).toEqual([2, 4])
  expect(showLoading).toHaveBeenCalledWith('加载中', true)
})

test('only the gateway learns the session', async () => {
  setStorage('third_session', 'secret-token')
  answer({ code: 0 })
  await request('/x', 'get')
  // `request` builds the same headers for every address, so this checks that the session, and even
  // an `Authorization` handed in by the caller, is removed further down the road.
  await request('https://elsewhere.example/x', 'get', {}, false, { Authorization: 'Basic a' })
  const [own, other] = server.mock.calls.map(([, init]) => init)
  expect(own).toMatchObject({ credentials: 'include', headers: { 'third-session': 'secret-token' } })
  expect(other!.credentials).toBe('omit')
  expect(JSON.stringify(other)).not.toMatch(/secret-token|Basic/)
})

test('a request says who asks and where, and leaves out null parameters', async () => {
  setStorage('lang', 'zh-HK')
  setStorage('third_session', 'secret-token')
  setStorage('user_location', { latitude: 23.1, longitude: 113.2, address_code: { city_code: '156440100' } })
  setStoreValue('firm_info', { id: 'F1' })
  answer({ code: 0 })
  const data = { a: null, b: '', c: 0 }
  await request('/x', 'get', data, false, { 'client-type': 'H5' })
  const [url, init] = server.mock.calls[0]!
  expect(url.endsWith('/x?b=&c=0')).toBe(true)
  // `request` deletes null entries from the very object it was given; empty strings and zeros
  // stay.
  expect(data).toEqual({ b: '', c: 0 })
  expect(init.headers).toMatchObject({
    'Accept-Language': 'zh-HK',
    'client-type': 'H5',
    'enterprise-id': '',
    'third-session': 'secret-token',
    longitude: '113.2',
    cityCode: '156440100',
  })
  // The firm was stored before the first call, but its id is sent only while `TabsNum` is 1.
  setStoreValue('TabsNum', 1)
  await request('/x', 'post', { password: 'hidden-word' })
  expect(server.mock.calls[1]![1].headers).toMatchObject({ 'enterprise-id': 'F1' })
  const logged = JSON.stringify(vi.mocked(console.debug).mock.calls)
  expect(logged).not.toMatch(/secret-token|hidden-word/)
})

// Unlike `request` itself, a function made by `call` must leave the caller's object alone: the
// null is missing from the body but still in the form.
test('a call leaves the form that it sends as it is', async () => {
  answer({ code: 0 })
  const form = { name: '小满', birthday: null }
  await namedCall('/x', 'post')(form)
  expect(server.mock.calls[0]![1].body).toBe('{"name":"小满"}')
  expect(form).toEqual({ name: '小满', birthday: null })
})

test('an address is absolute when its scheme stands within the first ten characters', () => {
  const base = gatewayUrl('')
  expect(gatewayUrl('https://a.b/c')).toBe('https://a.b/c')
  // Here "://" stands at index 9, the last that counts as absolute. One digit more puts it at 10,
  // and the base path is set in front.
  expect(gatewayUrl('123456789://a')).toBe('123456789://a')
  expect(gatewayUrl('1234567890://a')).toBe(`${base}1234567890://a`)
})

// Columns: name, body, status, failure value and message. Uploads differ from `request` in that
// code 200 is no success and an empty body fails without a message.
test.each([
  ['stored', { code: 0, data: 'u', link: 'u' }, 200, 'succeeded', undefined],
  ['code 200 is a failure here', { code: 200, msg: 'no' }, 200, 'no', 'no'],
  ['an empty body', '', 200, '', undefined],
  [
    'a page instead of a reply',
    '<html>',
    200,
    '接口请求出错，请检查手机网络',
    '接口请求出错，请检查手机网络',
  ],
  ['a server fault', { path: '/p', error: 'E' }, 500, '错误：/p E', '错误：/p E'],
])('upload: %s', async (_, body, status, result, modal) => {
  // An upload uses `fetch` twice, first to read the file behind its `blob:` address and then to
  // send it. Only the second gets the reply under test.
  server.mockImplementation((url) =>
    Promise.resolve(
      url.startsWith('blob:')
        ? new Response('file')
        : new Response(typeof body === 'string' ? body : JSON.stringify(body), { status }),
    ),
  )
  expect(await failure(uploadFile({ file: 'blob:1' }))).toEqual(result)
  expect(shown()).toEqual(modal === undefined ? [] : [modal])
})
