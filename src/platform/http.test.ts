import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import { httpRequest, serverTime, type HttpFailure } from './http'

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
  server.mockReset()
  vi.useRealTimers()
})

const ask = (method: string, traits: { reads?: true; changes?: true } = {}) =>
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
  server.mockImplementationOnce(first).mockImplementation(answer)
  const result = ask(method)
  if (locked) turn('hidden')
  await vi.advanceTimersByTimeAsync(60_000)
  if (locked) turn('visible')
  expect(await result).toBe(outcome)
  expect(server).toHaveBeenCalledTimes(times)
})

test('a phone that slept unseen asks again, and then believes the network', async () => {
  server.mockImplementation(silence)
  const result = ask('get')
  vi.setSystemTime(Date.now() + 8 * 60 * 60 * 1000)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(server).toHaveBeenCalledTimes(2)
  await vi.advanceTimersByTimeAsync(60_000)
  expect(await result).toBe('request:fail timeout')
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

test.each([
  ['is two hours fast', 'post', -7_200_000, -7_200_000],
  ['is right to the second', 'post', 400, 0],
  ['is two hours slow', 'get', 7_200_000, 7_200_000],
  ['is known to be slow, by an answer from a store', 'get', -7_200_000, 7_200_000],
] as const)('the server tells its time to a phone whose clock %s', async (_, method, offset, ahead) => {
  vi.setSystemTime(new Date('2027-01-01T12:00:00.300Z'))
  const date = new Date(Date.now() + offset).toUTCString()
  server.mockImplementation(() => Promise.resolve(new Response('{}', { headers: { date } })))
  await ask(method)
  expect(Math.abs(serverTime() - Date.now() - ahead)).toBeLessThanOrEqual(1000)
})
