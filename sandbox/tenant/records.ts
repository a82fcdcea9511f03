import type { Context } from 'hono'
import { cartOf } from '../carts.ts'
import { favouriteOf } from '../favourites.ts'
import { stockOf, takenOf } from '../orders/stock.ts'
import { isReminded } from '../reminders.ts'
import { userOf } from '../session.ts'
import { goodsOfShop, type Spu } from './goods.ts'
import { activityOf } from './market.ts'
import { memberActivity } from './memberships.ts'
import { kilometres, shopById, type Shop } from './shops.ts'

// The records as the servers send them, made from the seeds for one caller.

const skusFor = (c: Context, { skus }: Spu) => {
  const cart = cartOf(c)
  return skus.map((sku) => ({
    ...sku,
    stock: stockOf(c, sku),
    shoppingCartCount: cart.reduce((sum, line) => sum + (line.skuId === sku.id ? line.quantity : 0), 0),
  }))
}

const ownPrice = (c: Context, spu: Spu) => memberActivity(userOf(c)?.userLevelId, spu)

/** The activity fields that lists show beside a price, while it runs. Others than members see the members' price too. */
function offerFields(c: Context, spu: Spu) {
  const running = spu.offer?.state === 2 ? spu.offer : undefined
  return {
    marketId: running?.id ?? ownPrice(c, spu) ?? null,
    marketType: running?.marketType ?? null,
    marketBaseRulePrice: running?.price ?? null,
  }
}

/** `SpuRecord` of a list. */
export function spuRecord(c: Context, spu: Spu) {
  const { description: _, spec: __, offer: ___, ...rest } = spu
  const shop = shopById(spu.shopId)
  return {
    ...rest,
    ...offerFields(c, spu),
    freightTemplatId: spu.freightTemplat.id,
    skus: skusFor(c, spu),
    disAwardPrice: null,
    shopInfo: shop && { id: shop.id, name: shop.name, imgUrl: shop.imgUrl },
  }
}

/**
 * `SpuRecord` of goods detail, with the activity it is sold under: the one asked for, which may have yet to begin, or
 * the one in force.
 */
export function spuDetail(c: Context, spu: Spu, activityId = ownPrice(c, spu)) {
  const record = spuRecord(c, spu)
  const activity = activityOf(spu, activityId, (skuId) => takenOf(c, skuId))
  return {
    ...record,
    // Goods for points stand in a list of their own, which names them by this.
    spuId: spu.pointsBuyType ? spu.id : undefined,
    description: spu.description,
    marketId: null,
    ...activity,
    skus: record.skus.map((sku) => ({
      ...sku,
      activityPrice: activity.marketSkus.find(({ skuId }) => skuId === sku.id)?.activityPrice ?? null,
    })),
    marketRemind: isReminded(c, activity.marketBaseRule?.id, spu.id),
    collectId: favouriteOf(c, '1', spu.id)?.id ?? null,
    shopInfo: shopRecord(c, shopById(spu.shopId)!),
  }
}

/** `DiyGoodsRecord` of the decoration blocks. */
export const diyGoods = (c: Context, spu: Spu) => ({
  id: spu.id,
  name: spu.name,
  mainPicture: spu.picUrls.join(','),
  price: spu.priceDown,
  marketPrice: spu.marketPrice,
  ...offerFields(c, spu),
  specType: Number(spu.specType),
  skus: skusFor(c, spu),
  virtualSaleNum: spu.saleNum,
  unit: spu.unit,
  shop_id: spu.shopId,
  disAwardPrice: null,
  quotationId: null,
  promotion_type: null,
})

export interface Position {
  latitude: number
  longitude: number
}

/** `ShopRecord`; with a position also the distance from it. */
export function shopRecord(c: Context, shop: Shop, from?: Position) {
  const { tone: _, ...rest } = shop
  return {
    ...rest,
    collectId: favouriteOf(c, '2', shop.id)?.id ?? null,
    goodsCount: goodsOfShop(shop.id).length,
    distance: from ? kilometres(from, shop) : null,
    takeOutSetVo: null,
  }
}

export const shopWithGoods = (c: Context, shop: Shop, from?: Position) => ({
  ...shopRecord(c, shop, from),
  listGoodsSpu: goodsOfShop(shop.id)
    .toSorted((a, b) => b.saleNum - a.saleNum)
    .slice(0, 4)
    .map((spu) => spuRecord(c, spu)),
})
