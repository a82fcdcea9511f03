/*
 * Works out what a basket costs, counting in fen and answering in yuan. price turns each line into
 * an item, and the steps after that share these items: each takes its part from what is left and
 * notes it there, so the order of the steps decides the result. Freight is kept apart from the
 * goods and has its own coupons. At the end the noted parts are summed for the whole basket, for
 * each shop and for each line. Choices that can't be honoured end in a thrown Refusal instead of a
 * price.
 */
import type { OwnCoupon } from '../coupons.ts'
import { Refusal } from '../refusal.ts'
import type { Line } from './basket.ts'
import { chosenCoupons, freightOff, useCoupon, type Chosen } from './couponUse.ts'
import { addFreight } from './freight.ts'
import { itemOf, leftOf, tagged, type Item } from './items.ts'
import { fen, sum, yuan } from './money.ts'
import { reduceByPlatform, reduceByShops, type Group } from './reductions.ts'

/** What the buyer has chosen besides the goods. The cart knows the activities only. */
export interface Choices {
  /** "1" express, "2" collected at the shop, "3" fast delivery, "4" brought to a pick-up point. */
  deliveryWay?: string | number
  /**
   * Goods that no group names get no reduction, even if they have an activity: a board named by
   * nobody stays at 199.
   */
  shopFullReductionSpu?: Group[]
  platformFullReductionSpuId?: string
  /** Copies of coupons. */
  userShopCouponId?: string[]
  /**
   * Each lowers the freight of the shop it belongs to, not that of the whole basket.
   */
  userShopFreightCouponId?: string[]
  userPlatformCouponId?: string
  /**
   * Works on the freight that the shops' own freight coupons have left.
   */
  userPlatformFreightCouponId?: string
  enablePoint?: boolean
  enableLabour?: boolean
}

/** What the buyer has. */
export interface Buyer {
  coupons: OwnCoupon[]
  /**
   * The most that enablePoint can spend over all lines together.
   */
  point: number
  /** Points earned by work. */
  labour: Record<Metal, number>
  /** Of the address that the goods go to. */
  areaCodes?: string[]
}

/**
 * The order matters: gold pays first, and a later metal finds only what the earlier ones have left
 * of a line.
 */
const metals = ['gold', 'sliver', 'copper'] as const
type Metal = (typeof metals)[number]
/**
 * The names in the goods' data don't follow one pattern, copperScale being the odd one, so they
 * are looked up and not put together.
 */
const scales = { gold: 'goldDeductScale', sliver: 'sliverDeductScale', copper: 'copperScale' } as const

/** Ordinary points pay a part of some goods, the first ones first. */
function payByPoints(items: Item[], balance: number) {
  for (const item of items) {
    const { pointsDeductSwitch, pointsDeductScale, pointsDeductAmount } = item.spu
    if (pointsDeductSwitch !== '1' || !item.allows('points')) continue
    // What one point pays, in fen.
    const worth = fen(pointsDeductAmount)
    // The share is a percentage of the full price of all pieces, not of what is left. Two tubes at
    // 39 with a tenth allow 780 fen, even if an activity has already halved them. What is left is
    // the other limit, so a line can't fall below zero.
    const most = Math.min(item.left, Math.floor((item.price * item.num * pointsDeductScale!) / 100))
    // Only whole points are spent. With 1390 fen allowed, one fen a point and a balance of 1280,
    // it is 1280 points.
    item.pointsUsed = Math.min(balance, Math.floor(most / worth))
    item.byPoints = item.pointsUsed * worth
    item.left -= item.byPoints
    // The next line sees only the points that remain, so the order of the basket decides which
    // goods they pay for.
    balance -= item.pointsUsed
  }
}

/** A point earned by work is worth a yuan. */
function payByLabour(items: Item[], balance: Record<Metal, number>) {
  for (const metal of metals) {
    for (const item of items) {
      const given = item.labour[metal]
      // Goods without a scale get 0, so giving nothing passes and a single point is refused.
      const scale = item.spu.labourPoints?.[scales[metal]] ?? 0
      // This also catches NaN, which would slip through the comparisons below.
      if (!Number.isInteger(given) || given < 0) throw new Refusal('劳务分数量有误')
      // Dividing by 10,000 turns fen into yuan and the percentage into a share at once. With a
      // price of 36,900 fen and a scale of 10 the limit is 36 points.
      if (given > Math.floor((item.price * item.num * scale) / 10_000))
        throw new Refusal('超出可使用的劳务分')
      // With 2550 fen left, 30 points pay 2550 and not 3000.
      item.byLabour[metal] = Math.min(item.left, given * 100)
      item.left -= item.byLabour[metal]
    }
    // The balance is compared with the points given on all lines together, since each line alone
    // could be within it.
    if (sum(items.map(({ labour }) => labour[metal])) > balance[metal]) throw new Refusal('劳务分余额不足')
  }
}

/**
 * An empty id counts as no choice and isn't looked up among the coupons.
 */
const list = (id: string | undefined) => (id ? [id] : [])
const total = (items: Item[], amount: (item: Item) => number) => sum(items.map(amount))

/**
 * Prices a basket. Everything is taken off what is left by then: the special price, the shop's activity, the
 * platform's, the shop's coupon, the platform's, points, and points earned by work.
 */
export function price(lines: Line[], choices: Choices = {}, buyer?: Buyer) {
  // The items keep the order of the lines, and so do skuItems below. purchaseOf relies on it when
  // it pairs them by index.
  const items = lines.map(itemOf)
  const shopIds = [...new Set(items.map(({ spu }) => spu.shopId))]
  // The filter returns the same item objects, so whatever a step writes on a shop's items shows in
  // the whole basket too.
  const ofShop = (shopId: string) => items.filter(({ spu }) => spu.shopId === shopId)
  // The way may come as 1 or "1"; from here on it is text, and empty when none was chosen.
  const way = String(choices.deliveryWay ?? '')

  const held = buyer?.coupons ?? []
  // The two flags say which kind of coupon belongs in a field. A shop's coupon given as the
  // platform's is refused.
  const choose = (ids: string[], ofPlatform: boolean, forFreight: boolean) =>
    chosenCoupons(ids, held, { ofPlatform, forFreight })
  const shopCoupons = choose(choices.userShopCouponId ?? [], false, false)
  const shopFreightCoupons = choose(choices.userShopFreightCouponId ?? [], false, true)
  const platformCoupons = choose(list(choices.userPlatformCouponId), true, false)
  const platformFreightCoupons = choose(list(choices.userPlatformFreightCouponId), true, true)

  reduceByShops(items, choices.shopFullReductionSpu ?? [])
  reduceByPlatform(items, choices.platformFullReductionSpuId)
  // Each shop sends for itself, so freight is worked out from its own items and not from the
  // basket as a whole.
  for (const shopId of shopIds) addFreight(ofShop(shopId), way, buyer?.areaCodes)
  const freightOf = (some: Item[]) => total(some, ({ freight }) => freight)
  // Taken before any freight coupon, so freightPrice tells the full 6 even when a coupon takes all
  // 6 off.
  const freight = freightOf(items)

  // Fixed before the first coupon and passed to each of them, so one coupon doesn't lower the sum
  // that the next is given. Nine rolls, a mug and 15 freight make 252 + 59 + 15 = 326.
  const toPay = leftOf(items) + freight
  // Shop coupons go first, because a percentage depends on what is left: two teas become 302.4 ×
  // 0.88 before the platform's 30 is spread.
  for (const chosen of [...shopCoupons, ...platformCoupons]) useCoupon(chosen, items, toPay)
  const shopFreightOff = new Map(
    shopFreightCoupons.map((chosen) => {
      const own = ofShop(chosen.coupon.belongId)
      return [chosen.coupon.belongId, freightOff(chosen, own, freightOf(own), toPay)]
    }),
  )
  // The platform's coupon gets this remainder, otherwise the same freight could be taken off
  // twice.
  const freightLeft = freight - sum([...shopFreightOff.values()])
  const platformFreightOff = sum(
    platformFreightCoupons.map((chosen) => freightOff(chosen, items, freightLeft, toPay)),
  )
  // Points follow the coupons and therefore pay only for what those left. Without a buyer the
  // balance is 0 and nothing happens.
  if (choices.enablePoint) payByPoints(items, buyer?.point ?? 0)
  if (choices.enableLabour) payByLabour(items, buyer?.labour ?? { gold: 0, sliver: 0, copper: 0 })

  const payAmount = leftOf(items) + freightLeft - platformFreightOff
  const orderAmount = tagged(items) + freight
  // A coupon that takes nothing off stays with the user.
  const used = (chosen: Chosen[], off: (one: Chosen) => number) =>
    chosen.filter((one) => off(one) > 0).map(({ copy }) => copy.id)

  // totalDisAmount is the difference of the two sums and not an addition of the parts, so the
  // three figures agree. paymentPoints joins two things: the points that goods cost, as 500 × 2,
  // and those spent to lower a price.
  return {
    payAmount: yuan(payAmount),
    orderAmount: yuan(orderAmount),
    freightPrice: yuan(freight),
    paymentPoints: total(items, ({ points, num, pointsUsed }) => points * num + pointsUsed),
    totalDisAmount: yuan(orderAmount - payAmount),
    integralDiscountAmount: yuan(total(items, ({ byPoints }) => byPoints)),
    goldDeductAmount: yuan(total(items, ({ byLabour }) => byLabour.gold)),
    sliverDeductAmount: yuan(total(items, ({ byLabour }) => byLabour.sliver)),
    copperDeductAmount: yuan(total(items, ({ byLabour }) => byLabour.copper)),
    marketPrice: yuan(total(items, ({ drop }) => drop)),
    shopFullDecrement: yuan(total(items, ({ full }) => full)),
    shopDeductHalfPriceAmount: yuan(total(items, ({ half }) => half)),
    platformFullDecrement: yuan(total(items, ({ platformFull }) => platformFull)),
    platformDeductHalfPriceAmount: 0,
    platformDiscountAmount: yuan(total(items, ({ platformCoupon }) => platformCoupon)),
    platformFreightDiscountAmount: yuan(platformFreightOff),
    userShopCouponId: used(shopCoupons, () => 1),
    userShopFreightCouponId: used(shopFreightCoupons, ({ coupon }) => shopFreightOff.get(coupon.belongId)!),
    userPlatformCouponId: used(platformCoupons, () => 1).join(),
    userPlatformFreightCouponId: used(platformFreightCoupons, () => platformFreightOff).join(),
    shopFreightPriceMap: Object.fromEntries(shopIds.map((id) => [id, yuan(freightOf(ofShop(id)))])),
    totalDeductAmountMap: Object.fromEntries(
      shopIds.map((id) => [
        id,
        {
          totalShopDiscountAmount: yuan(total(ofShop(id), ({ shopCoupon }) => shopCoupon)),
          totalShopFreightDiscountAmount: yuan(shopFreightOff.get(id) ?? 0),
          totalShopFullDecrement: yuan(total(ofShop(id), ({ full }) => full)),
          totalShopDeductHalfPriceAmount: yuan(total(ofShop(id), ({ half }) => half)),
          totalMarketPrice: yuan(total(ofShop(id), ({ drop }) => drop)),
        },
      ]),
    ),
    totalDeductAmountMapList: {
      ...Object.fromEntries(shopIds.map((id) => [id, activitiesOf(ofShop(id))])),
      ...platformActivity(items, choices.platformFullReductionSpuId),
    },
    spuDiscountMap: Object.fromEntries(
      items.filter(({ reached }) => reached).map(({ spu, reached }) => [spu.id, { rules: reached!.rules }]),
    ),
    skuItems: items.map(pricedItem),
  }
}

/**
 * Derived from the returned object, so renaming a field there shows up as a type error in code
 * that reads it, such as purchaseOf.
 */
export type Price = ReturnType<typeof price>

/** What each activity of a shop took off in the end. */
const activitiesOf = (items: Item[]) =>
  [...new Set(items.filter(({ full, half }) => full + half > 0).map(({ activityId }) => activityId!))].map(
    (activeId) => {
      // Lines are gathered by activity alone, so goods that took part without getting anything off
      // are listed as well.
      const own = items.filter(({ activityId }) => activityId === activeId)
      return {
        activeId,
        actactualDiscountAmount: yuan(total(own, ({ full, half }) => full + half)),
        spuIds: own.map(({ spu }) => spu.id),
      }
    },
  )

/**
 * The platform's entry stands beside the shops' under the key "-1". When nothing came off, the
 * empty object adds no key at all.
 */
function platformActivity(items: Item[], activeId = '') {
  const own = items.filter(({ platformFull }) => platformFull > 0)
  if (!own.length) return {}
  return {
    '-1': [
      {
        activeId,
        actactualDiscountAmount: yuan(total(own, ({ platformFull }) => platformFull)),
        spuIds: own.map(({ spu }) => spu.id),
      },
    ],
  }
}

/** Reductions of one piece can't always be told in fen; the client multiplies them again. */
const each = (amount: number, num: number) => Number((amount / 100 / num).toFixed(4))

/**
 * Some amounts are for one piece and others for the whole line. salePrice, marketPrice and the two
 * full reductions are for one; payAmount, freight, coupons, half price and points are for all. A
 * drop of 140 on two pots is told as 70. payAmount leaves freight out, and an activity's id is
 * given only where it took something off.
 */
const pricedItem = (item: Item) => ({
  spuId: item.spu.id,
  skuId: item.sku.id,
  shopId: item.spu.shopId,
  num: item.num,
  salePrice: yuan(item.price),
  payAmount: yuan(item.left),
  freightTemplateId: item.freight ? item.spu.freightTemplat.id : '',
  freightPrice: yuan(item.freight),
  paymentPointPrice: yuan(item.byPoints),
  paymentPoints: item.points * item.num + item.pointsUsed,
  shopDiscountAmount: yuan(item.shopCoupon),
  platformDiscountAmount: yuan(item.platformCoupon),
  shopFullDecrement: each(item.full, item.num),
  shopFullDecrementId: item.full ? item.activityId : null,
  shopFullDecrementCondition: item.reached,
  platformFullDecrement: each(item.platformFull, item.num),
  fullDecrementCondition: item.platformReached,
  shopDeductHalfPriceAmount: yuan(item.half),
  shopHlfPriceSecondCouponId: item.half ? item.activityId : null,
  marketId: item.marketId,
  marketPrice: yuan(item.drop / item.num),
  marketPriceVo: item.special && {
    marketPrice: yuan(item.special.price),
    type: item.special.type,
    activityType: item.special.activityType,
    endTime: item.special.endTime,
  },
  orderMaterials: null,
  quotationId: item.quotationId,
  goldDeductNum: item.labour.gold,
  sliverDeductNum: item.labour.sliver,
  copperDeductNum: item.labour.copper,
  goldDeductAmount: yuan(item.byLabour.gold),
  sliverDeductAmount: yuan(item.byLabour.sliver),
  copperDeductAmount: yuan(item.byLabour.copper),
})
