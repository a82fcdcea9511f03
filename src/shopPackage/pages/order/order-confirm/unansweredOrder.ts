import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import type { OrderConfirmLine } from '@/utils/api'

/**
 * The goods of an order that was sent and that the server hasn't answered. Kept on the phone: the buyer may leave the
 * page or close the client meanwhile, and must not order the same again unasked.
 */
const key = 'unansweredOrder'
const lasting = 24 * 60 * 60 * 1000

interface Sent {
  goods: string
  at: number
}

const goodsOf = (lines: OrderConfirmLine[]) =>
  lines
    .map(({ skuId, quantity }) => `${skuId}x${quantity}`)
    .sort()
    .join()

/** Whether these goods may have been ordered already. */
export function maybePlaced(lines: OrderConfirmLine[]): boolean {
  const sent = getStorage<Sent>(key)
  return Boolean(sent && sent.goods === goodsOf(lines) && Date.now() - sent.at < lasting)
}

export const noteSent = (lines: OrderConfirmLine[]) =>
  setStorage(key, { goods: goodsOf(lines), at: Date.now() } satisfies Sent)

export const noteAnswered = () => removeStorage(key)
