import { groupBuyById } from '../groupBuys.ts'
import { found, Refusal } from '../refusal.ts'
import { seckillPrice } from '../seckills.ts'
import { cycles } from '../tenant/cycles.ts'
import { goodsById, skuById, type Sku, type Spu } from '../tenant/goods.ts'
import { activityOf } from '../tenant/market.ts'
import { isForMembers } from '../tenant/memberships.ts'
import { fen } from './money.ts'

/** What a page asks a price for, and what an order names again. */
export interface Asked {
  spuId: string
  skuId: string
  num: number | string
  marketId?: string | null
  quotationId?: string | null
  goldDeductNum?: number
  sliverDeductNum?: number
  copperDeductNum?: number
}

/** A special price, shown beside the one that it takes the place of. */
interface SpecialPrice {
  price: number
  type: number
  activityType: number | null
  endTime: string
  purchaseLimit: number
  /** Pieces that the activity had when the sandbox started. */
  inventory: number
}

/** Goods with their price, in fen. */
export interface Line {
  spu: Spu
  sku: Sku
  num: number
  /** On the tag. */
  price: number
  /** Points a piece. */
  points: number
  special: SpecialPrice | null
  /** The activity that made the price. */
  marketId: string | null
  quotationId: string | null
  labour: { gold: number; sliver: number; copper: number }
}

type Priced = Pick<Line, 'price' | 'special' | 'marketId'>

/** The price of a variant by a promotion that is the buyer's own, in yuan. */
export type OwnPrices = (marketId: string, skuId: string) => number | undefined

/**
 * What a variant costs under a single-goods activity. Group buys, seckills, bargains and packages have prices of their
 * own. An activity that is over leaves the price on the tag.
 */
function priceUnder(spu: Spu, sku: Sku, marketId: string, own: OwnPrices): Priced {
  const price = fen(sku.salesPrice)
  const groupBuy = groupBuyById(marketId)
  const offered =
    groupBuy?.skuId === sku.id
      ? groupBuy.grouponPrice
      : (seckillPrice(marketId, sku.id) ?? own(marketId, sku.id))
  if (offered !== undefined) return { price: fen(offered), special: null, marketId }
  const pack = cycles
    .filter(({ skuId }) => skuId === sku.id)
    .flatMap(({ cycleMarketPkgs }) => cycleMarketPkgs)
    .find(({ id }) => id === marketId)
  if (pack) return { price: fen(pack.price), special: null, marketId }

  if (isForMembers(marketId)) return { price, special: null, marketId: null }
  const { marketBaseRule, marketSkus } = activityOf(spu, marketId)
  const terms = marketSkus.find(({ skuId }) => skuId === sku.id)
  if (!terms || marketBaseRule?.id !== marketId || marketBaseRule.state !== 2)
    return { price, special: null, marketId: null }
  const { type, activityType, endTime } = marketBaseRule
  const { purchaseLimit, activeInventory: inventory } = terms
  return {
    price,
    special: { price: fen(terms.activityPrice), type, activityType, endTime, purchaseLimit, inventory },
    marketId,
  }
}

/** The goods behind a request. With `forPoints` they cost points, and the cash on top. */
export const basketOf = (asked: Asked[], forPoints = false, own: OwnPrices = () => undefined): Line[] =>
  asked.map((one) => {
    const sku = found(skuById(String(one.skuId)), '该商品不存在或已下架')
    const spu = found(goodsById(sku.spuId), '该商品不存在或已下架')
    const num = Number(one.num)
    if (spu.id !== String(one.spuId) || !Number.isInteger(num) || num < 1) throw new Refusal('商品信息有误')
    const isForPoints = forPoints && sku.pointsDeductRatio !== null
    if (forPoints && !isForPoints) throw new Refusal('该商品不支持积分兑换')
    return {
      spu,
      sku,
      num,
      points: isForPoints ? sku.pointsDeductRatio! : 0,
      ...(isForPoints
        ? { price: fen(sku.pointsDeductAmount), special: null, marketId: null }
        : priceUnder(spu, sku, one.marketId || '', own)),
      quotationId: one.quotationId || null,
      labour: {
        gold: Number(one.goldDeductNum ?? 0),
        sliver: Number(one.sliverDeductNum ?? 0),
        copper: Number(one.copperDeductNum ?? 0),
      },
    }
  })
