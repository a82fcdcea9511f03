import { ledger } from '@/app/ledger'
import { t } from '@/app/translator'
import { currentCause, keepCause, maybeChanged, stillInFront } from '@/platform/cause'
import { showModal } from '@/platform/dialogs'
import { isObject } from '../isObject'
import { isRefused, isServerFault, isSessionRefused, isUnsent } from './request'
import { complete } from './complete'

/** What was sent without an answer: whoever leaves the page, or closes a client that hangs, is asked later. */
const unanswered = ledger<true>('unansweredRequests', { days: 1 })

const declined = 'not sent again'

/** Whether a call has failed because the user didn't want it to go out again: what it makes may be there. */
export const isDeclined = (failure: unknown) => failure === declined

/** Whether it certainly isn't there: never sent, turned away for want of a session, or refused. */
const isNotMade = (failure: unknown) => isUnsent(failure) || isSessionRefused(failure) || isRefused(failure)

/** Nobody is asked over another page than the one that they sent it from, or about work in the background. */
const isWantedAgain = (question: string) =>
  keepCause(async () => {
    const cause = currentCause()
    if (cause.withoutMessage || (cause.page && !stillInFront(cause))) return false
    const asked = { title: t('bagDetail.tips'), content: t(question), confirmText: t('calls.goOn') }
    return (await showModal(asked)).confirm
  })

/**
 * Sends what must not reach a server twice. While a request has no answer, and so may have been taken, the user is asked
 * before another goes out; if they decline, it rejects with a text. `about` names what is asked for, `question` the key of
 * the question's text. For calls there is `creating`.
 */
export async function sendOnce<T>(
  about: string,
  send: () => Promise<T>,
  question = 'calls.maybeSent',
): Promise<T> {
  const cause = currentCause()
  const mayBeThere = Boolean(unanswered.find(about))
  if (mayBeThere && !(await isWantedAgain(question))) {
    maybeChanged(cause)
    return Promise.reject(declined)
  }
  const settle = unanswered.note(about, true)
  try {
    const reply = await send()
    // Some roads leave it to the page to read whether it has failed.
    if (isServerFault(reply)) maybeChanged(cause)
    else settle()
    return reply
  } catch (failure) {
    // A second one that is refused says nothing of the first.
    if (!mayBeThere && isNotMade(failure)) settle()
    else maybeChanged(cause)
    throw failure
  }
}

/** Of what was sent only this stays on the phone. */
const digest = (text: string) =>
  [...text].reduce((sum, letter) => (Math.imul(sum, 31) + letter.codePointAt(0)!) | 0, 0)

interface Traits<Reply> {
  /** The fields by which one record is told from another, at any depth. When missing, all of them. */
  by?: string[]
  /** The key of the question's own text. */
  question?: string
  /** The number by which the record is found. An answer without it counts as none: the record may be there. */
  numberIn?: (reply: Reply) => unknown
}

/**
 * A call that makes what nobody wants twice: a comment, an address, an application. After a lost answer the same goes out
 * again only if the user says so:
 *
 *     export const saveInvoice = creating('invoice', call('/mallapi/invoice', 'post'), { by: ['orderIds'] })
 *
 * A record with an `id` is changed by such a call, not made, and goes out unasked. It is not for what the client itself
 * sends again, nor where the server can be asked whether the record is there.
 */
/* @__NO_SIDE_EFFECTS__ */
export function creating<Call extends (...given: never[]) => Promise<unknown>>(
  name: string,
  call: Call,
  { by, question, numberIn }: Traits<Awaited<ReturnType<Call>>> = {},
): Call {
  const make = numberIn ? complete(call, numberIn) : call
  const send = (...given: Parameters<Call>) => {
    const [record] = given as unknown[]
    if (isObject(record) && record.id) return call(...given)
    const content = by
      ? JSON.stringify(given, by)
      : JSON.stringify(given, (_, value: unknown) => value ?? undefined)
    return sendOnce(`${name} ${digest(content)}`, () => make(...given), question)
  }
  return send as Call
}
