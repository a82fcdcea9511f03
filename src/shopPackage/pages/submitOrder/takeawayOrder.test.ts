import { describe, expect, test } from 'vitest'
import type { CheckoutCart, CouponRecord, TakeawayCartLine } from '@/utils/api'
import { bestCoupon, orderRequest, priceRequest } from './takeawayOrder'

const egg = { materialId: 'egg', materialName: '加蛋', price: 2 }
const beef = { materialId: 'beef', materialName: '加牛腩', price: 12 }
const bowl = (...orderMaterials: (typeof egg)[]): TakeawayCartLine => ({
  spuId: 'noodles',
  skuId: 'small',
  quantity: 1,
  orderMaterials,
})
/**
 * All three bowls share one `skuId`, so only their extras tell them apart. The plain one stands
 * between the others, so that a mix-up shows.
 */
const cart = {
  shopId: 'shop',
  foodShopCartItemList: [bowl(beef, egg), bowl(), bowl(egg)],
  shopFullReductionSpu: [],
} as unknown as CheckoutCart

describe('an order', () => {
  const { skuItems } = priceRequest(cart, { userAddressId: 'home', shopCoupon: '', platformCoupon: '' })
  // The items keep the `orderMaterialIds` of the request, as from a server that echoes them; the
  // plain bowl has none. Each `payAmount` differs, by place: 1, 2, 3.
  const priced = skuItems.map((item, at) => ({ ...item, payAmount: at + 1, packageAmount: 1 }))
  const extrasOf = (items: Record<string, unknown>[]) =>
    orderRequest(cart, { skuItems: items }, { userMessage: '', expected: 0 }).skus.map((sku) =>
      sku.orderMaterials!.map(({ materialId }) => materialId),
    )

  test('keeps the extras of each bowl, in whatever order the prices come', () => {
    expect(extrasOf(priced)).toEqual([['beef', 'egg'], [], ['egg']])
    expect(extrasOf([...priced].reverse())).toEqual([['egg'], [], ['beef', 'egg']])
    // Servers that don't echo the extras keep the order of the lines.
    expect(extrasOf(priced.map((item) => ({ ...item, orderMaterialIds: undefined })))).toHaveLength(3)
  })

  test('names the sums of a line as orders do', () => {
    // The sums arrive as `num`, `payAmount` and `packageAmount`; the order has to rename them, not
    // send them under both names.
    const [sku] = orderRequest(cart, { skuItems: priced }, { userMessage: '', expected: 90_000 }).skus
    expect(sku).toMatchObject({ skuId: 'small', quantity: 1, paymentPrice: 1, packagingAmount: 1 })
    expect(sku).not.toHaveProperty('num')
    expect(sku).not.toHaveProperty('payAmount')
  })
})

const off = (id: string, premiseAmount: number, reduceAmount: number): CouponRecord => ({
  id,
  type: '1',
  premiseAmount,
  reduceAmount,
})
/**
 * A `discount` of 8 leaves eight tenths to pay: of 50 that is 40, so the coupon is worth 10. It
 * beats 9 off and loses to 11 off in the cases below.
 */
const percent: CouponRecord = { id: 'percent', type: '2', premiseAmount: 30, discount: 8 }

// Minimums are compared with the sum of 50: one of 50 counts, one of 50.01 doesn't, even though
// that coupon would take more off.
test.each([
  ['none', [], undefined],
  ['the one whose minimum is just reached', [off('a', 50, 8), off('b', 50.01, 20)], 'a'],
  ['the first of equal ones', [off('a', 10, 5), off('b', 10, 5)], 'a'],
  ['a discount by its worth', [off('a', 10, 9), percent], 'percent'],
  ['money off, when that is more', [percent, off('a', 10, 11)], 'a'],
])('of coupons for 50 yuan it takes %s', (_, coupons, id) => {
  expect(bestCoupon(coupons, 50)?.id).toBe(id)
})
