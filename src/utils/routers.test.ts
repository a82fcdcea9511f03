/*
 * Runs the request layers against a fake server that keeps each request and gives the same answer
 * until a test changes it. The tests follow the parameters from the caller's record through
 * signing to the address, query or body, then check which answers resolve and which reject. Each
 * test gets a new server, empty storage, user 7, a session, both keys and a stopped clock; the
 * literal digests hold only with exactly these values.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { appConfig, settings } from '@/app/config'
import { setSession, setUser } from '@/app/session'
import { dateFormat } from '@/common/date'
import { open, showLoading } from '@/platform/dialogs'
import * as php from './php'
import * as phpCourse from './phpCourse'
import { projectServiceRequest } from './projectService/request'
import { routerSignature } from './routerSignature'
import { failureOf, fakeServer } from './testing'
import * as workOrderApi from './workOrderApi'

/**
 * The literal digests below are computed with these two keys, so changing a key means computing
 * them again.
 */
const phpRouterKey = '0123456789abcdef0123456789abcdef'
const workOrderRouterKey = 'fedcba9876543210fedcba9876543210'
const tenant_id = appConfig.tenantId
/**
 * The moment at which the clock is stopped below. Both are local time, so the time zone of the
 * machine doesn't matter.
 */
const timestamp = '2024-01-05 09:03:07'
const { basePath } = appConfig
const unreadable = '接口请求出错，请检查手机网络'

let server: ReturnType<typeof fakeServer>

beforeEach(() => {
  server = fakeServer()
  localStorage.clear()
  setUser({ id: '7', token: 'utok' })
  setSession('secret-session')
  Object.assign(settings, { phpRouterKey, workOrderRouterKey })
  // Months count from 0, so this is 5 January. The faked timers also hold back delayed work until
  // a test runs it.
  vi.useFakeTimers({ now: new Date(2024, 0, 5, 9, 3, 7) })
  // Vitest runs a returned function after each test, which gives the real clock back.
  return () => vi.useRealTimers()
})

// Digests of the key, the text in the middle column and the key again.
test.each([
  [{ b: 2, image: 'x', a: 1 }, 'a1b2', '9384305AAEA7AA10758C237163604D67'],
  [
    { page_size: 10, page: 1, name: '店', note: '', ok: true, list: ['x', 'y'], gone: undefined },
    'listx,yname店noteoktruepage1page_size10',
    'E59073934355DB3D5EE10F3D4363B03F',
  ],
])('signature of %j', (params, _text, digest) => {
  // The middle column is only for reading. Sorting puts a1 before b2, and page1 before page_size10
  // because the digit 1 sorts before the underscore. The empty note still counts by its name;
  // image and the undefined field don't.
  expect(routerSignature(params, phpRouterKey)).toBe(digest)
})

test('php: signs with the router that it takes out again, and keeps the caller’s record', async () => {
  const params = { method: 'User.a', baseRoute: php.prevPath.WORK, isGetIdAuto: true }
  // The second round uses the same record: had the first one removed baseRoute from it, the
  // address or the signature would now differ.
  for (const _ of [1, 2]) {
    await php.phpRequest(params, 'POST')
    const signed = { method: 'User.a', user_id: '7', tenant_id, timestamp }
    // The signature covers baseRoute although the body doesn't carry it. This match tolerates
    // further fields, so its absence is checked separately.
    expect(server.last()).toMatchObject({
      method: 'POST',
      url: `${basePath}/work/router/rest`,
      headers: { 'third-session': 'secret-session', 'client-type': 'APP' },
      body: { ...signed, sign: php.md5Data({ ...signed, baseRoute: php.prevPath.WORK }) },
    })
    expect(server.last().body).not.toHaveProperty('baseRoute')
  }
})

test('php: the admin router takes the operation in its query', async () => {
  await php.phpRequest({ method: 'method=education.list', baseRoute: php.prevPath.PHPADAIN, page: 1 })
  expect(server.last().url).toBe(`${basePath}/php/router/admin`)
  // The prefix method= is cut from the operation, and the number 1 arrives as text. The comparison
  // is exact: without isGetIdAuto no user_id is added, though a user is signed in.
  expect(server.last().query).toEqual({
    method: 'education.list',
    page: '1',
    tenant_id,
    timestamp,
    sign: expect.any(String),
  })
})

test('lists and records travel as they are signed', async () => {
  await php.phpRequest({ method: 'a', ids: [1, 2], lines: [{ id: 1 }] })
  const { sign, ...query } = server.last().query
  expect(query).toMatchObject({ ids: '1,2', lines: '[{"id":1}]' })
  // Signing the received texts again must give the same digest, which fails if a list is signed in
  // one form and sent in another.
  expect(sign).toBe(php.md5Data(query))
})

test('without a user the course router still gets the flag', async () => {
  setUser({})
  await php.phpRequest({ method: 'a', isGetIdAuto: true })
  // This layer takes the flag out and adds no user_id. The array also fixes the order in which the
  // fields are sent.
  expect(Object.keys(server.last().query)).toEqual(['method', 'timestamp', 'tenant_id', 'sign'])
  await phpCourse.phpRequest('method=b', { isGetIdAuto: true })
  expect(server.last().query).toMatchObject({ method: 'b', isGetIdAuto: 'true' })
  expect(server.last().query).not.toHaveProperty('user_id')
})

const course = () => phpCourse.phpRequest('method=a')
const project = () => projectServiceRequest({ params: { method: 'a' } })
const plain = () => php.phpRequest({ method: 'a' })
const page = '<h1>Bad Gateway</h1>'
/**
 * What an answer that is no record becomes: the HTTP status serves as its code.
 */
const told = (code: number) => ({ code, msg: unreadable, data: undefined })

// The last column is given only where the expected value isn't the body itself. The layers judge
// differently: code -1 rejects for php but resolves for the other three, and php accepts the text
// '0' even with status 500, yet rejects an answer without a code.
test.each<[string, () => Promise<unknown>, unknown, number, 'succeeds' | 'fails', unknown?]>([
  ['php', plain, { code: '0', data: 1 }, 500, 'succeeds'],
  ['php', plain, { code: -1, msg: 'no' }, 200, 'fails'],
  ['php', plain, { data: 1 }, 200, 'fails'],
  ['php', plain, page, 502, 'fails', told(502)],
  ['course', course, { code: -1, msg: 'no' }, 200, 'succeeds'],
  ['course', course, { code: 1, msg: 'no' }, 200, 'fails'],
  ['project', project, { code: -1, msg: 'no' }, 500, 'succeeds'],
  ['project', project, page, 502, 'succeeds', told(502)],
  ['work order', workOrderApi.getOrderRecord, { code: -1 }, 200, 'succeeds'],
])('%s: %s answered with %j and status %i %s', async (_name, call, body, status, outcome, value = body) => {
  server.answer(body, status)
  if (outcome === 'succeeds') expect(await call()).toEqual(value)
  else expect(await failureOf(call())).toEqual(value)
  // Closing the mask may wait for a timer, and faked timers don't run by themselves.
  vi.runAllTimers()
  expect(open.loading).toBeUndefined()
})

test('a dead line fails every layer with the transfer’s failure', async () => {
  server.goAway()
  for (const call of [plain, course, project, workOrderApi.getOrderRecord])
    expect(await failureOf(call())).toEqual({ errMsg: 'request:fail Failed to fetch' })
})

test('work order: posts the signed record without session headers', async () => {
  await workOrderApi.workGoodsAddCart()
  // fedc...3210 methodOrderMatching.cart_CartCmd tenant_id1544493075198644224 timestamp2024-01-05 09:03:07
  // user_id7 user_tokenutok fedc...3210, without the blanks between them
  expect(server.last()).toEqual({
    method: 'POST',
    url: `${basePath}/work/router/rest`,
    query: {},
    headers: { 'Content-Type': 'application/json' },
    body: {
      method: 'OrderMatching.cart_CartCmd',
      tenant_id,
      timestamp,
      user_id: '7',
      user_token: 'utok',
      sign: '621D997D787BDBE33B0695D0988D6B3A',
    },
  })

  // This operation goes to the other router. The caller's tenant_id stays, and the flag keeps
  // user_id out but not user_token.
  await workOrderApi.skinCheck({ isDisabledUserId: true, tenant_id: '5' })
  expect(server.last()).toMatchObject({
    url: `${basePath}/php/router/rest`,
    body: { tenant_id: '5', user_token: 'utok' },
  })
  expect(server.last().body).not.toHaveProperty('user_id')
  expect(server.last().body).not.toHaveProperty('isDisabledUserId')

  server.answer({ code: 0 }, 500)
  // Here the HTTP status decides before the code does: 500 rejects with the whole reply, even
  // though its code is 0.
  expect(await failureOf(workOrderApi.getCartList())).toMatchObject({ status: 500, data: { code: 0 } })
})

test('project: the signed-in user replaces the caller’s, and another call’s mask stays', async () => {
  // A mask of another caller is open during the request, so the request may close only its own.
  const hide = showLoading('别处')
  await projectServiceRequest({ params: { method: 'a', user_id: '1' }, method: 'POST' })
  vi.runAllTimers()
  expect(open.loading).toBe('别处')
  hide()
  expect(server.last().body).toEqual({ method: 'a', user_id: '7', tenant_id })
  await projectServiceRequest({ params: { method: 'a', user_id: '1' }, isGetIdAuto: false })
  expect(server.last().query.user_id).toBe('1')
})

test('no layer writes a token or the session to the console', async () => {
  await php.phpRequest({ method: 'a', user_token: 'secret-token' })
  await phpCourse.phpRequest('method=a', { user_token: 'secret-token' })
  await projectServiceRequest({ params: { user_token: 'secret-token' } })
  // The fake server has replaced console.debug, so its calls can be read here. Session and tokens
  // share the prefix secret-, so one pattern finds both. projectServiceRequest hands its
  // parameters to log.debug whole, so the token has to be kept out behind that call.
  expect(JSON.stringify(vi.mocked(console.debug).mock.calls)).not.toMatch(/secret-/)
})

test('dates', () => {
  const date = new Date(2024, 0, 5, 9, 3, 7)
  expect(dateFormat('YYYY-mm-dd HH:MM:SS', date)).toBe(timestamp)
  // Doubled letters pad to two digits, single ones don't: 09:03:07 becomes 9:3:7. Small m is the
  // month, capital M the minute.
  expect(dateFormat('Y-m-d H:M:S', date)).toBe('2024-1-5 9:3:7')
  expect(php.getRealTime(date.getTime() / 1000, true, true)).toBe('2024/01/05 09:03:07')
})
