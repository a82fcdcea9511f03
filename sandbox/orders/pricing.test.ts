// @vitest-environment node
import { expect, test } from 'vitest'
import type { OwnCoupon } from '../coupons.ts'
import { coupons } from '../tenant/coupons.ts'
import { goods } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { basketOf } from './basket.ts'
import { price, type Buyer, type Choices } from './pricing.ts'

/**
 * The name picks the goods and marketId asks for a special price. A missing num becomes 1 in
 * basket, so [pot] is one pot at its tag.
 */
type Bought = [name: string, num?: number, marketId?: string | null]

/**
 * The name has to match the tenant's goods to the letter. For an unknown one find gives undefined,
 * and the caller fails when it takes the result apart.
 */
const spuNamed = (name: string) => goods.find((spu) => spu.name === name)!
const basket = (bought: Bought[], forPoints = false) =>
  basketOf(
    bought.map(([name, num = 1, marketId]) => {
      // The first SKU stands for the goods, so the expected amounts depend on the order of skus in
      // the tenant's data.
      const { id: spuId, skus } = spuNamed(name)
      return { spuId, skuId: skus[0]!.id, num, marketId }
    }),
    forPoints,
  )

/** Copies of all coupons; the copy of "早餐券" is known by that name. */
const held = coupons.map((one): OwnCoupon => ({
  id: one.name,
  couponId: one.id,
  status: one.name === '新街坊见面礼' ? '1' : '0',
  relationType: 1,
  reduceAmount: one.reduceAmount ?? one.reduceAmountUp,
  createTime: '',
  validEndTime: '',
}))
/**
 * Freight depends on these codes: four packs of rolls cost 7.5 to send here, but 17.5 to the
 * beijing address.
 */
const guangzhou = ['440000', '440100', '440104']
/**
 * Some cases run into these balances: the 1280 points are used up on the cream, and 30 gold with 5
 * sliver is just what the labour test spends.
 */
const buyer: Buyer = {
  coupons: held,
  point: 1280,
  labour: { gold: 30, sliver: 5, copper: 0 },
  areaCodes: guangzhou,
}

/** The activities that the lines count towards, as the confirmation page names them. */
const activities = (...bought: string[]): Choices => ({
  shopFullReductionSpu: bought.map((name) => {
    // An activity with costType 2 wins over a half-price one. Goods with neither can't be named
    // here, since reading the id of undefined throws.
    const { id: spuId, shopId, marketActivities, halfPrices } = spuNamed(name)
    return {
      spuId: [spuId],
      shopId,
      fullReductionId: (marketActivities.find(({ costType }) => costType === 2) ?? halfPrices[0])!.id,
    }
  }),
})

/**
 * The expected amounts start from these tags: pot 369, mug 59, board 199, tea 168, blocks 118,
 * bear 99, hand cream 39, rolls 28, notebook 39. A changed price in the tenant's goods changes the
 * results below.
 */
const pot = '珐琅铸铁锅 22cm'
const mug = '粗陶马克杯 350ml 双色釉'
const board = '榉木砧板与主厨刀'
const tea = '明前龙井 2026 春茶'
const blocks = '启蒙图形积木 30 块'
const bear = '抱抱熊安抚玩偶 40cm'
const handCream = '滋润护手霜 60g'
const cream = '积雪草舒缓面霜'
const rolls = '海盐黄油卷 6 枚'
const cake = '草莓奶油蛋糕'
const notebook = '布面方格手账本 A5'

/**
 * Read from the blocks, but the bear counts towards it too: 3 × 118 + 99 = 453 holds 200 twice, so
 * 50 comes off.
 */
const motherhood = spuNamed(blocks).marketActivities[0]!.id
/**
 * Given as marketId, it brings the pot from 369 down to 299, a drop of 70 for each piece.
 */
const seckill = id('activity', 1)
const beijing = { ...buyer, areaCodes: ['110000', '110100', '110101'] }

/**
 * The expected part names only the fields that a case is about. A fifth element replaces the usual
 * buyer. Amounts are in yuan and can be followed by hand: a pot at its special price is 369 - 70 =
 * 299, its tag still reaches the threshold for 20 off, and 279 is left to pay.
 */
const cases: [what: string, bought: Bought[], Choices, Partial<ReturnType<typeof price>>, Buyer?][] = [
  ['the price on the tag', [[mug, 2]], {}, { payAmount: 118, orderAmount: 118, totalDisAmount: 0 }],
  ['a special price', [[pot, 2, seckill]], {}, { payAmount: 598, orderAmount: 738, marketPrice: 140 }],
  ['an activity that is over', [[pot, 1, '7']], {}, { payAmount: 369, marketPrice: 0 }],

  ['a threshold not reached', [[mug, 3]], activities(mug), { payAmount: 177, shopFullDecrement: 0 }],
  ['the first threshold', [[board]], activities(board), { payAmount: 179, shopFullDecrement: 20 }],
  ['the highest that is reached', [[pot, 2]], activities(pot), { payAmount: 688, shopFullDecrement: 50 }],
  [
    'thresholds count the tags, below a special price',
    [[pot, 1, seckill]],
    activities(pot),
    { payAmount: 279, marketPrice: 70, shopFullDecrement: 20, totalDisAmount: 90 },
  ],
  [
    'nine tenths from two pieces on',
    [[tea, 2]],
    activities(tea),
    { payAmount: 302.4, shopFullDecrement: 33.6 },
  ],
  ['goods that nobody names for it', [[board]], activities(mug), { payAmount: 199 }],
  [
    'the platform’s, for every 200',
    [[blocks, 3], [bear]],
    { platformFullReductionSpuId: motherhood },
    { payAmount: 403, platformFullDecrement: 50, shopFullDecrement: 0 },
  ],

  [
    'buy one, get one',
    [[handCream, 3]],
    activities(handCream),
    { payAmount: 78, shopDeductHalfPriceAmount: 39 },
  ],
  [
    'the second half price',
    [[rolls, 2]],
    activities(rolls),
    { payAmount: 42, shopDeductHalfPriceAmount: 14 },
  ],

  [
    'a shop’s coupon after its full reduction',
    [[pot]],
    { ...activities(pot), userShopCouponId: ['家居焕新券'] },
    { payAmount: 309, userShopCouponId: ['家居焕新券'] },
  ],
  [
    'a discount coupon',
    [[tea]],
    { userShopCouponId: ['春茶尝鲜券'] },
    { payAmount: 147.84, totalDisAmount: 20.16 },
  ],
  ['one piece for nothing', [[notebook, 2]], { userShopCouponId: ['手账本兑换券'] }, { payAmount: 39 }],
  [
    'a coupon for some goods only',
    [[mug, 2], [pot]],
    { userShopCouponId: ['杯碗专享券'] },
    { payAmount: 475, totalDisAmount: 12 },
  ],
  [
    'the platform’s coupon, which freight helps to reach',
    [[rolls, 9], [mug]],
    { deliveryWay: 1, userPlatformCouponId: '全场满减券' },
    { payAmount: 296, freightPrice: 15, platformDiscountAmount: 30 },
  ],

  ['nothing to send to who comes', [[rolls, 4]], { deliveryWay: 2 }, { payAmount: 112, freightPrice: 0 }],
  ['freight by pieces', [[rolls, 4]], { deliveryWay: '1' }, { payAmount: 119.5, freightPrice: 7.5 }],
  [
    'freight to far away',
    [[rolls, 4]],
    { deliveryWay: 1 },
    { payAmount: 129.5, freightPrice: 17.5 },
    beijing,
  ],
  ['a rider', [[rolls, 4]], { deliveryWay: 3 }, { payAmount: 124, freightPrice: 12 }],
  [
    'each way of sending once, each shop for itself',
    [[rolls], [cake, 2], [pot], ['荷兰郁金香 10 枝']],
    { deliveryWay: 1 },
    { payAmount: 684, freightPrice: 32 },
  ],
  [
    'no more off the freight than there is',
    [[rolls, 2]],
    { deliveryWay: 1, userPlatformFreightCouponId: '同城运费券' },
    {
      payAmount: 56,
      freightPrice: 6,
      platformFreightDiscountAmount: 6,
      userPlatformFreightCouponId: '同城运费券',
    },
  ],
  [
    'a freight coupon stays with who pays none',
    [[rolls, 2]],
    { deliveryWay: 2, userPlatformFreightCouponId: '同城运费券' },
    { payAmount: 56, userPlatformFreightCouponId: '' },
  ],

  [
    'points for a tenth of the price',
    [[handCream], [mug]],
    { enablePoint: true },
    { payAmount: 94.1, integralDiscountAmount: 3.9, paymentPoints: 390 },
  ],
  [
    'no more points than there are',
    [[cream]],
    { enablePoint: true },
    { payAmount: 126.2, paymentPoints: 1280 },
  ],

  [
    'all at once',
    [
      [pot, 1, seckill],
      [mug, 1],
      [tea, 2],
      [blocks, 2],
      [handCream, 2],
      [rolls, 2],
    ],
    {
      ...activities(pot, tea, handCream, rolls),
      platformFullReductionSpuId: motherhood,
      deliveryWay: 1,
      userShopCouponId: ['春茶尝鲜券', '家居焕新券'],
      userPlatformCouponId: '全场满减券',
      userPlatformFreightCouponId: '同城运费券',
      enablePoint: true,
    },
    {
      // 299 + 59 - 20 - 40, 302.4 * .88, 236 - 25, 39, 42, then 30 off all of it, a tenth of two tubes, no freight.
      payAmount: 818.31,
      orderAmount: 1140,
      marketPrice: 70,
      shopFullDecrement: 53.6,
      shopDeductHalfPriceAmount: 53,
      platformFullDecrement: 25,
      integralDiscountAmount: 7.8,
    },
  ],
]

/**
 * Rounding to two places removes the noise of binary fractions, without which toBe would fail on
 * sums such as 0.1 + 0.2.
 */
const total = (amounts: number[]) => Number(amounts.reduce((all, one) => all + one, 0).toFixed(2))

// Cases with four elements leave who undefined, so the default buyer steps in.
test.each(cases)('%s', (_, bought, choices, expected, who = buyer) => {
  const priced = price(basket(bought), choices, who)
  expect(priced).toMatchObject(expected)

  // Whatever the client adds up comes to the same.
  const { payAmount, orderAmount, totalDisAmount, skuItems, freightPrice } = priced
  // For two pots at the special price this is 738 - 140 = 598. The special price counts as a
  // discount, because orderAmount is made of the tags.
  expect(total([orderAmount, -totalDisAmount])).toBe(payAmount)
  const shops = Object.values(priced.totalDeductAmountMap)
  // A shop's freight coupon isn't part of any line's payAmount, so it has to be subtracted on its
  // own, like the platform's.
  const freightOff = shops.map((shop) => -shop.totalShopFreightDiscountAmount)
  expect(
    total([
      ...skuItems.map((item) => item.payAmount),
      freightPrice,
      ...freightOff,
      -priced.platformFreightDiscountAmount,
    ]),
  ).toBe(payAmount)
  // Freight is worked out shop by shop, and the parts must add up to the one figure that the buyer
  // sees.
  expect(total(Object.values(priced.shopFreightPriceMap))).toBe(freightPrice)
  // A line tells its reduction for one piece, so it is multiplied by num first. For two teas that
  // is 2 × 16.8 = 33.6.
  expect(total(skuItems.map((item) => item.num * item.shopFullDecrement))).toBe(priced.shopFullDecrement)
})

// The points come from the goods themselves, 500 for each of the two pieces, and not from
// enablePoint, which isn't set here.
test('goods for points cost points, and the cash on top', () => {
  const priced = price(basket([['随行茶杯 便携装', 2]], true), { deliveryWay: 1 }, buyer)
  expect(priced).toMatchObject({ payAmount: 39.8, paymentPoints: 1000 })
})

// What a line may take is checked before the balance. That is why 37 gold meets the first message
// although the buyer has only 30, while 31 passes the line's limit and meets the second.
test('points earned by work pay their part of each line', () => {
  const [line] = basket([[pot]])
  // The line is copied with its own labour, so the calls don't influence each other.
  const pay = (gold: number, sliver: number) =>
    price([{ ...line!, labour: { gold, sliver, copper: 0 } }], { enableLabour: true }, buyer).payAmount
  // 369 - 30 - 5 = 334, with each point worth one yuan whatever its metal.
  expect(pay(30, 5)).toBe(334)
  expect(() => pay(37, 0)).toThrow('超出可使用的劳务分')
  expect(() => pay(31, 0)).toThrow('劳务分余额不足')
})

// One board at 199 is the basket throughout, which keeps it below the 299 of the last case. The
// patterns match a part of the message, so the wording around it may change.
test.each<[string, Choices, RegExp]>([
  ['a coupon that was used', { userPlatformCouponId: '新街坊见面礼' }, /已使用/],
  ['a coupon twice', { userShopCouponId: ['家居焕新券', '家居焕新券'] }, /一张/],
  ['two coupons of a shop', { userShopCouponId: ['家居焕新券', '手气红包券'] }, /一张/],
  ['somebody else’s coupon', { userShopCouponId: ['7'] }, /不存在/],
  ['another shop’s coupon', { userShopCouponId: ['早餐券'] }, /不适用/],
  ['a coupon in the wrong place', { userPlatformCouponId: '家居焕新券' }, /不能用在这里/],
  ['a coupon below its threshold', { userPlatformCouponId: '全场满减券' }, /满 299 元可用/],
])('refuses %s', (_, choices, reason) =>
  expect(() => price(basket([[board]]), choices, buyer)).toThrow(reason),
)
