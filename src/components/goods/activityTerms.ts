import { listOf, type MarketSku, type SpuRecord } from '@/utils/api'

/**
 * Goods at an activity's prices, with its stock and limits. Variants that it doesn't name keep their own; nothing when
 * it names none of them.
 */
export function onTerms<Goods extends Partial<SpuRecord>>(
  goods: Goods,
  terms: Partial<MarketSku>[],
): Goods | undefined {
  const [first] = terms
  if (!first) return undefined
  const prices: number[] = []
  const skus = listOf(goods.skus).map((sku) => {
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
    priceDown: single ? first.activityPrice : Math.min(...prices),
    priceUp: single ? first.activityPrice : Math.max(...prices),
    ...(single && { stock: first.activeInventory, maxBuyNum: first.purchaseLimit }),
  }
}
