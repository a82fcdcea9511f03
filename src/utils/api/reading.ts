// How an answer is read, whatever road it came by.
import { hasCode } from '@/common/isCode'
import { isObject } from '../isObject'

/** What the envelopes of all services have in common. */
export interface Envelope {
  code?: unknown
  msg?: string
  message?: string
  /** What a reply with another HTTP status than 200 may carry instead of `msg`. */
  path?: string
  error?: string
}

export const serverMessage = (body: Envelope | undefined) =>
  body?.msg || body?.message || [body?.path, body?.error].filter(Boolean).join(' ')

export const isCodeless = ({ code }: Envelope) => code === undefined || code === null || code === ''

/**
 * Whether a server says that it has failed itself, by a code from 500 to 599: "Read timed out", say. That is no refusal,
 * whatever its words: a change may have been made before. Refusals have codes of their own, 1 as a rule.
 */
export const hasFailed = ({ code }: Envelope) => Number(code) >= 500 && Number(code) < 600

/** Statuses of what stands before a server and got no answer from it in time. */
const unheard = [408, 502, 503, 504]

/**
 * Whether the server answers that something isn't done: because it refuses, or because it `hasFailed`, which leaves open
 * whether a change was made. Any code but 0 and 200 says so, whatever else the reply holds and with any HTTP status.
 * Without a code the words of an HTTP error do, unless they name no more than the address of a server that failed itself.
 * What neither succeeds nor refuses is no answer: the work may be done.
 */
export function refuses(status: number, body: unknown): boolean {
  if (!isObject(body)) return false
  const { code, msg, message, error } = body as Envelope
  if (!isCodeless(body))
    return !hasCode(body, 0, 200) && !(unheard.includes(status) && hasCode({ code }, status))
  if (status < 400 || unheard.includes(status)) return false
  return status === 404 || status >= 500 ? Boolean(msg || (message && !error)) : Boolean(serverMessage(body))
}
