import { getStorage, setStorage } from '@/platform/storage'
import type { BlindPrize } from '@/utils/api'

/**
 * Purchases whose draws are paid for, or may be. Kept on the phone until the server has made the draws: the user may go
 * back while the money is on its way, or lose the connection before the boxes are open.
 */
const key = 'paidDraws'
/** A payment that hasn't arrived by then was never made. */
const patience = 24 * 60 * 60 * 1000

/** What the page of the results is opened with. */
export interface Purchase {
  /** Tells it from the same purchase made again. */
  purchase: string
  type: string
  spuId: string
  blindId: string
  price: string
  /** All draws of the purchase. */
  count: number
  multiple: string
  goods_name: string
}

export type Draws = (BlindPrize | null)[]
interface Kept extends Purchase {
  at: number
  drawn?: Draws
}

const kept = () => getStorage<Kept[]>(key) || []
const others = (purchase: string) => kept().filter((one) => one.purchase !== purchase)

/** The last purchase that was opened stays, so that its page can be loaded again. */
export const keepPurchase = (purchase: Purchase) =>
  setStorage(key, [
    ...others(purchase.purchase).filter(({ drawn }) => !drawn),
    { ...purchase, at: Date.now() },
  ])

export const forgetPurchase = (purchase: string) => setStorage(key, others(purchase))

/** The oldest purchase of the goods that still has to be opened. */
export function unopened(type: string, spuId?: string): Purchase | undefined {
  const found = kept().find((one) => !one.drawn && one.type === type && one.spuId === spuId)
  if (!found) return undefined
  const { at: _, ...purchase } = found
  return purchase
}

/** What the server has drawn for a purchase; nothing when it has yet to. */
export const drawnFor = (purchase: string) => kept().find((one) => one.purchase === purchase)?.drawn

/** Whether it can still be opened, or looked at again. */
export const isKept = (purchase: string) => kept().some((one) => one.purchase === purchase)

const underWay = new Map<string, Promise<Draws>>()
/** Has a purchase drawn once: whoever went back before the answer and opens it again waits for the same one. */
export function drawOnce(purchase: string, draw: () => Promise<Draws>): Promise<Draws> {
  const note = (drawn: Draws) => {
    setStorage(
      key,
      kept().map((one) => (one.purchase === purchase ? { ...one, drawn } : one)),
    )
    return drawn
  }
  const drawing =
    underWay.get(purchase) ??
    draw()
      .then(note)
      .finally(() => underWay.delete(purchase))
  underWay.set(purchase, drawing)
  return drawing
}

/** The server knows of no draws: either the payment is still on its way, or there was none. */
export const noteRefused = (purchase: string) =>
  setStorage(
    key,
    kept().filter((one) => one.purchase !== purchase || Date.now() - one.at < patience),
  )
