import type { Context } from 'hono'
import type { Sku } from '../tenant/goods.ts'
import { part } from '../world.ts'

/** Pieces that orders have taken, by variant. */
const taken = part(() => ({ bySku: new Map<string, number>() }))

export const takenOf = (c: Context, skuId: string) => taken(c).bySku.get(skuId) ?? 0

export const stockOf = (c: Context, { id, stock }: Sku) => stock - takenOf(c, id)

/** Takes pieces, or puts them back when there are fewer than none. */
export function takeStock(c: Context, skuId: string, pieces: number) {
  const { bySku } = taken(c)
  bySku.set(skuId, Math.max(0, (bySku.get(skuId) ?? 0) + pieces))
}
