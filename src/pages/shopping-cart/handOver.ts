import type { OrderConfirmLine } from '@/utils/api'
import { isOn, isOnSale, type CartEntry } from './cartLines'

/** The delivery ways that goods allow, in order; none where they don't say. */
const waysOf = ({ goodsSpu: { logisticsWay } }: CartEntry) =>
  logisticsWay?.length ? logisticsWay.map(Number).sort((a, b) => a - b) : undefined

/** Whether two neighbours among the lines can't be delivered alike. Goods that don't say go with all others. */
export const deliveredApart = (lines: CartEntry[]) =>
  lines.slice(1).some((line, at) => {
    const [one, other] = [waysOf(lines[at]!), waysOf(line)]
    return one && other && one.join() !== other.join()
  })

/** What the order's confirmation is given of the chosen lines: those that are on sale and in stock. */
export function orderLines(chosen: CartEntry[], allowOutOfStock: boolean): OrderConfirmLine[] {
  return chosen.flatMap((line): OrderConfirmLine[] => {
    const { goodsSpu: goods, goodsSku: sku, shopInfo } = line
    const inStock = line.quantity <= (sku.stock ?? 0)
    if (!isOnSale(line) || !(inStock || allowOutOfStock)) return []
    const [half] = line.halfActivity
    return [
      {
        spuId: line.spuId,
        skuId: line.skuId,
        shopId: line.shopId ? shopInfo.id : '',
        shopInfo,
        quantity: line.quantity,
        salesPrice: sku.salesPrice,
        spuName: goods.name,
        specInfo: line.specInfo ?? '',
        picUrl: sku.picUrl || goods.picUrls?.[0] || '',
        pointsDeductSwitch: goods.pointsDeductSwitch,
        pointsDeductScale: goods.pointsDeductScale,
        pointsDeductAmount: goods.pointsDeductAmount,
        pointsGiveSwitch: goods.pointsGiveSwitch,
        pointsGiveNum: goods.pointsGiveNum,
        freightTemplat: { id: goods.freightTemplatId || '' },
        weight: sku.weight,
        volume: sku.volume,
        marketId: line.marketId || half?.id || '',
        marketTitle: line.marketTitle || half?.name || '',
        marketPointEnable: line.marketPointEnable,
        marketCouponEnable: line.marketCouponEnable,
        platformItems: line.platformItems,
        platformPointEnable: line.platformPointEnable,
        platformCouponEnable: line.platformCouponEnable,
        newbornId: line.newbornId,
        labourPoints: line.labourPoints,
        quotationId: line.quotationId ?? undefined,
        goodsSpuPresent: (isOn(goods.isPresent) && goods.goodsSpuPresent) || null,
        noGoodsType: inStock,
        // Compared with others, the ways were put in order; the first is what the confirmation begins with.
        logisticsWay: chosen.length > 1 ? (waysOf(line) ?? goods.logisticsWay) : goods.logisticsWay,
        fromSource: goods.fromSource || 0,
      },
    ]
  })
}
