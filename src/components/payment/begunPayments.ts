import { getStorage, setStorage } from '@/platform/storage'
import { uniqueId } from '@/utils/api'

/**
 * Attempts to pay a number whose end nobody has told yet: the user paid elsewhere, left the page, or closed the client
 * before the server had confirmed. Kept on the phone, so that nobody pays for the same twice, not in another tab either.
 */
const key = 'paymentAttempts'
const lasting = 24 * 60 * 60 * 1000

interface Attempt {
  id: string
  outTradeNo: string
  at: number
}

const attempts = () => getStorage<Attempt[]>(key) || []

export const hasBegun = (outTradeNo: string) => attempts().some((one) => one.outTradeNo === outTradeNo)

/**
 * Notes an attempt, and gives the function that forgets it again when it has come to nothing. What has no number can't
 * be recognised again.
 */
export function noteBegun(outTradeNo: string): () => void {
  if (!outTradeNo) return () => {}
  const id = uniqueId()
  const recent = attempts().filter(({ at }) => Date.now() - at < lasting)
  setStorage(key, [...recent, { id, outTradeNo, at: Date.now() }])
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
