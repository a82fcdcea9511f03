/*
 * Checks when a repeated call goes out at once and when the user is asked first. A test makes a
 * first call whose answer is taken, refused or lost, then repeats it and looks at the requests
 * that reached the fake server and the dialogs that were opened. Server, user, dialogs and page
 * stack are shared by the helpers and set anew before each test, so a request left unanswered in
 * one doesn't raise a question in the next.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { setUser } from '@/app/session'
import { modals } from '@/platform/dialogs'
import type { Page } from '@/platform/pages'
import { stack } from '@/platform/pages/stack'
import { confirmClock, failureOf, fakeServer } from '../testing'
import { creating, isDeclined } from './creating'
import { attempt, inBackground, type Params } from './request'
import { call } from './shared'
import { tenantRequest } from './tenant'

vi.mock('../loginGuard', () => ({ backLoginPage: vi.fn(() => Promise.resolve(true)) }))

const comment = creating('comment', call('/comment', 'post'))
/**
 * Only `orderIds` is compared: `{ orderIds: ['1'], title: '甲' }` and the same with '乙' both become
 * `[{"orderIds":["1"]}]`, so the second counts as a repeat.
 */
const invoice = creating('invoice', call('/invoice', 'post'), { by: ['orderIds'], question: 'own question' })
const shop = creating('shop', (params: object) => tenantRequest('/mall/shopapply', 'post', { ...params }))

let server: ReturnType<typeof fakeServer>
beforeEach(() => {
  server = fakeServer()
  localStorage.clear()
  setUser({ id: '7' })
  modals.value = []
  stack.value = [{} as Page]
  // Runs after each test and puts back `navigator.onLine`, which `offline` replaces.
  return () => vi.restoreAllMocks()
})

const question = () => modals.value.find(({ once }) => !once)
/** Makes the first attempt and closes what it was told. */
async function begin(first: () => Promise<unknown>) {
  // The order matters: the first call must have ended under the answer that the case has set
  // before the server is told to accept, and its messages must be gone before a question is looked
  // for.
  await failureOf(first())
  modals.value = []
  server.answer({ code: 0 })
}

/**
 * A null field drops out of what is compared, so `parentId: null` and no `parentId` are the same
 * comment.
 */
const text = { articleId: 1, content: '好', parentId: null }
const lost = () => server.goAway()
function offline() {
  server.goAway()
  vi.spyOn(navigator, 'onLine', 'get').mockReturnValue(false)
}
// A row without a fifth entry expects the repeat to go out unasked. The HTTP status alone doesn't
// decide: 502 with code 1 is a refusal and clears the note, while an empty 502, or code 500 in the
// body, leaves it open. `comment({})` and `shop({})` have equal contents and differ only by name;
// a record with an `id` is never noted.
test.each<[string, () => void, () => Promise<unknown>, () => Promise<unknown>, string?]>([
  ['taken', () => {}, () => comment({ ...text }), () => comment({ ...text })],
  ['refused', () => server.answer({ code: 1, msg: '敏感词' }), () => comment(text), () => comment(text)],
  ['refused with 400', () => server.answer({ msg: '标题有误' }, 400), () => invoice({}), () => invoice({})],
  ['refused with 500', () => server.answer({ msg: '标题有误' }, 500), () => invoice({}), () => invoice({})],
  [
    'refused with 502',
    () => server.answer({ code: 1, msg: '标题有误' }, 502),
    () => invoice({}),
    () => invoice({}),
  ],
  ['kept on a phone that was offline', offline, () => comment(text), () => comment(text)],
  ['offline, for the tenant', offline, () => shop({}), () => shop({})],
  ['sent without a session', () => server.answer({ code: 60001 }), () => comment(text), () => comment(text)],
  ['lost', lost, () => comment(text), () => comment({ ...text }), 'calls.maybeSent'],
  [
    'ended by a fault',
    () => server.answer('', 502),
    () => comment(text),
    () => comment(text),
    'calls.maybeSent',
  ],
  [
    'ended by a fault that names itself',
    () => server.answer({ path: '/comment', error: 'Internal Server Error', message: 'null' }, 500),
    () => comment(text),
    () => comment(text),
    'calls.maybeSent',
  ],
  [
    'answered by a server that had failed itself',
    () => server.answer({ code: 500, msg: 'Read timed out' }),
    () => comment(text),
    () => comment(text),
    'calls.maybeSent',
  ],
  [
    'the same with its HTTP status',
    () => server.answer({ code: 500, msg: 'Read timed out' }, 500),
    () => comment(text),
    () => comment(text),
    'calls.maybeSent',
  ],
  [
    'given up by the gateway, in words',
    () => server.answer({ msg: 'upstream timeout' }, 504),
    () => comment(text),
    () => comment(text),
    'calls.maybeSent',
  ],
  [
    'given up by the gateway, which repeats its status',
    () => server.answer({ code: 504, msg: 'upstream timeout' }, 504),
    () => comment(text),
    () => comment(text),
    'calls.maybeSent',
  ],
  ['lost, and then another text', lost, () => comment(text), () => comment({ ...text, content: '再来' })],
  ['lost, and then another call', lost, () => comment({}), () => shop({})],
  ['lost, and then a change', lost, () => comment({ id: 3 }), () => comment({ id: 3 })],
  [
    'lost, and then the same in other words',
    lost,
    () => invoice({ orderIds: ['1'], title: '甲' }),
    () => invoice({ orderIds: ['1'], title: '乙' }),
    'own question',
  ],
  ['lost, for other orders', lost, () => invoice({ orderIds: ['1'] }), () => invoice({ orderIds: ['2'] })],
  ['lost on the way to the tenant', lost, () => shop({ a: 1 }), () => shop({ a: 1 }), 'calls.maybeSent'],
  ['refused by the tenant', () => server.answer({ msg: 'no' }, 400), () => shop({}), () => shop({})],
])('after one that was %s', async (_, answer, first, second, asked) => {
  answer()
  await begin(first)
  // Not awaited yet: where a question is due, the call stays pending until the dialog is answered
  // below.
  const done = failureOf(second())
  await vi.waitFor(() => expect(asked ? question() : server.sent.length === 2).toBeTruthy())
  expect(question()?.content).toBe(asked)
  question()?.answer('confirm')
  expect(await done).toBe('succeeded')
  expect(server.sent).toHaveLength(2)
  // Its answer has come: the same on purpose is another one.
  expect(await failureOf(second())).toBe('succeeded')
})

test('an answer without the number that the record is found by counts as none', async () => {
  const book = (room: object) => call<Params, { no?: string }>('/room', 'post')({ ...room })
  const room = creating('room', book, { numberIn: ({ data }) => data.no })
  server.answer({ code: 0, data: {} })
  // The server did accept, but without `no` the call rejects and the note stays, so the repeat has
  // to ask.
  expect(await failureOf(room({}))).toBe('incomplete answer')
  expect(modals.value).toHaveLength(1)
  modals.value = []
  server.answer({ code: 0, data: { no: 'R1' } })
  const again = failureOf(room({}))
  await vi.waitFor(() => expect(question()).toBeTruthy())
  question()!.answer('confirm')
  expect(await again).toBe('succeeded')
})

test('who declines ends the call quietly, and is asked the next time', async () => {
  lost()
  await begin(() => comment(text))
  // Closing the dialog without a button counts as declining. Neither way clears the note, so the
  // second round asks again.
  for (const button of ['cancel', undefined] as const) {
    const again = failureOf(comment(text))
    await vi.waitFor(() => expect(question()).toBeTruthy())
    question()!.answer(button)
    expect(isDeclined(await again)).toBe(true)
  }
  expect(server.sent).toHaveLength(1)
  expect(modals.value).toEqual([])
})

test('nobody is asked in the background, over another page, for another user, or a day later', async () => {
  lost()
  await begin(() => comment(text))
  await inBackground(() => comment(text))
  // The page is replaced while `/before` is still under way, so the comment starts from a page
  // that is no longer in front and is turned down without a question.
  const late = attempt(call('/before', 'get')().then(() => comment(text)))
  stack.value = [{} as Page]
  await late
  expect([server.sent.map(({ method }) => method), modals.value]).toEqual([['POST', 'GET'], []])

  // Notes belong to one user: user 8 sends unasked although 7's note is still open. Back as 7,
  // that note is 25 hours old and past its one day.
  setUser({ id: '8' })
  await comment(text)
  setUser({ id: '7' })
  vi.useFakeTimers({ now: Date.now() + 25 * 60 * 60 * 1000 })
  confirmClock()
  await comment(text)
  vi.useRealTimers()
  // The lost comment, `/before`, user 8's comment and the late one of user 7.
  expect(server.sent).toHaveLength(4)
})
