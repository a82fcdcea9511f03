/*
 * Runs httpRequest against a mocked fetch under fake timers, to pin down when a request is
 * repeated, when it times out and how the server's date corrects the client's clock. `server`
 * stands for the network, `turn` locks and unlocks the phone, and `ask` folds both outcomes into
 * one value, the status or the `errMsg`. `seen` is shared by all tests, so one that hides the page
 * has to show it again.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { isTimeTold, onTimeDoubted, serverTime } from './clock'
import { httpRequest, type HttpFailure } from './http'

const server = vi.fn<(url: string, init: RequestInit) => Promise<Response>>()
const answer = () => Promise.resolve(new Response('{"code":0}'))
/** Never answers; ends with the time limit, as a browser's own call does. */
const silence = (_: string, { signal }: RequestInit) =>
  new Promise<Response>((_, reject) =>
    signal!.addEventListener('abort', () => reject(new DOMException('aborted', 'AbortError'))),
  )
const refused = () => Promise.reject(new TypeError('Failed to fetch'))

let seen: DocumentVisibilityState = 'visible'
function turn(state: DocumentVisibilityState) {
  seen = state
  document.dispatchEvent(new Event('visibilitychange'))
}

beforeEach(() => {
  vi.useFakeTimers()
  vi.stubGlobal('fetch', server)
  vi.spyOn(document, 'visibilityState', 'get').mockImplementation(() => seen)
})
afterEach(() => {
  // Drops the behaviour and the counted calls, so that each test counts from zero.
  server.mockReset()
  vi.useRealTimers()
})

/**
 * Failures are handled here at once: a test can let the time run before it awaits the result,
 * without an unhandled rejection.
 */
const ask = (method: string, traits: { reads?: true; changes?: true; fresh?: true } = {}) =>
  httpRequest({ url: '/x', method, ...traits }).then(
    ({ status }) => status,
    ({ errMsg }: HttpFailure) => errMsg,
  )

test.each<[string, string, typeof silence, boolean, number | string, number]>([
  ['a question whose time ran out on a locked phone', 'get', silence, true, 200, 2],
  ['one that the phone cut off', 'get', refused, true, 200, 2],
  ['one that nobody answers', 'get', silence, false, 'request:fail timeout', 1],
  ['one that fails on a phone in use', 'get', refused, false, 'request:fail Failed to fetch', 1],
  ['what changes something is never repeated', 'post', silence, true, 'request:fail timeout', 1],
])('%s', async (_, method, first, locked, outcome, times) => {
  // Only the first call meets the trouble; a second one would get 200, so a wrong repetition shows
  // in the outcome too.
  server.mockImplementationOnce(first).mockImplementation(answer)
  const result = ask(method)
  if (locked) turn('hidden')
  // Exactly the default limit: a silent call is aborted now, while a refused one on a locked phone
  // already waits for the page to return.
  await vi.advanceTimersByTimeAsync(60_000)
  if (locked) turn('visible')
  expect(await result).toBe(outcome)
  expect(server).toHaveBeenCalledTimes(times)
})

test('a phone that slept unseen asks again, and then believes the network', async () => {
  server.mockImplementation(silence)
  const result = ask('get')
  // Moves the clock but not the timers, as sleep does. The limit's timer then fires hours late and
  // grants another 5000 ms, hence the 65 s below.
  vi.setSystemTime(Date.now() + 8 * 60 * 60 * 1000)
  await vi.advanceTimersByTimeAsync(65_000)
  expect(server).toHaveBeenCalledTimes(2)
  // The second call ends on time with the page in view, so nothing excuses it and the timeout is
  // passed on.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await result).toBe('request:fail timeout')
})

test('an answer that came while the phone slept is heard, though its time is over', async () => {
  let come = () => {}
  server.mockImplementation((url, init) =>
    Promise.race([silence(url, init), new Promise<void>((resolve) => (come = resolve)).then(answer)]),
  )
  const result = ask('post')
  vi.setSystemTime(Date.now() + 8 * 60 * 60 * 1000)
  await vi.advanceTimersByTimeAsync(60_000)
  // Falls into the 5000 ms that the late timer has granted. A POST isn't repeated, so the 200 can
  // only come from the first call.
  come()
  expect(await result).toBe(200)
})

test('a question that is posted is asked again like any other', async () => {
  server.mockImplementationOnce(refused).mockImplementation(answer)
  turn('hidden')
  const result = ask('post', { reads: true })
  await vi.advanceTimersByTimeAsync(1000)
  turn('visible')
  expect(await result).toBe(200)
})

test('a GET that changes something is never repeated', async () => {
  server.mockImplementationOnce(refused).mockImplementation(answer)
  turn('hidden')
  expect(await ask('get', { changes: true })).toBe('request:fail Failed to fetch')
  turn('visible')
  expect(server).toHaveBeenCalledTimes(1)
})

const hour = 60 * 60 * 1000
/** How far the client's time is from the phone's, in hours. */
const corrected = () => Math.round((serverTime() - Date.now()) / 60_000) / 60 || 0

test('the server tells its time to a phone whose clock is wrong, and again once it was set', async () => {
  // The date header has whole seconds and loses the 300 ms; `corrected` rounds to minutes, so they
  // don't matter.
  vi.setSystemTime(new Date('2027-01-01T12:00:00.300Z'))
  let fast = 2 * hour
  let tells = true
  /** ms since a cache took the answer. */
  let stored = 0
  server.mockImplementation(() => {
    // With the phone at 12:00, two hours fast, and an answer stored for one hour, the header says
    // 09:00 while it is really 10:00.
    const date = new Date(Date.now() - fast - stored).toUTCString()
    return Promise.resolve(new Response('{}', { headers: tells ? { date } : {} }))
  })
  stored = hour
  await ask('get')
  expect([corrected(), isTimeTold()]).toEqual([0, false])
  stored = 0
  // `fresh` keeps caches out, so this GET's date counts, unlike that of the plain one before.
  await ask('get', { fresh: true })
  expect(server.mock.lastCall![1].cache).toBe('no-store')
  expect([corrected(), isTimeTold()]).toEqual([-2, true])
  stored = hour
  await ask('get')
  expect(corrected()).toBe(-2)

  await vi.advanceTimersByTimeAsync(hour)
  stored = 0
  const question = vi.fn(() => ask('post'))
  onTimeDoubted(question)
  // The clock has run evenly with the timers since the last answer, so this raises no doubt.
  serverTime()
  await vi.advanceTimersByTimeAsync(hour)
  expect(question).not.toHaveBeenCalled()
  // Somebody sets the clock right, and then slow.
  for (const hours of [0, -3]) {
    // Takes the old error out and puts the new one in: first from two hours fast to right, then to
    // three hours slow.
    vi.setSystemTime(Date.now() + hours * hour - fast)
    fast = hours * hour
    expect(isTimeTold()).toBe(false)
    serverTime()
    serverTime()
    await vi.advanceTimersByTimeAsync(0)
    // `-hours` would give -0 in the first round, which toEqual tells apart from 0.
    expect([corrected(), isTimeTold()]).toEqual([0 - hours, true])
  }
  // Two rounds with two serverTime calls each: a doubt is raised once per change of the clock, not
  // per call.
  expect(question).toHaveBeenCalledTimes(2)

  // Without a word from the server the phone's clock holds.
  tells = false
  vi.setSystemTime(Date.now() + hour)
  await ask('post')
  expect(isTimeTold()).toBe(true)
})
