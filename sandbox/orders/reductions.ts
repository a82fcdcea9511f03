/*
 * Takes the reductions of activities off items, which are changed in place. Shop activities
 * (`costType` 2) are worked out group by group, the platform's (`costType` 1) over all items at
 * once. Either way `reductionBy` finds the amount for the goods that carry the activity, `takeOff`
 * applies it, and `limit` narrows what else the items allow.
 */
import type { Activity } from '../tenant/goods.ts'
import { reductionBy, takeOff, type Item } from './items.ts'
import { percent } from './money.ts'

/** The goods of a shop that a page counts towards one of its activities. */
export interface Group {
  /**
   * A list of ids, despite the singular name.
   */
  spuId: string[]
  shopId: string
  fullReductionId: string
}

/**
 * Wraps the earlier check instead of replacing it, so an item in two activities allows only what
 * both permit.
 */
function limit(items: Item[], { discountRule }: Activity) {
  const codes = { coupons: 1, points: 2 }
  for (const item of items) {
    const before = item.allows
    item.allows = (what) => before(what) && discountRule.allows.includes(codes[what])
  }
}

/**
 * The shops' activities. Goods take part in one of them: the first that they are named for and really belong to.
 */
export function reduceByShops(items: Item[], groups: Group[]) {
  // Earlier groups win: an item with an `activityId` is passed over by later ones.
  for (const { spuId, shopId, fullReductionId } of groups) {
    const named = items.filter(
      ({ spu, activityId }) => !activityId && spu.shopId === shopId && spuId.includes(spu.id),
    )
    const halved = named.filter(({ spu }) => spu.halfPrices.some(({ id }) => id === fullReductionId))
    for (const item of halved) {
      item.activityId = fullReductionId
      const { off } = item.spu.halfPrices.find(({ id }) => id === fullReductionId)!
      // With 3 pieces and 3000 left, a piece is 1000 and one pair counts, so `percent(1000, off)`
      // is taken once.
      const piece = Math.floor(item.left / item.num)
      takeOff([item], percent(piece, off) * Math.floor(item.num / 2), 'half')
    }

    const activityFor = ({ spu }: Item) =>
      spu.marketActivities.find(({ id, costType }) => id === fullReductionId && costType === 2)
    const counted = named.filter(activityFor)
    const activity = counted[0] && activityFor(counted[0])
    if (!activity) continue
    // Set before the reduction is known: goods stay bound to the activity even if it yields
    // nothing.
    for (const item of counted) item.activityId = fullReductionId
    const reduction = reductionBy(activity, counted)
    if (!reduction) continue
    takeOff(counted, reduction.off, 'full')
    for (const item of counted) item.reached = reduction.reached
    limit(counted, activity)
  }
}

/** The platform's activity, across shops. */
export function reduceByPlatform(items: Item[], activityId: string | undefined) {
  const activityFor = ({ spu }: Item) =>
    spu.marketActivities.find(({ id, costType }) => id === activityId && costType === 1)
  const counted = items.filter(activityFor)
  const activity = counted[0] && activityFor(counted[0])
  const reduction = activity && reductionBy(activity, counted)
  if (!reduction) return
  takeOff(counted, reduction.off, 'platformFull')
  for (const item of counted) item.platformReached = reduction.reached
  limit(counted, activity)
}
