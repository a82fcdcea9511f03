import { vi } from 'vitest'
import { hearTime } from '@/platform/clock'

interface SentRequest {
  method: string
  /** The address without its query. */
  url: string
  query: Record<string, string>
  headers: Record<string, string>
  /** The fields of a JSON, form or multipart body. */
  body: Record<string, unknown>
}

const fields = (headers: Record<string, string>, body: unknown): Record<string, unknown> => {
  if (body instanceof FormData) return Object.fromEntries(body)
  if (typeof body !== 'string') return {}
  const isForm = Object.values(headers).some((value) => value.includes('form-urlencoded'))
  return isForm ? Object.fromEntries(new URLSearchParams(body)) : JSON.parse(body)
}

/** Stands in for every server: answers all requests alike and keeps what was sent. Quiets the console. */
export function fakeServer() {
  const sent: SentRequest[] = []
  let reply = () => new Response('{"code":0}')
  vi.spyOn(console, 'debug').mockImplementation(() => {})
  vi.spyOn(console, 'warn').mockImplementation(() => {})
  vi.stubGlobal('fetch', async (address: string, init?: RequestInit) => {
    if (address.startsWith('blob:')) return new Response('file')
    const [url, query] = address.split('?') as [string, string?]
    const headers = { ...(init?.headers as Record<string, string>) }
    sent.push({
      method: init?.method ?? 'GET',
      url,
      query: Object.fromEntries(new URLSearchParams(query)),
      headers,
      body: fields(headers, init?.body),
    })
    return reply()
  })
  return {
    sent,
    last: () => sent.at(-1)!,
    answer(body: unknown, status = 200) {
      const text = typeof body === 'string' ? body : JSON.stringify(body)
      reply = () => new Response(text, { status })
    },
    goAway() {
      reply = () => {
        throw new TypeError('Failed to fetch')
      }
    },
  }
}

/** Has the server confirm the phone's clock, as faked timers have set it: nothing expires before that. */
export const confirmClock = () => hearTime(false)(null)

/** The value that a call fails with. */
export const failureOf = (call: Promise<unknown>): Promise<unknown> =>
  call.then(
    () => 'succeeded',
    (failure: unknown) => failure,
  )

/** What a call with callbacks ends in: its callback's name and value. */
export const outcome = (
  call: (onData: (data: unknown) => void, onFail: (failure: unknown) => void) => void,
) =>
  new Promise<[string, unknown]>((resolve) =>
    call(
      (data) => resolve(['data', data]),
      (failure) => resolve(['fail', failure]),
    ),
  )
