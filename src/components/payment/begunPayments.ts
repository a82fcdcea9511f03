import { ledger } from '@/app/ledger'
import { isSessionRefused, uniqueId, type ApiReply } from '@/utils/api'

/**
 * Attempts to pay a number, until its payer has been told how they ended: the user paid elsewhere, left the page, or
 * closed the client before the server had confirmed. Nobody pays for the same twice, not in another tab or after a new
 * sign-in either.
 */
const attempts = ledger<Attempt>('paymentAttempts', { days: 1 })
/** ms; for so long a page waits by itself for what it has begun. Before another payment it asks about all of them. */
export const awaited = 15 * 60 * 1000

/** Gives `data: true` once the server has the money. */
export type Question = () => Promise<ApiReply>

/** Who knows whether the money for a number has arrived: see `questions`. */
export type Knowing = 'cashier' | 'investments' | 'rental'

/** What money was paid for, as its payer knows it. */
export interface Bought {
  name?: string | null
  /** Yuan. */
  price?: number | string | null
}

export interface Attempt {
  outTradeNo: string
  /** The name under which the page that made the number asks `lastBegunBy`. */
  page?: string
  bought?: Bought
  /** The order that is paid for, where the same bill gets the same order until its payer knows that it is paid. */
  orderId?: string
  /** Who knows whether the money is there; the shop's cashier, if none is named. `knownAs` is their number for it. */
  asked?: Knowing
  knownAs?: string
  /** The address of the page that waits for the payment. */
  url?: string
  /** Its payer has read that it is paid, by the phone's word. The server may still offer the same for payment. */
  isTold?: true
}

export const openAttempts = () => attempts.open().map(({ data }) => data)

const attemptsAt = (outTradeNo: string) =>
  attempts.open().filter(({ data }) => data.outTradeNo === outTradeNo)

/** What is known of the last attempt to pay a number. */
export const attemptBy = (outTradeNo: string): Attempt =>
  attemptsAt(outTradeNo).at(-1)?.data ?? { outTradeNo }

export const hasBegun = (outTradeNo: string) => attemptsAt(outTradeNo).length > 0

/** Whether there is an attempt of whose end its payer hasn't heard. */
export const isUntold = (outTradeNo: string) => attemptsAt(outTradeNo).some(({ data }) => !data.isTold)

/** Its payer knows that it is paid; whether the server does is asked before it is paid again. */
export const noteHeard = (outTradeNo: string) =>
  attemptsAt(outTradeNo).forEach(({ id, data }) => attempts.note(id, { ...data, isTold: true }))

/** The last number that a page has made, no longer than so many ms ago, and whose end it hasn't seen, if there is one. */
export const lastBegunBy = (page: string, within = Infinity) =>
  attempts.open().findLast(({ data, at }) => data.page === page && Date.now() - at < within)?.data
    .outTradeNo ?? ''

/**
 * Notes an attempt, and gives the function that forgets it again when it has come to nothing. What has no number can't
 * be recognised again.
 */
export const noteBegun = (attempt: Attempt): (() => void) =>
  attempt.outTradeNo ? attempts.note(uniqueId(), attempt) : () => {}

/**
 * Forgets all attempts to pay a number: the payer knows that it is paid, says that none of them was made, or has given
 * up what it pays for.
 */
export const noteEnded = (outTradeNo: string) =>
  attemptsAt(outTradeNo).forEach(({ id }) => attempts.settle(id))

/** Whether the server has the money. Nothing when the user has to sign in first, to which they are led. */
export async function hasArrived(ask: Question): Promise<boolean | undefined> {
  try {
    return (await ask()).data === true
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return isSessionRefused(failure) ? undefined : false
  }
}
