import { getStorage, setStorage } from '@/platform/storage'
import { uniqueId } from '@/utils/api'

/**
 * Attempts to pay a number whose end nobody has told yet: the user paid elsewhere, left the page, or closed the client
 * before the server had confirmed. Kept on the phone, so that nobody pays for the same twice, not in another tab either.
 */
const key = 'paymentAttempts'
const lasting = 24 * 60 * 60 * 1000
/** For so long a page asks about its own before it makes another. */
const recent = 15 * 60 * 1000

interface Attempt {
  id: string
  outTradeNo: string
  at: number
  /** The name under which the page that made the number asks `lastBegunBy`. */
  page?: string
}

const attempts = () => getStorage<Attempt[]>(key) || []

export const hasBegun = (outTradeNo: string) => attempts().some((one) => one.outTradeNo === outTradeNo)

/** The number that a page has made lately and whose end it hasn't seen, if there is one. */
export const lastBegunBy = (page: string) =>
  attempts().findLast((one) => one.page === page && Date.now() - one.at < recent)?.outTradeNo ?? ''

/**
 * Notes an attempt, and gives the function that forgets it again when it has come to nothing. What has no number can't
 * be recognised again.
 */
export function noteBegun(outTradeNo: string, page?: string): () => void {
  if (!outTradeNo) return () => {}
  const id = uniqueId()
  const known = attempts().filter(({ at }) => Date.now() - at < lasting)
  setStorage(key, [...known, { id, outTradeNo, at: Date.now(), page }])
  return () =>
    setStorage(
      key,
      attempts().filter((one) => one.id !== id),
    )
}

/** The number is paid, or the user says that none of its attempts was made. */
export const noteEnded = (outTradeNo: string) =>
  setStorage(
    key,
    attempts().filter((one) => one.outTradeNo !== outTradeNo),
  )
