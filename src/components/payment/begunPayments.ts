import { getStorage, setStorage } from '@/platform/storage'

/**
 * Numbers whose payment has begun and whose end nobody has told yet: the user paid elsewhere, left the page, or closed
 * the client before the server had confirmed. Kept on the phone, so that nobody pays for the same twice.
 */
const key = 'begunPayments'
const lasting = 24 * 60 * 60 * 1000

type Begun = Record<string, number>

const begun = (): Begun => getStorage<Begun>(key) || {}

export const hasBegun = (outTradeNo: string) => Object.hasOwn(begun(), outTradeNo)

/** What has no number can't be recognised again. */
export function noteBegun(outTradeNo: string) {
  if (!outTradeNo) return
  const recent = Object.entries(begun()).filter(([, at]) => Date.now() - at < lasting)
  setStorage(key, { ...Object.fromEntries(recent), [outTradeNo]: Date.now() })
}

export function noteEnded(outTradeNo: string) {
  const { [outTradeNo]: _, ...others } = begun()
  setStorage(key, others)
}
