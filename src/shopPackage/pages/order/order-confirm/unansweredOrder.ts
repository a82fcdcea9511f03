import { hasBegun } from '@/components/payment/begunPayments'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import type { OrderConfirmLine } from '@/utils/api'

/**
 * The goods of the last order, as long as the server hasn't answered it or nobody knows whether it is paid. Kept on the
 * phone: the buyer may leave the page or close the client meanwhile, and must not order the same again unasked.
 */
const key = 'unansweredOrder'
const lasting = 24 * 60 * 60 * 1000

interface Sent {
  goods: string
  at: number
  /** Of an order that the server has taken. */
  orderNo?: string
}

const goodsOf = (lines: OrderConfirmLine[]) =>
  lines
    .map(({ skuId, quantity }) => `${skuId}x${quantity}`)
    .sort()
    .join()

/** Whether these goods may have been ordered already, or are ordered and may have been paid. */
export function maybePlaced(lines: OrderConfirmLine[]): 'placed' | 'paid' | undefined {
  const sent = getStorage<Sent>(key)
  if (!sent || sent.goods !== goodsOf(lines) || Date.now() - sent.at > lasting) return undefined
  if (!sent.orderNo) return 'placed'
  return hasBegun(sent.orderNo) ? 'paid' : undefined
}

export const noteSent = (lines: OrderConfirmLine[], orderNo?: string) =>
  setStorage(key, { goods: goodsOf(lines), at: Date.now(), orderNo } satisfies Sent)

export const noteRefused = () => removeStorage(key)
