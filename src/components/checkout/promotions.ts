import { t } from '@/app/translator'
import { accAdd, accMul, type Numeric } from '@/common/decimal'
import type {
  ComputePriceReply,
  FullReductionGroup,
  OrderConfirmLine,
  PricedItem,
  ReductionCondition,
  ShopDeductions,
} from '@/utils/api'
import { listOf } from '@/common/parsed'

// What full reductions and half prices make of a purchase, in the cart and at the order's confirmation. The server
// reckons; this asks it and arranges what it grants.

/** A line of the cart or of an order. */
export interface PromotionLine extends Pick<
  OrderConfirmLine,
  'spuId' | 'skuId' | 'shopInfo' | 'marketId' | 'marketTitle' | 'platformItems' | 'newbornId'
> {
  shopId?: string | null
  picUrl?: string | null
  /** The half-price activities of a cart line. */
  halfActivity?: { id: string; name: string }[]
}

/** What one activity of a shop took off. Amounts have two decimals. */
export interface DiscountRow {
  marketId: string
  /** Empty where the server doesn't say which activity it was. */
  marketTitle: string
  /** What was taken off. */
  shopFullDecrement: string
  /** What the goods come to. */
  salePrice: string
  /** Null for half prices. */
  shopFullDecrementCondition: ReductionCondition | null
}

export interface ActivityEntry<Line> {
  fullInfo: DiscountRow
  spulist: Line[]
}

/** A coupon as the discount sheet names it. */
export interface ChosenCoupon {
  id: string
  name?: string | null
}

/** All that one shop took off. */
export interface ShopDiscountEntry<Line> {
  shopInfo: { shopId: string; shopName: string }
  entries: ActivityEntry<Line>[]
  /** Each line that got something, once. */
  singleSpuList: Line[]
  /** Full reductions and half prices; of an order, its coupons too. */
  fullPrice: string
  /** Of an order: what special prices take off. */
  specialPrice: string
  /** Of an order: the chosen coupons, the one for freight first. */
  coupon: ChosenCoupon[]
}

/** What the platform took off; its activities are told as one. */
export interface PlatformDiscountEntry<Line> {
  platform: {
    id: string
    name: string
    parentTitle: string
    platformFullDecrement: string
    salePrice: string
    fullDecrementCondition: ReductionCondition | null
  }
  spulists: Line[]
}

export interface Discounts<Line> {
  shops: ShopDiscountEntry<Line>[]
  platform?: PlatformDiscountEntry<Line>
}

/** An amount as it is shown. */
export const yuan = (amount: Numeric) => (Number(amount) || 0).toFixed(2)

/** What was reached and what that took off, as "已满199.00元，已减20.00元" or "已满3件，已减20.00元". */
export function grantedText(condition: ReductionCondition | null, reached: string, reduced: string) {
  return Number(condition?.condition) === 2
    ? t('orderConfirm.piecesReached', { pieces: condition!.rules.condition, reduced })
    : t('orderConfirm.amountReached', { reached, reduced })
}

const total = (amounts: Numeric[]) => yuan(amounts.reduce<number>((sum, amount) => accAdd(sum, amount), 0))

const shopOf = ({ shopId, shopInfo }: PromotionLine) => String(shopInfo?.id || shopId || '')

/**
 * What a price request says of the lines' activities. A line counts towards one of its shop: the full reduction or,
 * where it has none, the half price. Goods stand in a group once for each of their lines.
 */
export function fullReductions(lines: PromotionLine[]) {
  const shopFullReductionSpu: FullReductionGroup[] = []
  let platformFullReductionSpuId = ''
  for (const line of lines) {
    if (line.platformItems) platformFullReductionSpuId = line.platformItems.id
    const shopId = shopOf(line)
    const fullReductionId = line.marketId || line.halfActivity?.[0]?.id
    if (!fullReductionId) continue
    const group = shopFullReductionSpu.find(
      (one) => one.fullReductionId === fullReductionId && one.shopId === shopId,
    )
    if (group) group.spuId.push(line.spuId)
    else shopFullReductionSpu.push({ spuId: [line.spuId], shopId, fullReductionId })
  }
  return { shopFullReductionSpu, platformFullReductionSpuId }
}

/**
 * A priced item and its line find each other by their variant. It may stand in two lines, one of them under an activity
 * of its own.
 */
const lineOf = <Line extends PromotionLine>(item: PricedItem, lines: Line[]): Line | undefined =>
  nearest(lines, item.skuId, item.marketId, ({ newbornId }) => newbornId)

const itemOf = ({ skuId, newbornId }: PromotionLine, items: PricedItem[]) =>
  nearest(items, skuId, newbornId, ({ marketId }) => marketId)

type Named = string | null | undefined

function nearest<T extends { skuId: string }>(
  all: T[],
  sku: string,
  market: Named,
  marketOf: (one: T) => Named,
) {
  const same = all.filter(({ skuId }) => skuId === sku)
  return same.find((one) => (marketOf(one) || '') === (market || '')) ?? same[0]
}

const isGranted = (amount: Numeric) => Number(amount) > 0

const byAmount: ReductionCondition = { condition: 1, rules: { condition: 0, value: 0 } }

const fullRow = (line: PromotionLine, item: PricedItem) => ({
  marketId: item.shopFullDecrementId || line.marketId || '',
  marketTitle: line.marketTitle || '',
  shopFullDecrement: String(accMul(item.shopFullDecrement, item.num)),
  shopFullDecrementCondition: item.shopFullDecrementCondition ?? byAmount,
})

/** What each activity of a shop took off: as the server names it, else as its items add up. */
function activitiesOf<Line extends PromotionLine>(
  reply: ComputePriceReply,
  lines: Line[],
  shopId: string,
): ActivityEntry<Line>[] {
  const named = listOf(reply.totalDeductAmountMapList?.[shopId])
  const entries: ActivityEntry<Line>[] = []

  function add(line: Line, item: PricedItem, row: Omit<DiscountRow, 'salePrice'>) {
    let entry = entries.find(({ fullInfo }) => fullInfo.marketId === row.marketId)
    if (!entry) {
      entry = { fullInfo: { ...row, shopFullDecrement: '0', salePrice: '0' }, spulist: [] }
      entries.push(entry)
    }
    const { fullInfo } = entry
    fullInfo.salePrice = total([fullInfo.salePrice, accMul(item.salePrice, item.num)])
    fullInfo.shopFullDecrement = yuan(
      named.find(({ activeId }) => activeId === row.marketId)?.actactualDiscountAmount ??
        accAdd(fullInfo.shopFullDecrement, row.shopFullDecrement),
    )
    entry.spulist.push(line)
    return entry
  }

  const bought = listOf(reply.skuItems).flatMap((item) => {
    const line = item.shopId === shopId ? lineOf(item, lines) : undefined
    return line ? [{ item, line }] : []
  })
  for (const { item, line } of bought) {
    if (isGranted(item.shopFullDecrement)) add(line, item, fullRow(line, item))
    const half = item.shopHlfPriceSecondCouponId
    if (half && isGranted(item.shopDeductHalfPriceAmount))
      add(line, item, {
        marketId: half,
        marketTitle: line.halfActivity?.find(({ id }) => id === half)?.name ?? (line.marketTitle || ''),
        shopFullDecrement: String(item.shopDeductHalfPriceAmount),
        shopFullDecrementCondition: null,
      })
  }
  // Where the shop has one reduction, or none that its items tell of, all that it gave is that one.
  const whole = reply.totalDeductAmountMap?.[shopId]?.totalShopFullDecrement
  const full = entries.filter(({ fullInfo }) => fullInfo.shopFullDecrementCondition)
  const first = bought.find(({ line }) => line.marketId) ?? bought[0]
  if (first && isGranted(whole) && full.length < 2) {
    const { item, line } = first
    const entry = full[0] ?? add(line, item, fullRow(line, item))
    entry.fullInfo.shopFullDecrement = yuan(whole)
  }
  return entries
}

function platformOf<Line extends PromotionLine>(
  reply: ComputePriceReply,
  lines: Line[],
): PlatformDiscountEntry<Line> | undefined {
  if (!isGranted(reply.platformFullDecrement)) return undefined
  const named = listOf(reply.totalDeductAmountMapList?.['-1']).flatMap(({ spuIds }) => listOf(spuIds))
  const items = listOf(reply.skuItems).filter(
    ({ spuId, platformFullDecrement }) => isGranted(platformFullDecrement) || named.includes(spuId),
  )
  const spulists = items.map((item) => lineOf(item, lines)).filter((line) => line !== undefined)
  if (!spulists.length) return undefined
  const activity = spulists.findLast(({ platformItems }) => platformItems)?.platformItems
  return {
    platform: {
      id: activity?.id ?? '',
      name: activity?.name ?? '',
      parentTitle: activity?.parentTitle ?? '',
      platformFullDecrement: yuan(reply.platformFullDecrement),
      salePrice: total(items.map(({ salePrice, num }) => accMul(salePrice, num))),
      fullDecrementCondition:
        items.findLast((item) => item.fullDecrementCondition)?.fullDecrementCondition ?? null,
    },
    spulists,
  }
}

const shopsOf = (reply: ComputePriceReply) => [...new Set(listOf(reply.skuItems).map(({ shopId }) => shopId))]

const shopName = (lines: PromotionLine[], shopId: string) =>
  lines.find((line) => shopOf(line) === shopId)?.shopInfo?.name ?? ''

const once = <Line>(lines: Line[]) => [...new Set(lines)]

/** The reductions of what is chosen in the cart. */
export function discountsOf<Line extends PromotionLine>(
  reply: ComputePriceReply,
  lines: Line[],
): Discounts<Line> {
  const shops = shopsOf(reply).flatMap((shopId): ShopDiscountEntry<Line>[] => {
    const entries = activitiesOf(reply, lines, shopId)
    if (!entries.length) return []
    return [
      {
        shopInfo: { shopId, shopName: shopName(lines, shopId) },
        entries,
        singleSpuList: once(entries.flatMap(({ spulist }) => spulist)),
        fullPrice: total(entries.map(({ fullInfo }) => fullInfo.shopFullDecrement)),
        specialPrice: '0.00',
        coupon: [],
      },
    ]
  })
  return { shops, platform: platformOf(reply, lines) }
}

const nothing: ShopDeductions = {
  totalShopDiscountAmount: 0,
  totalShopFreightDiscountAmount: 0,
  totalShopFullDecrement: 0,
  totalShopDeductHalfPriceAmount: 0,
  totalMarketPrice: 0,
}

/** What a shop's card says at the confirmation. */
export function shopAmounts(reply: ComputePriceReply, shopId: string) {
  const deducted = reply.totalDeductAmountMap?.[shopId] ?? nothing
  const shopCouponSum = total([deducted.totalShopDiscountAmount, deducted.totalShopFreightDiscountAmount])
  return {
    shopFreightPrice: reply.shopFreightPriceMap?.[shopId] ?? 0,
    /** What the coupon for goods takes off. */
    shopDiscountAmount: deducted.totalShopDiscountAmount,
    shopFullDecrement: deducted.totalShopFullDecrement,
    /** What both coupons take off. */
    shopCouponSum,
    /** What full reductions and coupons take off. */
    shopFullAmount: total([deducted.totalShopFullDecrement, shopCouponSum]),
  }
}

/**
 * The reductions of an order, with special prices and the coupons that were chosen, given by shop. `shopFullPrice` is
 * what all shops took off together.
 */
export function orderDiscounts<Line extends PromotionLine>(
  reply: ComputePriceReply,
  lines: Line[],
  coupons: Record<string, ChosenCoupon[]> = {},
): Discounts<Line> & { shopFullPrice: string } {
  const { shops: reduced, platform } = discountsOf(reply, lines)
  const shops = shopsOf(reply).flatMap((shopId): ShopDiscountEntry<Line>[] => {
    const known = reduced.find(({ shopInfo }) => shopInfo.shopId === shopId)
    const special = listOf(reply.skuItems).filter(
      (item) => item.shopId === shopId && item.marketId && isGranted(item.marketPrice),
    )
    const coupon = coupons[shopId] ?? []
    const { shopCouponSum } = shopAmounts(reply, shopId)
    if (!known && !special.length && !coupon.length && !isGranted(shopCouponSum)) return []
    const specialLines = special.map((item) => lineOf(item, lines)).filter((line) => line !== undefined)
    return [
      {
        shopInfo: { shopId, shopName: shopName(lines, shopId) },
        entries: known?.entries ?? [],
        singleSpuList: once([...(known?.singleSpuList ?? []), ...specialLines]),
        fullPrice: total([known?.fullPrice, shopCouponSum]),
        specialPrice: total(
          special.length
            ? [
                reply.totalDeductAmountMap?.[shopId]?.totalMarketPrice ??
                  total(special.map(({ marketPrice, num }) => accMul(marketPrice, num))),
              ]
            : [],
        ),
        coupon,
      },
    ]
  })
  const shopFullPrice = total(shops.flatMap(({ fullPrice, specialPrice }) => [fullPrice, specialPrice]))
  return { shops, platform, shopFullPrice }
}

/** The special price that a line has got; nothing where the reply has none. */
export function specialPrice(reply: ComputePriceReply, line: PromotionLine) {
  const item = itemOf(line, listOf(reply.skuItems))
  if (!item?.marketId || !item.marketPriceVo) return undefined
  return {
    /** The ordinary price, to be struck through. */
    salesPrice: item.salePrice,
    marketSalePrice: yuan(item.marketPriceVo.marketPrice),
    marketPriceVo: item.marketPriceVo,
  }
}

/** What a piece costs. The server says so: its price may have moved since the goods were chosen. */
export const piecePrice = (
  reply: ComputePriceReply,
  line: PromotionLine & Pick<OrderConfirmLine, 'salesPrice'>,
) => itemOf(line, listOf(reply.skuItems))?.salePrice ?? line.salesPrice
