import { ledger } from '@/app/ledger'
import { isSessionRefused, uniqueId, type ApiReply } from '@/utils/api'

/**
 * Attempts to pay a number whose end nobody has told yet: the user paid elsewhere, left the page, or closed the client
 * before the server had confirmed. Nobody pays for the same twice, not in another tab or after a new sign-in either.
 */
const attempts = ledger<Attempt>('paymentAttempts', { days: 1 })
/** ms; for so long a page waits by itself for what it has begun. Before another payment it asks about all of them. */
export const awaited = 15 * 60 * 1000

interface Attempt {
  outTradeNo: string
  /** The name under which the page that made the number asks `lastBegunBy`. */
  page?: string
}

const attemptsAt = (outTradeNo: string) =>
  attempts.open().filter(({ data }) => data.outTradeNo === outTradeNo)

export const hasBegun = (outTradeNo: string) => attemptsAt(outTradeNo).length > 0

/** The last number that a page has made, no longer than so many ms ago, and whose end it hasn't seen, if there is one. */
export const lastBegunBy = (page: string, within = Infinity) =>
  attempts.open().findLast(({ data, at }) => data.page === page && Date.now() - at < within)?.data
    .outTradeNo ?? ''

/**
 * Notes an attempt, and gives the function that forgets it again when it has come to nothing. What has no number can't
 * be recognised again.
 */
export const noteBegun = (outTradeNo: string, page?: string): (() => void) =>
  outTradeNo ? attempts.note(uniqueId(), { outTradeNo, page }) : () => {}

/** The number is paid, or the user says that none of its attempts was made. */
export const noteEnded = (outTradeNo: string) =>
  attemptsAt(outTradeNo).forEach(({ id }) => attempts.settle(id))

/** Gives `data: true` once the server has the money. */
export type Question = () => Promise<ApiReply>

/** Whether the server has the money. Nothing when the user has to sign in first, to which they are led. */
export async function hasArrived(ask: Question): Promise<boolean | undefined> {
  try {
    return (await ask()).data === true
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return isSessionRefused(failure) ? undefined : false
  }
}
