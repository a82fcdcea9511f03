/*
 * Runs `operation` against a fake server and compares what goes out (address, fields, signature)
 * and what comes back (reply, rejection, words shown to the user). The tables hold one row per
 * road or kind of answer, so a road's peculiarities can be read from its row. Signatures contain
 * the user, the session and the time, so the hook before each test sets these and the keys anew,
 * along with the clock and the dialogs. Within one test the steps share that state, and their
 * order counts.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { appConfig, settings } from '@/app/config'
import { globalData } from '@/app/globalData'
import { setSession, setUser } from '@/app/session'
import { timeOf } from '@/common/date'
import { leaveEndedSession } from '@/common/util/legacy'
import { hideToast, modals, open } from '@/platform/dialogs'
import { backLoginPage } from '../loginGuard'
import { md5Text } from '../md5'
import { routerSignature } from '../signatures'
import { failureOf, fakeServer } from '../testing'
import { operation, type OperationTraits, type RoadName } from './operation'
import { inBackground, isSessionRefused, isUnanswered } from './request'

// Vitest lifts these mocks above the imports, so their factories can't use the constants below.
vi.mock('@/common/util/legacy', () => ({ leaveEndedSession: vi.fn() }))
vi.mock('../loginGuard', () => ({ backLoginPage: vi.fn(() => Promise.resolve(true)) }))

/**
 * Two different keys, so that a road which signs with the other one's key gets another digest and
 * fails its row.
 */
const phpKey = '0123456789abcdef0123456789abcdef'
const workKey = 'fedcba9876543210fedcba9876543210'
const { basePath, tenantId } = appConfig
/**
 * The same moment twice: the legacy signature takes it as a number, the others as text.
 */
const now = timeOf('2024-01-05 09:03:07')
const time = '2024-01-05 09:03:07'

let server: ReturnType<typeof fakeServer>

// The function returned at the end runs after each test and gives the real clock back.
beforeEach(() => {
  server = fakeServer()
  localStorage.clear()
  setUser({ id: '7', token: 'secret-token', thirdSession: 'secret-session' })
  setSession('secret-session')
  Object.assign(settings, {
    phpRouterKey: phpKey,
    workOrderRouterKey: workKey,
    legacyKey: { factor: 3, summand: 7, suffix: 'abc' },
  })
  vi.useFakeTimers({ now })
  // Calls to this mock are counted per test, so those of earlier tests have to go.
  vi.mocked(backLoginPage).mockClear()
  globalData.logining = globalData.logining2 = false
  modals.value = []
  hideToast()
  return () => vi.useRealTimers()
})

/** What the user has been told: by a toast, by a modal. */
const told = () => [open.toast?.title, ...modals.value.map(({ content }) => content)].filter(Boolean)

// Digests of the key, the text in the middle column and the key again.
test.each([
  [{ b: 2, image: 'x', a: 1 }, 'a1b2', '9384305AAEA7AA10758C237163604D67'],
  [
    { page_size: 10, page: 1, name: '店', note: '', ok: true, list: ['x', 'y'], gone: undefined },
    'listx,yname店noteoktruepage1page_size10',
    'E59073934355DB3D5EE10F3D4363B03F',
  ],
])('signature of %j', (fields, _text, digest) => expect(routerSignature(fields, phpKey)).toBe(digest))

/**
 * Signed text is each name followed directly by its value, with no separator: `size: 10` gives
 * "size10", and an empty value leaves the bare name, as "empty".
 */
const tenant = `tenant_id${tenantId}`
const timed = `${tenant}timestamp${time}`
/**
 * These roads sign the user's token; the legacy text in the table below has the session under the
 * same name.
 */
const ofUser = 'user_id7user_tokensecret-token'
const php = (text: string) => md5Text(phpKey + text + phpKey).toUpperCase()
const work = (text: string) => md5Text(workKey + text + workKey).toUpperCase()
/** Behind the digest of the digest of 4633479225595933000 (3 times the tenant id and 7) and "abc". */
const legacy = (text: string) => md5Text(`c9d3a4fcf5175f4ddfdfdc9fde40cb46${text}`)

// Most roads sign their fields sorted by name. "course" leaves the method out of the signature,
// "admin" signs it as "method=x.y", "project" sends no signature, and "community" keeps the order
// in which the fields were put together.
test.each<[RoadName, string, string | undefined]>([
  ['php', '/php/router/rest', php(`emptymethodx.ysize10${timed}`)],
  ['course', '/php/router/service', php(`emptysize10${timed}`)],
  [
    'admin',
    '/php/router/admin',
    php(`baseRoute${basePath}/php/router/adminemptymethodmethod=x.ysize10${timed}`),
  ],
  [
    'pellow',
    '/pellow/router/rest',
    php(`baseRoute${basePath}/pellow/router/restemptymethodx.ysize10${timed}`),
  ],
  [
    'signing',
    '/signing/router/rest',
    php(`baseRoute${basePath}/signing/router/restemptymethodx.ysize10${timed}`),
  ],
  ['tutor', '/work/router/rest', php(`baseRoute${basePath}/work/router/restemptymethodx.ysize10${timed}`)],
  ['work', '/work/router/rest', work(`emptymethodx.ysize10${timed}${ofUser}`)],
  ['health', '/php/router/rest', work(`emptymethodx.ysize10${timed}${ofUser}`)],
  ['rental', '/php/router/rest', work(`emptymethodx.ysize10${timed}`)],
  ['project', '/php/router/service', undefined],
  [
    'community',
    '/php/router/rest',
    legacy(`size10emptymethodx.y${tenant}user_id7user_tokensecret-sessiontimestamp${now}`),
  ],
])('%s behaves like every call', async (road, path, sign) => {
  // Frozen, so that writing into the caller's record would throw. The empty text has to be sent,
  // while null has to be dropped.
  const asked = Object.freeze({ size: 10, empty: '', none: null, gone: undefined })
  const call = operation<object>(road, 'x.y')
  const fail = () => failureOf(call(asked))

  server.answer({ code: 0, data: 5 })
  expect(await call(asked)).toEqual({ code: 0, data: 5 })
  const { method, url, query, body } = server.last()
  // Merged, because the fields may travel in the address or in the body, depending on the road.
  const sent = { ...query, ...body }
  expect([method, url, sent.sign]).toEqual(['POST', basePath + path, sign])
  expect(sent).toMatchObject({ method: 'x.y', empty: '', tenant_id: tenantId })
  expect(sent).not.toHaveProperty('none')
  expect(told()).toEqual([])

  const refusal = { code: -1, message: '名额已满', data: null }
  // This answer also serves the background call below, which has to resolve to undefined and show
  // nothing.
  server.answer(refusal)
  expect(await fail()).toEqual(refusal)
  expect(told()).toEqual(['名额已满'])
  // Without this the toast of the first refusal would still be found after the background call.
  hideToast()
  expect(await inBackground(() => call(asked))).toBeUndefined()
  expect(told()).toEqual([])

  // An ended session is a failure of its own kind: it opens the login once, shows no words and
  // doesn't count as unanswered.
  server.answer({ code: 60001, msg: 'expired' })
  const ended = await fail()
  expect([isSessionRefused(ended), isUnanswered(ended)]).toEqual([true, false])
  expect(backLoginPage).toHaveBeenCalledOnce()
  expect(told()).toEqual([])

  server.answer('<h1>Bad Gateway</h1>', 502)
  expect(isUnanswered(await fail())).toBe(true)
  server.goAway()
  expect(isUnanswered(await fail())).toBe(true)
  // Both messages are read together, so the first must still be showing when the second arrives.
  expect(told()).toEqual(['服务器维护中，请稍后再来', '网络正在开小差，请稍后再试'])

  // The loading sign may wait for a timer before it goes, so the timers run first.
  vi.runAllTimers()
  expect(open.loading).toBeUndefined()
  // The user's token and session both begin with the text looked for here, so neither may reach
  // the debug log.
  expect(JSON.stringify(vi.mocked(console.debug).mock.calls)).not.toMatch(/secret-/)
})

const refusal = { code: -1, msg: 'no', data: { price: 9 } }
/**
 * The rejection is this plain text when the body can't be taken as an answer; a refusal rejects
 * with the body itself.
 */
const unreadable = '接口请求出错，请检查手机网络'

// `answer` is the path of the value that ends up in `data`: with "data.info", `{ info: 3 }`
// becomes 3. A list that comes as an object is turned into its values, `{ 2: 1 }` into `[1]`,
// unless `isRecord` keeps it whole.
test.each<[string, RoadName, OperationTraits, unknown, number, unknown]>([
  ['a refusal that the page reads', 'health', { ok: [-1] }, refusal, 200, refusal],
  ['one with any code', 'php', { ok: 'any' }, { code: 77 }, 200, { code: 77 }],
  [
    'an answer elsewhere',
    'course',
    { answer: 'data.info' },
    { code: 0, data: { info: 3 } },
    200,
    { code: 0, data: 3 },
  ],
  ['an answer that is missing', 'course', { answer: 'data.info' }, { code: 0, data: null }, 200, { code: 0 }],
  ['a list without a code', 'rental', { answer: 'list' }, { list: [1] }, 200, { list: [1], data: [1] }],
  [
    'a list as an object',
    'php',
    { answer: 'data.list' },
    { code: 0, data: { list: { 2: 1 } } },
    200,
    { code: 0, data: [1] },
  ],
  [
    'a record that is called a list',
    'rental',
    { answer: 'list', isRecord: true },
    { list: { id: 1 } },
    200,
    { list: { id: 1 }, data: { id: 1 } },
  ],
  ['projects say 200 too', 'project', {}, { code: 200 }, 200, { code: 200 }],
  ['the php routers’ word counts, whatever the status', 'php', {}, { code: '0' }, 500, { code: '0' }],
])('%s', async (_name, road, traits, body, status, reply) => {
  server.answer(body, status)
  // `toEqual` takes an undefined field for a missing one, so the row without an answer also allows
  // `data: undefined`.
  expect(await operation(road, 'x', traits)({})).toEqual(reply)
  expect(told()).toEqual([])
})

// "work" fails on status 500 even with code 0, whereas the table above has "php" succeed with the
// same status.
test.each<[string, RoadName, unknown, number, unknown]>([
  ['work orders: an HTTP error is no answer', 'work', { code: 0, msg: 'ok' }, 500, unreadable],
  ['unless it refuses in words', 'work', refusal, 500, refusal],
  ['a room’s words with an HTTP error refuse', 'rental', { msg: 'no' }, 400, { msg: 'no' }],
  ['a record without a code is no answer', 'php', { data: 1 }, 200, unreadable],
])('%s', async (_name, road, body, status, failure) => {
  server.answer(body, status)
  expect(await failureOf(operation(road, 'x')({}))).toEqual(failure)
})

test('the older community’s ended session is told, and leads home', async () => {
  server.answer({ status: -10086 })
  expect(await failureOf(operation('community', 'x')({}))).toBe('session过期重新登录')
  // Polled, since the call may come only after the rejection has been delivered.
  await vi.waitFor(() => expect(leaveEndedSession).toHaveBeenCalledWith(-10086))
})

test('the user goes along where the operation says so, unless the record names another', async () => {
  // A text as `user` names the field that carries the user's id, here in place of `user_id`.
  const own = operation<{ buyer_id?: string }>('course', 'x', { user: 'buyer_id', method: 'GET' })
  await own()
  expect(server.last()).toMatchObject({ method: 'GET', query: { method: 'x', buyer_id: '7' } })
  await own({ buyer_id: '8' })
  expect(server.last().query.buyer_id).toBe('8')
  // With no id to send, the field is left out altogether.
  setUser({})
  await own()
  expect(server.last().query).not.toHaveProperty('buyer_id')

  await operation<void>('work', 'x', { user: false })()
  expect(server.last().body).not.toHaveProperty('user_id')
})
