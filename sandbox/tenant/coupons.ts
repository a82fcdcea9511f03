/*
 * Expands short lists of terms into full coupon records when the module loads, then answers two
 * questions about them: which record has a given id, and whether goods count towards it. Shops and
 * goods are referred to by place, and a coupon's id comes from its own place in the list, so
 * inserting or moving terms gives the later coupons other ids. The food shops' coupons are copies
 * of one finished record with some fields replaced.
 */
import { foodShops } from './food.ts'
import { goodsOfShop, type Spu } from './goods.ts'
import { id } from './ids.ts'
import { shops } from './shops.ts'

interface Terms {
  name: string
  /** Place in `shops`; none for the platform's own. */
  shop?: number
  /** Money off, discount, exchange for goods, freight. */
  type: '1' | '2' | '3' | '4'
  /** A range is drawn from when the coupon is received. */
  value: number | [number, number]
  /**
   * Least amount to spend; 0 for an exchange, whose rule text leaves it out.
   */
  from: number
  days: number
  /** "2": only for `goods`, by their place in the shop; the first of them is what type "3" is exchanged for. */
  suit?: '2' | '3'
  /**
   * With `suit` "3" these are the goods left out. An exchange needs at least one entry, since the
   * id of the first is read without a check.
   */
  goods?: number[]
}

const terms: Terms[] = [
  { name: '全场满减券', type: '1', value: 30, from: 299, days: 15 },
  { name: '新街坊见面礼', type: '1', value: 10, from: 59, days: 7 },
  { name: '同城运费券', type: '4', value: 8, from: 39, days: 30 },
  { name: '家居焕新券', shop: 0, type: '1', value: 40, from: 349, days: 15 },
  { name: '春茶尝鲜券', shop: 1, type: '2', value: 8.8, from: 100, days: 10 },
  { name: '护肤立减券', shop: 2, type: '1', value: 20, from: 169, days: 15 },
  { name: '宝宝成长券', shop: 3, type: '1', value: 25, from: 199, days: 30 },
  { name: '周末花束券', shop: 4, type: '1', value: 15, from: 128, days: 7 },
  { name: '早餐券', shop: 5, type: '1', value: 5, from: 35, days: 7 },
  { name: '手气红包券', shop: 0, type: '1', value: [5, 20], from: 99, days: 3 },
  { name: '杯碗专享券', shop: 0, type: '1', value: 12, from: 88, days: 15, suit: '2', goods: [0, 6, 15] },
  { name: '手账本兑换券', shop: 0, type: '3', value: 0, from: 0, days: 30, suit: '2', goods: [13] },
  { name: '周三半价茶歇', type: '2', value: 9, from: 88, days: 3 },
  { name: '雨天不出门券', type: '1', value: 6, from: 49, days: 5 },
  { name: '好事成双券', type: '1', value: 22, from: 222, days: 15 },
  { name: '木棉花开红包', type: '1', value: [3, 18], from: 66, days: 7 },
  { name: '搬新家大额券', type: '1', value: 120, from: 999, days: 30 },
  { name: '远方运费券', type: '4', value: 12, from: 99, days: 30 },
  { name: '夜猫子券', type: '1', value: 8, from: 79, days: 2 },
  { name: '老友回来看看', type: '2', value: 8.5, from: 199, days: 15 },
  { name: '带爸妈逛逛', type: '1', value: 35, from: 328, days: 15 },
  { name: '茶器兑换券', shop: 1, type: '3', value: 0, from: 0, days: 30, suit: '2', goods: [5] },
  { name: '半日闲大额券', shop: 1, type: '1', value: 60, from: 399, days: 15 },
  { name: '素白护理折扣', shop: 2, type: '2', value: 7.9, from: 258, days: 10, suit: '3', goods: [0] },
  { name: '花束手气券', shop: 4, type: '1', value: [8, 38], from: 168, days: 5 },
]

/** `CouponRecord`s; the user's own copy is added by the calls. */
export const coupons = terms.map(({ name, shop, type, value, from, days, suit = '1', goods = [] }, at) => {
  // Compared with undefined because 0 is a real place, that of the first shop.
  const owner = shop === undefined ? undefined : shops[shop]
  const ofOwner = owner ? goodsOfShop(owner.id) : []
  // A place beyond the shop's goods gives undefined, and reading its id for `listGoodsSpu` then
  // throws while the module loads.
  const listed = goods.map((place) => ofOwner[place]!)
  // A coupon for all goods shows some of them.
  const shown = suit === '1' ? ofOwner.slice(0, 6) : listed
  // 30 becomes 30, null, null and [5, 20] becomes null, 5, 20. `reduceAmountFlag` tests whether
  // `low` is truthy, so a range has to start above 0.
  const [fixed, low, high] = typeof value === 'number' ? [value, null, null] : [null, ...value]
  // The amount fields that don't belong to `type` stay null. Sharing follows the place: 2, 5 and 8
  // get 2, while 11 is an exchange and gets 0.
  return {
    id: id('coupon', at + 1),
    name,
    type,
    enabled: '1',
    reduceAmountFlag: low ? 2 : 1,
    reduceAmount: type === '1' ? fixed : null,
    reduceAmountDown: low,
    reduceAmountUp: high,
    discount: type === '2' ? fixed : null,
    freightReduceAmount: type === '4' ? fixed : null,
    premiseAmount: from,
    coinCertificateSpuId: type === '3' ? listed[0]!.id : null,
    belongFlag: owner ? 2 : 1,
    belongId: owner?.id ?? '1',
    suitType: suit,
    /** 1: the holder may give it away, 2: share it. */
    shareConfig: type === '3' ? 0 : at % 3 === 2 ? 2 : 1,
    expireType: '1',
    validDays: days,
    validEndTime: null,
    ruleDesc: `${type === '3' ? '凭券免费兑换' : `满 ${from} 元可用`}，领取后 ${days} 天内有效`,
    shopInfo: owner ? { id: owner.id, name: owner.name } : null,
    listGoodsSpu: shown.map(({ id, picUrls, priceDown }) => ({ id, picUrls, priceDown })),
  }
})

export type Coupon = (typeof coupons)[number]

/** Of shops that deliver food. They stand on the shops' menus only. */
const foodTerms: [shop: number, name: string, value: number, from: number][] = [
  [0, '粉面铺开门券', 3, 20],
  [0, '两个人吃饭券', 8, 50],
  [0, '一家人吃饭券', 15, 88],
  [0, '下雨天券', 5, 35],
  [1, '烧腊斩料券', 6, 40],
  [2, '糖水券', 2, 15],
  [3, '第二杯半价券', 4, 24],
]
export const foodCoupons: Coupon[] = foodTerms.map(([at, name, value, from], index) => {
  const { id: belongId, name: shopName } = foodShops[at]!
  // The fourth record lends what isn't replaced here: a fixed sum of money off, owned by a shop,
  // good for all its goods. Another entry at that place in `terms` would change every food coupon.
  return {
    ...coupons[3]!,
    id: id('coupon', 500 + index),
    name,
    reduceAmount: value,
    premiseAmount: from,
    belongId,
    validDays: 7,
    shareConfig: 0,
    ruleDesc: `满 ${from} 元可用，领取后 7 天内有效`,
    shopInfo: { id: belongId, name: shopName },
    listGoodsSpu: [],
  }
})

const known = [...coupons, ...foodCoupons]
export const couponById = (couponId: string | undefined) => known.find((one) => one.id === couponId)

/** Whether the goods count towards a coupon. */
export function countsFor({ belongFlag, belongId, suitType, listGoodsSpu }: Coupon, spu: Spu) {
  if (belongFlag === 2 && belongId !== spu.shopId) return false
  // For all goods the list is a sample of six at most, so it must not decide. Otherwise being
  // listed has to agree with "2": on a "3" coupon, listed goods compare true with false and don't
  // count, and the shop's other goods do.
  return suitType === '1' || listGoodsSpu.some(({ id }) => id === spu.id) === (suitType === '2')
}
