import { getOutTime, timeOf } from '@/common/date'
import type { MarketActivity, MarketBaseRule, SpuRecord } from '@/utils/api'
import type { ShownGoods } from './goodsDetail'

const unixSeconds = (time: string) => Math.floor(timeOf(time) / 1000) || 0

/** The activity as the page counts it: seconds left, its start in Unix seconds. */
export const timesOf = ({ type, beginTime, endTime }: MarketBaseRule) => ({
  type,
  beginTime: unixSeconds(beginTime),
  endTime: Math.trunc(getOutTime(endTime) / 1000),
})

/** Goods are in an activity when it says what it makes of their variants. */
export const ruleOf = ({ marketBaseRule, marketSkus }: SpuRecord) =>
  marketSkus?.length ? (marketBaseRule ?? undefined) : undefined

export const hasBegun = ({ beginTime }: MarketBaseRule) =>
  unixSeconds(beginTime) <= Math.floor(Date.now() / 1000)

/**
 * The goods at the activity's prices, with its stock and limits; nothing when the activity has none of their variants.
 */
export function underActivity(goods: ShownGoods): ShownGoods | undefined {
  const rule = ruleOf(goods)
  const terms = goods.marketSkus ?? []
  const [first] = terms
  if (!rule || !first) return undefined

  const prices: number[] = []
  const skus = goods.skus?.map((sku) => {
    const own = terms.findLast(({ skuId }) => skuId === sku.id)
    if (!own) return sku
    prices.push(Number(own.activityPrice))
    return {
      ...sku,
      salesPrice: own.activityPrice,
      stock: own.activeInventory,
      maxBuyNum: own.purchaseLimit,
    }
  })
  // With a single variant there is nothing to tell apart.
  const single = skus?.length === 1
  if (!single && !prices.length) return undefined
  return {
    ...goods,
    skus,
    marketId: rule.id,
    newborn_priceDown: goods.priceDown,
    newborn_priceUp: goods.priceUp,
    priceDown: single ? first.activityPrice : Math.min(...prices),
    priceUp: single ? first.activityPrice : Math.max(...prices),
    ...(single && { stock: first.activeInventory, maxBuyNum: first.purchaseLimit }),
  }
}

/** What a full reduction or discount gives, "满100元减10元；" for each of its steps. */
export function activityTitle({ type, ruleWay, condition, rules }: MarketActivity): string | undefined {
  const kind = Number(type)
  if (kind !== 1 && kind !== 2) return undefined
  const unit = Number(condition) === 1 ? '元' : '件'
  return (rules ?? [])
    .map((rule) => {
      const gain = kind === 1 ? `减${rule.value}元` : `打${rule.value}折`
      return `${ruleWay ? '每' : ''}满${rule.condition}${unit}${gain}；`
    })
    .join('')
}

/** The activities by who pays for them, with their titles. */
export function activityList(activities: MarketActivity[]) {
  const titled = activities.map((activity) => ({ ...activity, activityTitle: activityTitle(activity) }))
  const paidBy = (payer: number) => titled.filter(({ costType }) => Number(costType) === payer)
  return { platform: paidBy(1), business: paidBy(2) }
}
