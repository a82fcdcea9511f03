/*
 * Checks how lines are grouped for a price request and how a reply becomes the discounts of shops
 * and platform. Small builders make the lines, items and replies; many expected sums rest on their
 * defaults, one piece at 50 in shop s. The messages are loaded first because the rows are compared
 * as translated text.
 */
import { beforeAll, expect, test } from 'vitest'
import { loadMessages } from '@/app/translator'
import type { ComputePriceReply, PricedItem } from '@/utils/api'
import {
  discountsOf,
  fullReductions,
  grantedText,
  orderDiscounts,
  piecePrice,
  shopAmounts,
  specialPrice,
  type PromotionLine,
} from './promotions'

beforeAll(() => loadMessages())

/**
 * The first letter of the variant names the goods: a1 and a2 are both of goods-a.
 */
const line = (skuId: string, more: Partial<PromotionLine> = {}): PromotionLine => ({
  spuId: `goods-${skuId[0]}`,
  skuId,
  shopInfo: { id: 's', name: '茶铺' },
  ...more,
})
const half = [{ id: 'half', name: '第二件半价' }]

test('the request names the goods of each activity, once for each line', () => {
  const lines = [
    line('a1', { marketId: 'full', halfActivity: half }),
    line('a2', { marketId: 'full', platformItems: { id: 'p1' } }),
    line('b1', { marketId: 'full', shopInfo: { id: 't' }, platformItems: { id: 'p2' } }),
    line('c1', { marketId: '', halfActivity: half }),
    line('d1', { marketId: '' }),
  ]
  // a1 and a2 share a group, so goods-a stands in it twice. b1 has the same activity in another
  // shop and gets its own group. Only c1, without a full reduction, counts towards the half price;
  // d1 has neither. Of p1 and p2 the later one stays.
  expect(fullReductions(lines)).toEqual({
    shopFullReductionSpu: [
      { spuId: ['goods-a', 'goods-a'], shopId: 's', fullReductionId: 'full' },
      { spuId: ['goods-b'], shopId: 't', fullReductionId: 'full' },
      { spuId: ['goods-c'], shopId: 's', fullReductionId: 'half' },
    ],
    platformFullReductionSpuId: 'p2',
  })
})

const byAmount = { condition: 1, rules: { condition: 100, value: 20 } }
/**
 * grantedText tells condition 2 in pieces, any other as an amount.
 */
const byPieces = { condition: 2, rules: { condition: 3, value: 20 } }

const item = (skuId: string, more: Partial<PricedItem>) =>
  ({ skuId, spuId: `goods-${skuId[0]}`, shopId: 's', num: 1, salePrice: 50, ...more }) as PricedItem
/**
 * This is for one piece and gets multiplied by num: three pieces make 20.01.
 */
const reduced = { shopFullDecrement: 6.67, shopFullDecrementId: 'full', shopFullDecrementCondition: byAmount }
/**
 * This one is for the whole item and isn't multiplied.
 */
const halved = { shopDeductHalfPriceAmount: 25, shopHlfPriceSecondCouponId: 'half' }

const reply = (skuItems: PricedItem[], more: Partial<ComputePriceReply> = {}) =>
  ({ skuItems, ...more }) as ComputePriceReply
const deducted = (totalShopFullDecrement: number, coupon = 0, freight = 0, market = 0) => ({
  totalShopFullDecrement,
  totalShopDiscountAmount: coupon,
  totalShopFreightDiscountAmount: freight,
  totalShopDeductHalfPriceAmount: 0,
  totalMarketPrice: market,
})

const a = line('a1', { marketId: 'full', marketTitle: '满100元减20元', halfActivity: half })
const b = line('b1', { marketId: 'full', marketTitle: '满100元减20元' })
const plain = line('c1', { marketId: '', marketTitle: '' })

// Each case has a reply, the rows expected for shop s and their sum. In the first two, three
// pieces come to 150.00 and their items would add up to 20.01, but the server's 20 wins. In the
// third, 2 × 6.67 gives 13.34, and c1 adds nothing to the 100.00. In the fourth, 20.01 and 25 make
// 45.01. In the last, the shop's 5 goes to the first item bought, whose line has no title.
test.each<[string, ComputePriceReply, string[], string]>([
  [
    'the server’s own figure beats the sum of its items',
    reply([item('a1', { ...reduced, num: 2 }), item('b1', reduced)], {
      totalDeductAmountMapList: { s: [{ activeId: 'full', actactualDiscountAmount: 20 }] },
    }),
    ['满100元减20元: 已满150.00元，已减20.00元'],
    '20.00',
  ],
  [
    'so does what the shop took off',
    reply([item('a1', { ...reduced, num: 2 }), item('b1', reduced)], {
      totalDeductAmountMap: { s: deducted(20) },
    }),
    ['满100元减20元: 已满150.00元，已减20.00元'],
    '20.00',
  ],
  [
    'items are added up where nothing else is said',
    reply([item('a1', { ...reduced, num: 2 }), item('c1', {})]),
    ['满100元减20元: 已满100.00元，已减13.34元'],
    '13.34',
  ],
  [
    'pieces, and half prices beside them',
    reply([item('a1', { ...reduced, ...halved, num: 3, shopFullDecrementCondition: byPieces })]),
    ['满100元减20元: 已满3件，已减20.01元', '第二件半价: 已满150.00元，已减25.00元'],
    '45.01',
  ],
  [
    'a reduction of the shop that no item tells of',
    reply([item('c1', {})], { totalDeductAmountMap: { s: deducted(5) } }),
    [': 已满50.00元，已减5.00元'],
    '5.00',
  ],
])('a shop’s discounts: %s', (_, given, rows, sum) => {
  const { shops } = discountsOf(given, [a, b, plain])
  const told = shops[0]!.entries.map(
    ({ fullInfo: row }) =>
      `${row.marketTitle}: ${grantedText(row.shopFullDecrementCondition, row.salePrice, row.shopFullDecrement)}`,
  )
  expect([told, shops[0]!.fullPrice, shops[0]!.shopInfo.shopName]).toEqual([rows, sum, '茶铺'])
})

test('the platform’s activities are told as one', () => {
  const lines = [
    line('a1', { platformItems: { id: 'p1', name: '春日' } }),
    line('b1', { platformItems: { id: 'p2', name: '母婴季' } }),
    plain,
  ]
  const own = { platformFullDecrement: 10, fullDecrementCondition: byAmount }
  const items = [item('a1', own), item('b1', own), item('c1', {})]
  // The name comes from the last line with an activity, and a1 and b1 come to 100.00. c1 got
  // nothing and stays out.
  const platform = {
    platform: expect.objectContaining({
      name: '母婴季',
      platformFullDecrement: '20.00',
      salePrice: '100.00',
    }) as unknown,
    spulists: lines.slice(0, 2),
  }
  expect(discountsOf(reply(items, { platformFullDecrement: 20 }), lines).platform).toEqual(platform)
  // Items that tell of no reduction are found through the goods listed under the key -1.
  const named = [{ activeId: 'p2', actactualDiscountAmount: 20, spuIds: ['goods-a', 'goods-b'] }]
  const silent = reply(
    items.map(({ skuId }) => item(skuId, {})),
    { platformFullDecrement: 20, totalDeductAmountMapList: { '-1': named } },
  )
  expect(discountsOf(silent, lines).platform).toEqual(platform)
  // Without a total from the platform nothing is told, though the items carry amounts.
  expect(discountsOf(reply(items), lines)).toEqual({ shops: [], platform: undefined })
})

test('goods that come under their places count; none do in any other record', () => {
  const items = [item('a1', { ...reduced, num: 3 })]
  const as = (skuItems: unknown) => reply(skuItems as PricedItem[], { platformFullDecrement: 20 })
  expect(orderDiscounts(as({ 0: items[0] }), [a])).toEqual(orderDiscounts(as(items), [a]))
  // The platform's 20 is still in the reply, but without items there is no line to tie it to.
  for (const none of [{}, { total: 0 }, null]) {
    expect(orderDiscounts(as(none), [a])).toEqual({ shops: [], platform: undefined, shopFullPrice: '0.00' })
    expect(piecePrice(as(none), { ...a, salesPrice: 50 })).toBe(50)
  }
})

/**
 * The outer marketPrice is what comes off a piece, the inner one what it then costs: 50 − 8 = 42.
 */
const special = {
  marketId: 'sale',
  marketPrice: 8,
  marketPriceVo: { marketPrice: 42, type: 0, activityType: 4, endTime: '2027-06-01 18:00:00' },
}

test('an order adds coupons and special prices to what its shops took off', () => {
  const lines = [a, plain, line('d1', { shopInfo: { id: 't', name: '花店' } })]
  const given = reply(
    [item('a1', { ...reduced, num: 3 }), item('c1', { ...special, num: 2 }), item('d1', { shopId: 't' })],
    {
      totalDeductAmountMap: { s: deducted(20, 10, 5, 16), t: deducted(0, 3) },
      shopFreightPriceMap: { s: 12 },
    },
  )
  const coupons = { s: [{ id: 'f', name: '包邮券' }], t: [{ id: 'g', name: '新客券' }] }
  const { shops, shopFullPrice } = orderDiscounts(given, lines, coupons)
  // Shop s gives 20 + 10 + 5 = 35.00 and 16.00 by special prices, shop t 3.00 by its coupon: 54.00
  // together. Shop t is listed without any entries because a coupon is enough.
  expect(shopFullPrice).toBe('54.00')
  expect(shops).toMatchObject([
    { fullPrice: '35.00', specialPrice: '16.00', coupon: coupons.s, singleSpuList: [a, plain] },
    { shopInfo: { shopName: '花店' }, fullPrice: '3.00', specialPrice: '0.00', entries: [] },
  ])
  expect(shopAmounts(given, 's')).toEqual({
    shopFreightPrice: 12,
    shopDiscountAmount: 10,
    shopFullDecrement: 20,
    shopCouponSum: '15.00',
    shopFullAmount: '35.00',
  })
  expect(shopAmounts(given, 'unknown')).toMatchObject({ shopFreightPrice: 0, shopFullAmount: '0.00' })
})

test('a special price belongs to the line that was bought under it', () => {
  const given = reply([item('a1', {}), item('a1', special), item('b1', {})])
  const sale = line('a1', { newbornId: 'sale' })
  // The reply has a1 twice. The line with newbornId sale finds the item of that activity, the
  // other a1 the plain one; b1 has no special price.
  expect([sale, line('a1'), b].map((one) => specialPrice(given, one)?.marketSalePrice)).toEqual([
    '42.00',
    undefined,
    undefined,
  ])
})

test('a piece costs what the server says now', () => {
  const given = reply([item('a1', { marketId: 'bargain', salePrice: 57.12 }), item('b1', { salePrice: 9 })])
  const price = (skuId: string, newbornId = '') =>
    piecePrice(given, { ...line(skuId, { newbornId }), salesPrice: '60.50' })
  // c1 isn't in the reply, so it keeps the line's own price, still as a string.
  expect([price('a1', 'bargain'), price('b1'), price('c1')]).toEqual([57.12, 9, '60.50'])
})
