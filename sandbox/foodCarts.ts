/*
 * Keeps a food cart for each user and shop and works out what its lines cost. The stored lines
 * hold only ids and quantities; `cookedLine` looks up dish and variant each time, so prices follow
 * the menu until an order is made. Sums are done in fen and turned into yuan text for the reply.
 * Changes go through `changeFoodCart`, while `checkFoodCart` decides whether the whole cart can be
 * ordered.
 */
import type { Context } from 'hono'
import { fen, sum, yuan } from './orders/money.ts'
import { Refusal } from './refusal.ts'
import { dishOfSku, foodShopById, type FoodDish, type FoodShop, type FoodSku } from './tenant/food.ts'
import { kilometres } from './tenant/shops.ts'
import type { User } from './tenant/users.ts'
import { part } from './world.ts'

/** Pieces of one variant with one set of extras. */
export interface FoodLine {
  skuId: string
  /**
   * Sorted when added through `changeFoodCart`, which compares them as joined text.
   */
  extraIds: string[]
  quantity: number
}

/** By user and shop. */
const carts = part(() => new Map<string, FoodLine[]>())

/**
 * Returns the stored array itself, created on first use, so callers change the cart by changing
 * the array.
 */
export function foodCartOf(c: Context, user: User, shopId: string): FoodLine[] {
  const key = `${user.id} ${shopId}`
  if (!carts(c).has(key)) carts(c).set(key, [])
  return carts(c).get(key)!
}

/**
 * Applies to one line; the same dish with other extras has its own count.
 */
const mostPieces = 99

export function changeFoodCart(
  c: Context,
  user: User,
  shopId: string,
  { skuId, extraIds, type }: { skuId: string; extraIds: string[]; type: string },
) {
  const dish = dishOfSku(skuId)
  // The variant must also belong to this shop, or its dish would land in the wrong cart.
  if (!dish || dish.shopId !== shopId || dish.shelf === '0') throw new Refusal('该菜品已售罄')
  // Sorting makes the same extras match in whatever order they were picked, so "b,a" joins the
  // line of "a,b". It works on a copy and leaves the caller's array alone.
  const extras = extraIds.toSorted()
  if (extras.some((one) => !dish.extras.some(({ id }) => id === one))) throw new Refusal('加料已售罄')
  const cart = foodCartOf(c, user, shopId)
  const line = cart.find((one) => one.skuId === skuId && one.extraIds.join() === extras.join())
  if (type === '1') {
    if (line && line.quantity >= mostPieces) throw new Refusal(`每份菜品最多点 ${mostPieces} 份`)
    if (line) line.quantity++
    else cart.push({ skuId, extraIds: extras, quantity: 1 })
  } else if (line && --line.quantity < 1) cart.splice(cart.indexOf(line), 1)
}

/** A line with what it is made of and costs, in fen. */
export interface CookedLine extends FoodLine {
  dish: FoodDish
  sku: FoodSku
  /** For a piece with its extras. */
  price: number
  /**
   * For one piece, in fen, and kept out of `price`; callers multiply it by the quantity.
   */
  packaging: number
}

/**
 * Refuses if the variant is no longer found. A variant at 18 yuan with an extra at 2 yuan gets a
 * price of 1800 + 200 = 2000 fen.
 */
export const cookedLine = (line: FoodLine): CookedLine => {
  const dish = dishOfSku(line.skuId)
  const sku = dish?.skus.find(({ id }) => id === line.skuId)
  if (!dish || !sku) throw new Refusal('该菜品已售罄')
  const extras = dish.extras.filter(({ id }) => line.extraIds.includes(id))
  return {
    ...line,
    dish,
    sku,
    price: fen(sku.salesPrice) + sum(extras.map(({ foodPrice }) => fen(foodPrice))),
    packaging: fen(dish.packagingAmount),
  }
}

interface Point {
  latitude: number
  longitude: number
}

/** Three yuan for the first two kilometres, then one for each. */
export const deliveryFee = (km: number) => 300 + 100 * Math.max(0, Math.ceil(Math.min(km, 8) - 2))
/**
 * Four minutes a kilometre on top of 15, counted up to 12 km: 2.3 km gives 15 + 10 = 25, and the
 * longest is 63.
 */
const deliveryMinutes = (km: number) => 15 + Math.ceil(Math.min(km, 12) * 4)

/**
 * Without a usable latitude the distance is taken as 1 km, which gives the lowest fee and 19
 * minutes. The coordinates may be text, hence the conversion.
 */
export const distanceTo = (shop: FoodShop, at: Point | undefined) =>
  at && Number(at.latitude)
    ? kilometres(shop, { latitude: Number(at.latitude), longitude: Number(at.longitude) })
    : 1

/**
 * `allMoney` covers the dishes and their packaging but not the delivery, which is listed
 * separately.
 */
export function foodCartRecord(lines: FoodLine[], shop: FoodShop, at?: Point) {
  const cooked = lines.map(cookedLine)
  const packaging = sum(cooked.map(({ packaging, quantity }) => packaging * quantity))
  const km = distanceTo(shop, at)
  return {
    deliveryTime: deliveryMinutes(km),
    deliveryMoney: yuan(deliveryFee(km)),
    totalPackagingAmount: yuan(packaging),
    allMoney: yuan(packaging + sum(cooked.map(({ price, quantity }) => price * quantity))),
    foodShopCartItemList: cooked.map(({ dish, sku, quantity, extraIds }) => {
      // Looked up again because the cooked line has the extras only as part of its price, while
      // the reply names each one.
      const extras = dish.extras.filter(({ id }) => extraIds.includes(id))
      const additionalPrice = sum(extras.map(({ foodPrice }) => fen(foodPrice)))
      return {
        spuId: dish.id,
        skuId: sku.id,
        shopId: shop.id,
        spuName: dish.name,
        picUrl: dish.picUrls[0],
        quantity,
        paymentPrice: sku.salesPrice,
        additionalPrice: additionalPrice ? yuan(additionalPrice) : null,
        specValues: sku.values.length ? sku.values : null,
        orderMaterials: extras.map(({ id, name, foodPrice }) => ({
          materialId: id,
          materialName: name,
          price: foodPrice,
        })),
        marketActivityList: dish.marketActivities,
        freightTemplat: null,
        packagingAmount: dish.packagingAmount,
        foodType: dish.foodType,
      }
    }),
  }
}

/** Refuses what the shop wouldn't cook. */
export function checkFoodCart(lines: FoodLine[], shopId: string) {
  const dishes = lines.map(({ skuId }) => dishOfSku(skuId)!)
  const shop = foodShopById(shopId)
  // Has to come before the last check: `every` is true for an empty list, so an empty cart would
  // be told to add a staple.
  if (!shop || !dishes.length) throw new Refusal('购物车是空的')
  if (shop.baseSetVo.status === 0) throw new Refusal('门店已下线')
  // At least one dish of type "0" is needed for a delivery.
  if (dishes.every(({ foodType }) => foodType !== '0')) throw new Refusal('单点不送，请再选一份主食')
}
