import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import {
  listOf,
  type CycleMarketSku,
  type CyclePackage,
  type OrderConfirmLine,
  type ShopRecord,
  type SkuRecord,
  type SpecGroup,
  type SpuRecord,
} from '@/utils/api'
import type { MarkedGoods } from './activityTitles'
import type { DeliveryOption } from './delivery'
import { chosenNames } from './selection'

/** Whether the goods are bought with points. What is collected at a pick-up point always costs money. */
export const soldForPoints = ({ pointsBuyType }: Partial<SpuRecord>, Micro = false) =>
  !Micro && [1, 2].includes(Number(pointsBuyType))

/** A price in points, as "￥10+200积分"; the cash part only where there is one. */
export function pointsPrice(
  { pointsDeductAmount: cash, pointsDeductRatio: points }: Partial<SkuRecord>,
  unit = t('signrecordInfo.integral'),
) {
  return `${Number(cash) ? `${globalData.currencySymbol}${cash}+` : ''}${points || 0}${unit}`
}

/** What cart and order lines say alike about the chosen variant. */
export const lineOf = (goods: SpuRecord, sku: SkuRecord, groups: SpecGroup[]) => ({
  spuId: goods.id,
  skuId: sku.id,
  spuName: goods.name,
  specInfo: chosenNames(groups).join(';'),
  picUrl: sku.picUrl || goods.picUrls?.[0] || '',
  quotationId: goods.quotationId || '',
})

/** The points that pay a part of the goods, and those that buying them earns. */
const pointTerms = (goods: SpuRecord) => ({
  pointsDeductSwitch: goods.pointsDeductSwitch,
  pointsDeductScale: goods.pointsDeductScale,
  pointsDeductAmount: goods.pointsDeductAmount,
  pointsGiveSwitch: goods.pointsGiveSwitch,
  pointsGiveNum: goods.pointsGiveNum,
})

/** What a line takes over from its goods as it stands there. */
const termsOf = (goods: MarkedGoods, { weight, volume }: Partial<SkuRecord>) => ({
  ...pointTerms(goods),
  freightTemplat: goods.freightTemplat,
  weight,
  volume,
  remarkGroup: goods.remarkGroup,
  marketTitle: goods.marketTitle,
  marketPointEnable: goods.marketPointEnable,
  marketCouponEnable: goods.marketCouponEnable,
  platformItems: goods.platformItems,
  platformPointEnable: goods.platformPointEnable,
  platformCouponEnable: goods.platformCouponEnable,
  labourPoints: goods.labourPoints,
  serviceSupport: goods.serviceSupport,
  quotationId: goods.quotationId || '',
  parentId: goods.parentId,
  goodsSpuPresent: (Number(goods.isPresent) === 1 && goods.goodsSpuPresent) || null,
  logisticsWay: goods.logisticsWay,
  fromSource: goods.fromSource || 0,
})

interface SkuPurchase {
  goods: MarkedGoods
  sku: SkuRecord
  groups: SpecGroup[]
  quantity: number
  shopInfo: Partial<ShopRecord>
  newbornId?: string
  /** Collected at a pick-up point. */
  Micro?: boolean
}

/** The order line of a chosen variant. */
export function skuLine({
  goods,
  sku,
  groups,
  quantity,
  shopInfo,
  newbornId = '',
  Micro,
}: SkuPurchase): OrderConfirmLine {
  const points = soldForPoints(goods, Micro)
  return {
    ...termsOf(goods, sku),
    ...lineOf(goods, sku, groups),
    quantity,
    salesPrice: points ? sku.pointsDeductAmount : sku.salesPrice,
    shopInfo,
    shopId: goods.shopId ? shopInfo.id : '',
    marketId: goods.marketId,
    newbornId,
    ...(points && {
      coinPrice: pointsPrice(sku),
      exchangePoints: sku.pointsDeductRatio,
      exchangePrice: sku.pointsDeductAmount,
      exchangeStock: sku.stock,
    }),
  }
}

/** The one variant that a bargain, a group buy or a seckill sells. */
interface VariantPurchase {
  goods: SpuRecord
  sku: SkuRecord
  shopInfo: OrderConfirmLine['shopInfo']
  /** Stands in for goods without a picture. */
  picture?: string | null
}

/** By these the server knows the promotion, and so the price. */
type PromotionMarks = Pick<
  OrderConfirmLine,
  'salesPrice' | 'orderType' | 'orderMarketType' | 'marketId' | 'newbornId' | 'relationId'
>

/** The values of a variant's specifications in one text. */
export const specText = (sku?: Pick<SkuRecord, 'specs'> | null) =>
  listOf(sku?.specs)
    .map(({ specValueName }) => specValueName)
    .join(';')

/** The order line of a variant that is bought in a promotion. */
export const promotionLine = (
  { goods, sku, shopInfo, picture }: VariantPurchase,
  marks: PromotionMarks,
): OrderConfirmLine => ({
  spuId: goods.id,
  skuId: sku.id,
  quantity: 1,
  spuName: goods.name,
  specInfo: specText(sku),
  picUrl: sku.picUrl || goods.picUrls?.[0] || picture || '',
  freightTemplat: goods.freightTemplat,
  logisticsWay: goods.logisticsWay,
  weight: sku.weight,
  volume: sku.volume,
  remarkGroup: goods.remarkGroup,
  shopInfo,
  ...marks,
})

/** The same variant at its ordinary price: an ordinary purchase, without any mark. */
export const plainLine = (purchase: VariantPurchase): OrderConfirmLine => ({
  ...promotionLine(purchase, { salesPrice: purchase.sku.salesPrice }),
  ...pointTerms(purchase.goods),
})

interface PackagePurchase {
  goods: MarkedGoods
  sku: Partial<SkuRecord>
  cycle: CycleMarketSku
  chosen: CyclePackage
  /** None for deliveries every so many days. */
  delivery?: DeliveryOption
  shopInfo: Partial<ShopRecord> | null | undefined
  newbornId?: string
}

/** The order line of goods delivered again and again. */
export const packageLine = ({
  goods,
  sku,
  cycle,
  chosen,
  delivery,
  shopInfo,
  newbornId = '',
}: PackagePurchase): OrderConfirmLine => ({
  ...termsOf(goods, sku),
  spuId: cycle.spuId,
  skuId: cycle.skuId,
  quantity: 1,
  salesPrice: chosen.price,
  spuName: cycle.title,
  specInfo: [chosen.pkgName, ...(delivery ? [delivery.name] : [])].join(';'),
  shopInfo,
  shopId: cycle.shopId || '',
  picUrl: cycle.goodsImage || '',
  marketId: chosen.id,
  newbornId: chosen.id || newbornId,
})
