import { id } from './ids.ts'
import { shops } from './shops.ts'

interface Terms {
  name: string
  /** Place in `shops`; none for the platform's own. */
  shop?: number
  type: '1' | '2' | '4'
  value: number
  from: number
  days: number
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
]

/** `CouponRecord`s; the user's own copy is added by the calls. */
export const coupons = terms.map(({ name, shop, type, value, from, days }, at) => {
  const owner = shop === undefined ? undefined : shops[shop]
  return {
    id: id('coupon', at + 1),
    name,
    type,
    enabled: '1',
    reduceAmountFlag: 1,
    reduceAmount: type === '1' ? value : null,
    reduceAmountDown: null,
    reduceAmountUp: null,
    discount: type === '2' ? value : null,
    freightReduceAmount: type === '4' ? value : null,
    premiseAmount: from,
    coinCertificateSpuId: null,
    belongFlag: owner ? 2 : 1,
    belongId: owner?.id ?? '1',
    suitType: '1',
    expireType: '1',
    validDays: days,
    validEndTime: null,
    ruleDesc: `满 ${from} 元可用，领取后 ${days} 天内有效`,
    shopInfo: owner ? { id: owner.id, name: owner.name } : null,
    listGoodsSpu: [],
  }
})

export type Coupon = (typeof coupons)[number]
