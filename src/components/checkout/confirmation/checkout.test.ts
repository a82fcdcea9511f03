/*
 * Checks the functions behind the confirmation page: which delivery ways goods allow and which one
 * is taken, how labour points are shared and limited, how coupons are chosen, when an order is
 * refused, and what the price and order requests carry. No component is mounted. Many cases spread
 * small changes over a complete base object, `choices` or `order`, so a row shows only what it is
 * about. Tenant traits come from a mocked set that is emptied before each test.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import type { ComputePriceReply, CouponRecord, OrderConfirmLine, PricedItem } from '@/utils/api'
import { keepOffered, tapCoupon, type ChosenCoupon } from './couponChoice'
import { courseTag, purchaseOf, wayOf, waysOffered, type PurchaseQuery, type Way } from './deliveryWays'
import { labourExceeded, labourMost, labourShares } from './labourPoints'
import { orderRequest, refusalOf, type Order, type Refusal } from './orderRequest'
import { priceRequest, type Choices } from './priceRequest'

/**
 * Vitest moves `vi.mock` above the imports, so the set that its factory reads has to be hoisted as
 * well.
 */
const traits = vi.hoisted(() => new Set<string>())
vi.mock('@/app/tenants', () => ({ tenantHas: (trait: string) => traits.has(trait) }))
// The set is shared by the whole file; a trait left in it would change the delivery ways and
// refusals of later tests.
beforeEach(() => traits.clear())

type Ways = OrderConfirmLine['logisticsWay']
// Each row gives the query, the ways the goods name, the buyer's earlier choice, the ways offered,
// the way taken and the shop mode, which is 1 unless given. The way taken need not be among those
// offered: services offer `1` and still take `2`, and a client of pick-up points takes `4`.
test.each<[string, Partial<PurchaseQuery>, Ways, Way | undefined, Way[], Way, number?]>([
  ['goods without ways', {}, null, undefined, ['1', '2'], '1'],
  ['the first way of the goods', {}, [2, 1], undefined, ['1', '2'], '2'],
  ['what was chosen stays', {}, ['2', '1'], '1', ['1', '2'], '1'],
  ['unless the goods no longer allow it', {}, [2], '1', ['2'], '2'],
  ['fast delivery where the goods name it', {}, [3], undefined, ['3'], '3'],
  ['packages are never collected at the shop', { orderTag: '7' }, [2, 1], undefined, ['1'], '1'],
  ['services', { goodsType: '2' }, [1], undefined, ['1'], '2'],
  ['cards', { card: '1' }, [1, 2], '1', ['1', '2'], '2'],
  ['courses, whatever the client', { orderTag: courseTag }, [1], undefined, ['1'], '2', 5],
  ['pick-up points', { Micro: '1' }, [1, 2], undefined, ['1', '2'], '2'],
  ['a client of pick-up points', {}, [1, 2], undefined, ['1', '2'], '4', 5],
])('ways of delivery: %s', (_, query, goods, chosen, offered, way, shopMode = 1) => {
  // One purchase feeds both functions, as the list of ways and the way taken have to rest on the
  // same query and shop mode.
  const purchase = purchaseOf(query, shopMode)
  expect(waysOffered(goods, purchase)).toEqual(offered)
  expect(wayOf(goods, purchase, chosen)).toBe(way)
})

test('a tenant with fast delivery offers it first', () => {
  traits.add('fastDelivery')
  expect(wayOf([], purchaseOf({}, 1))).toBe('3')
  // The trait decides for ordinary goods only; services keep their own way even with it.
  expect(wayOf([], purchaseOf({ goodsType: '2' }, 1))).toBe('2')
})

/**
 * One piece at 10 from a single shop, without labour points, coupons or activities, so whatever a
 * test adds stands out.
 */
const line = (changes: Partial<OrderConfirmLine> = {}): OrderConfirmLine => ({
  spuId: 'spu',
  skuId: 'sku',
  shopInfo: { id: 'shop' },
  quantity: 1,
  salesPrice: 10,
  ...changes,
})

test('points of work are shared out by what each line takes', () => {
  const scales = { goldDeductScale: 100, sliverDeductScale: 50, copperScale: 0 }
  const priced = (salesPrice: number) => line({ salesPrice, labourPoints: scales })
  const given = { gold: 10, silver: 2, copper: 5 }
  // The lines cost 3 and 7, so 10 gold split into 3 and 7. Two silver would split into 0.6 and
  // 1.4, and whole points are expected, 0 and 1, which leaves one unshared. Copper has a scale of
  // 0 and gets nothing, as does the line without scales.
  expect(labourShares([priced(3), line(), priced(7)], given)).toEqual([
    { gold: 3, silver: 0, copper: 0 },
    { gold: 0, silver: 0, copper: 0 },
    { gold: 7, silver: 1, copper: 0 },
  ])
  // 0.29 × 100 is a whole number, whatever the processor makes of it.
  const most = labourMost([line({ salesPrice: 0.29, quantity: 100, labourPoints: scales })])
  // In floating point 0.29 × 100 is 28.999999999999996, which would round down to 28 gold instead
  // of 29. Silver takes half of 29, and 14.5 becomes 14.
  expect(most).toEqual({ gold: 29, silver: 14, copper: 0 })
  // The arguments are what is given, the most the goods take, and the balance. Gold keeps to the
  // limit of 29 but passes the balance of 28; silver has balance enough but passes the limit of
  // 14. Either is enough to be named.
  expect(
    labourExceeded({ gold: 29, silver: 15, copper: 0 }, most, { gold: 28, silver: 99, copper: 0 }),
  ).toEqual(['gold', 'silver'])
})

/**
 * A coupon has two ids: its own, and that of the user's copy, which is the one the requests carry.
 * Type `4` is a coupon for freight.
 */
const coupon = (id: string, type = '1'): CouponRecord => ({ id, type, couponUser: { id: `own-${id}` } })

test('each shop takes one coupon for goods and one for freight', () => {
  let chosen: ChosenCoupon[] = []
  // `tapCoupon` returns the new list, so each tap has to start from the result of the one before.
  const tap = (owner: string, one: CouponRecord) => (chosen = tapCoupon(chosen, owner, one))
  const ids = () => {
    // `choices` is declared further down; that works because this runs only inside the test, after
    // the whole module has been evaluated.
    const { userShopCouponId, userShopFreightCouponId, userPlatformCouponId } = priceRequest({
      ...choices,
      coupons: chosen,
    })
    return [userShopCouponId, userShopFreightCouponId, userPlatformCouponId]
  }
  tap('b', coupon('1'))
  tap('a', coupon('2'))
  tap('b', coupon('3', '4'))
  tap('platform', coupon('4'))
  expect(ids()).toEqual([['own-1', 'own-2'], ['own-3'], 'own-4'])
  tap('b', coupon('5'))
  tap('a', coupon('2'))
  tap('platform', coupon('4'))
  // Coupon 5 takes the place of 1 in shop `b`, while the freight coupon 3 stays beside it. A
  // second tap on 2 and on 4 takes them back, which leaves an empty string for the platform.
  expect(ids()).toEqual([['own-5'], ['own-3'], ''])
  // Coupon 3 is no longer offered and goes. The offered coupon 5 is a new object, so it has to be
  // recognised by its content, not by identity.
  expect(keepOffered(chosen, 'b', [coupon('5')]).map(({ coupon }) => coupon.id)).toEqual(['5'])
})

const promotions = { shopFullReductionSpu: [], platformFullReductionSpuId: '' }
/**
 * The line carries both `newbornId` and `marketId`, with different values, so the cases can tell
 * which of them reaches the request.
 */
const choices: Choices = {
  listTwo: [line({ newbornId: 'special', marketId: 'full', freightTemplat: { id: 'freight' } })],
  promotions,
  deliveryWay: '1',
  userAddress: { id: 'home' },
  coupons: [],
  isSelectPoint: false,
  enableLabour: false,
  labourGiven: { gold: 5, silver: 0, copper: 0 },
  coin: false,
  isCycle: false,
}

// The third column is matched against the request, the fourth against its single item. An address
// and a freight template belong to goods that are sent; ways `2` and `4` go without them. A
// package names the activity `full`, where an ordinary order names `special`.
test.each<[string, Partial<Choices>, object, object]>([
  ['sent', {}, { userAddressId: 'home' }, { marketId: 'special', freightTemplateId: 'freight' }],
  ['collected', { deliveryWay: '2' }, { userAddressId: undefined }, { freightTemplateId: '' }],
  ['at the point', { deliveryWay: '4' }, { userAddressId: undefined }, { freightTemplateId: '' }],
  ['a package', { isCycle: true }, { orderTag: 7 }, { marketId: 'full' }],
  ['for points', { coin: true }, { isIntegralOrder: true }, { goldDeductNum: 0 }],
])('the price is asked for: %s', (_, changes, request, item) => {
  expect(priceRequest({ ...choices, ...changes })).toMatchObject({ ...request, skuItems: [item] })
})

/**
 * The item deliberately disagrees with the line in `order`, 2 pieces at 50 against 1 at 10, so the
 * order request shows whose figures it uses.
 */
const priced = {
  payAmount: 88.8,
  userShopCouponId: ['own-1'],
  // As some servers write an empty list.
  userShopFreightCouponId: {} as never[],
  userPlatformCouponId: 'own-4',
  userPlatformFreightCouponId: '',
  platformDiscountAmount: 5,
  shopFullDecrement: 0,
  platformFullDecrement: 0,
  skuItems: [
    {
      skuId: 'sku',
      num: 2,
      salePrice: 50,
      payAmount: 80.8,
      shopDiscountAmount: 1,
      platformDiscountAmount: 5,
    },
  ] as PricedItem[],
} as Partial<ComputePriceReply> as ComputePriceReply

const address = { id: 'home', userName: '陈小满', areaCodes: ['440000', '440100', '440104'] }
/**
 * An order that nothing speaks against: `refusalOf` gives undefined for it. The cases below each
 * take something away or add a demand.
 */
const order: Order = {
  query: {},
  listTwo: [line()],
  promotions,
  computerObj: priced,
  deliveryWay: '1',
  userAddress: address,
  Micro: false,
  pointId: 'point',
  buyersPhone: '138',
  enablePoint: true,
  enableLabour: false,
  isExceeded: false,
  noPassJDGoods: [],
  userMessage: '',
  remarkGroupId: '',
  goodsRemarkData: [],
  reportId: '',
  reportName: '',
}
const answers = [{ remarkId: '1', name: '刻字', type: 2, value: ['满'] }]
/**
 * The template excludes `440104`, the last area code of `address`, so express delivery there is
 * refused with `region`.
 */
const leavesOut = line({ freightTemplat: { id: 'f', config: { isSendGood: 0 }, areas: ['440104'] } })

/** Everything is wrong; each step mends the first thing that was told. */
test('the order is refused for the first thing that is missing', () => {
  // Each pair holds the refusal expected now and the change that then removes its cause. The
  // sequence is therefore the order of precedence, and swapping two checks in `refusalOf` fails
  // here. The region is mended by switching to way `2`, which also brings in the demand for a
  // phone number.
  const steps: [Refusal | undefined, Partial<Order>][] = [
    ['labour', { isExceeded: false }],
    ['supplier', { noPassJDGoods: [] }],
    ['address', { userAddress: address }],
    ['region', { deliveryWay: '2' }],
    ['price', { computerObj: priced }],
    ['phone', { buyersPhone: '138' }],
    ['form', { goodsRemarkData: answers }],
    ['person', { reportId: '9' }],
    [undefined, {}],
  ]
  let wanted: Order = {
    ...order,
    query: { isCollectionDocument: '1' },
    listTwo: [leavesOut],
    enableLabour: true,
    isExceeded: true,
    noPassJDGoods: [leavesOut],
    userAddress: {},
    computerObj: undefined,
    buyersPhone: '',
    remarkGroupId: 'form',
  }
  for (const [refusal, change] of steps) {
    // The check comes before the change, so the first round sees the order with everything wrong
    // and the last one sees it complete.
    expect(refusalOf(wanted)).toBe(refusal)
    wanted = { ...wanted, ...change }
  }
})

// The last column is the refusal, and undefined means that the order may go out. The same excluded
// area that stops express delivery is no obstacle to way `3`.
test.each<[string, Partial<Order>, Refusal | undefined]>([
  ['no phone at all for express', { buyersPhone: '' }, undefined],
  [
    'nothing but its price for a course',
    { query: { orderTag: courseTag }, deliveryWay: '2', userAddress: {}, buyersPhone: '' },
    undefined,
  ],
  ['a phone for the pick-up point', { Micro: true, deliveryWay: '4', buyersPhone: '' }, 'phone'],
  ['a place to collect it', { Micro: true, deliveryWay: '2', pointId: '' }, 'point'],
  ['an address for fast delivery', { deliveryWay: '3', userAddress: {} }, 'address'],
  ['fast delivery knows no areas', { deliveryWay: '3', listTwo: [leavesOut] }, undefined],
  ['templates of the cart name no areas', { listTwo: [line({ freightTemplat: { id: 'f' } })] }, undefined],
])('what an order needs: %s', (_, changes, refusal) => {
  expect(refusalOf({ ...order, ...changes })).toBe(refusal)
})

test('some tenants ask for no phone at the shop, but at a pick-up point', () => {
  traits.add('pickupWithoutPhone')
  const wanted: Order = { ...order, deliveryWay: '2', buyersPhone: '' }
  expect(refusalOf(wanted)).toBeUndefined()
  // The trait lifts the demand for a phone number at the shop only; `Micro` brings it back for the
  // same order.
  expect(refusalOf({ ...wanted, Micro: true })).toBe('phone')
})

const cycle = { orderTag: '7', selectedDeliveryTime: '15', deliveryCycle: '3' }
const groupBuy = { orderMarketType: 2, newbornId: 'group', relationId: 'team' } as const
// Where two kinds meet, one wins: a package keeps its tag 7 although `Micro` alone gives 6, and an
// order for points has market type `4` even for group-buy goods. The text `null` from the query
// counts as no delivery day, and the freight coupons, an empty object in the reply, go out as an
// empty list.
test.each<[string, Partial<Order>, object]>([
  [
    "the server's goods, amounts and coupons",
    {},
    {
      paymentPrice: 88.8,
      userShopCouponId: ['own-1'],
      userShopFreightCouponId: [],
      platformCouponId: 'own-4',
      platformAmount: 5,
      userAddressId: 'home',
      buyersPhone: undefined,
      orderTag: undefined,
      skus: [{ quantity: 2, salePrice: 50, paymentPrice: 80.8, paymentCouponPrice: 1, platformAmount: 5 }],
    },
  ],
  ['collected', { deliveryWay: '2' }, { userAddressId: undefined, buyersPhone: '138', afhalenId: undefined }],
  [
    'at the point',
    { deliveryWay: '4', Micro: true },
    { afhalenId: 'point', buyersPhone: '138', orderTag: 6 },
  ],
  [
    'a course',
    { query: { orderTag: courseTag }, deliveryWay: '2' },
    { orderTag: 4, deliveryWay: '2', userAddressId: undefined, buyersPhone: undefined },
  ],
  ['a package', { query: cycle, Micro: true }, { orderTag: 7, selectedDeliveryTime: 15 }],
  [
    'a package without a day',
    { query: { ...cycle, selectedDeliveryTime: 'null', deliveryCycle: '1' } },
    { selectedDeliveryTime: undefined },
  ],
  [
    'a group buy',
    { listTwo: [line(groupBuy)] },
    { orderMarketType: 2, marketId: 'group', relationId: 'team' },
  ],
  ['for points', { query: { coin: '1' }, listTwo: [line(groupBuy)] }, { orderMarketType: '4' }],
  [
    'what was told',
    { remarkGroupId: 'form', goodsRemarkData: answers, reportId: '9', reportName: '满' },
    { remarkGroupId: 'form', remarkItems: answers, ext3: '{"reportId":"9","reportName":"满"}' },
  ],
])('an order says: %s', (_, changes, request) => {
  // `toMatchObject` compares only the fields a row names, so further fields in the request don't
  // fail a case.
  expect(orderRequest({ ...order, ...changes }, priced)).toMatchObject(request)
})
