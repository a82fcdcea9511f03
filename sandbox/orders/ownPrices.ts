/*
 * Looks up a price that holds for this user alone, trying their bargains first and the member's
 * price only where no bargain answers.
 */
import type { Context } from 'hono'
import { bargainedPrices } from '../bargains.ts'
import { goodsById, skuById } from '../tenant/goods.ts'
import { memberActivity } from '../tenant/memberships.ts'
import type { User } from '../tenant/users.ts'
import type { OwnPrices } from './basket.ts'

/** What a variant costs the user alone: by a bargain of theirs, or as a member. */
export function ownPrices(c: Context, user: User): OwnPrices {
  const bargained = bargainedPrices(c, user)
  return (marketId, skuId) => bargained(marketId, skuId) ?? memberPrice(user, marketId, skuId)
}

function memberPrice({ userLevelId }: User, marketId: string, skuId: string) {
  const sku = marketId ? skuById(skuId) : undefined
  const spu = sku && goodsById(sku.spuId)
  // The member's price holds only under the activity of the user's own level.
  if (!spu || memberActivity(userLevelId, spu) !== marketId) return
  // Rounded to the fen, as subtracting yuan can leave a trace.
  return Math.round((sku.salesPrice - spu.offer!.less) * 100) / 100
}
