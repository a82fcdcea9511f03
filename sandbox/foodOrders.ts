/*
 * Takes food orders from the price to the refund, together with the buyer's addresses. `priceFood`
 * works out the amounts, `placeFood` checks them against the shop's rules, stores the order and
 * waits for payment, and `foodOrderRecord` shapes the reply. An order stores only times such as
 * `paidAt` and `endedAt`; `codesOf` derives its status from them and the clock, so progress needs
 * no job and no write. Addresses and orders are kept per user and filled on first use, with
 * examples for the demo user.
 */
import type { Context } from 'hono'
import { couponsOf } from './coupons.ts'
import {
  cookedLine,
  deliveryFee,
  distanceTo,
  foodCartOf,
  type CookedLine,
  type FoodLine,
} from './foodCarts.ts'
import { fen, shares, sum, yuan } from './orders/money.ts'
import { awaitPayment, receivePayments } from './payments.ts'
import { found, Refusal } from './refusal.ts'
import { couponById } from './tenant/coupons.ts'
import { foodShopById, foodShops, menuOf, type FoodShop } from './tenant/food.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import { isDemo, type User } from './tenant/users.ts'
import { balanceKinds, moveBalance } from './wallet.ts'
import { part } from './world.ts'

export interface FoodAddress {
  id: string
  address: string
  detailInfo: string
  provinceName: string
  cityName: string
  countyName: string
  street: string
  streetNumber: string
  nation: string
  latitude: number
  longitude: number
  userName: string
  gender: string
  telNum: string
  label: number
  isDefault: '0' | '1'
}

type Place = [
  address: string,
  county: string,
  street: string,
  no: string,
  latitude: number,
  longitude: number,
]
/**
 * The first one becomes the default address.
 */
const homes: [place: Place, detail: string, label: number][] = [
  [['宜安广场', '越秀区', '建设六马路', '33号', 23.13743, 113.28513], '北塔 1208', 1],
  [['嘉业大厦', '越秀区', '东风中路', '318号', 23.13429, 113.27118], '9 楼前台', 2],
  [['花城汇', '天河区', '珠江东路', '6号', 23.11892, 113.32547], '负一层 B103', 0],
  [['长隆酒店', '番禺区', '汉溪大道东', '299号', 22.99658, 113.32257], '前台转交', 0],
]

/**
 * New addresses count on from 100, which keeps their ids (5101 and up) clear of the examples at
 * 5000 to 5003.
 */
const books = part(() => ({ addresses: new Map<string, FoodAddress[]>(), count: 100 }))

export function foodAddressesOf(c: Context, user: User): FoodAddress[] {
  const { addresses } = books(c)
  // Asks whether a list exists, not whether it has entries, so a list that was emptied isn't
  // filled with the examples again.
  if (!addresses.has(user.id))
    addresses.set(
      user.id,
      (isDemo(user) ? homes : []).map(
        ([[address, countyName, street, streetNumber, latitude, longitude], detailInfo, label], at) => ({
          id: id('address', 5000 + at),
          address,
          detailInfo,
          provinceName: '广东省',
          cityName: '广州市',
          countyName,
          street,
          streetNumber,
          nation: '中国',
          latitude,
          longitude,
          userName: '陈小满',
          gender: '2',
          telNum: user.phone,
          label,
          isDefault: at ? '0' : '1',
        }),
      ),
    )
  return addresses.get(user.id)!
}

export function saveFoodAddress(c: Context, user: User, saved: Partial<FoodAddress>): FoodAddress {
  const book = foodAddressesOf(c, user)
  // At most one address may be the default, so the others give it up before the new one is saved.
  if (saved.isDefault === '1') for (const one of book) one.isDefault = '0'
  if (saved.id)
    return Object.assign(
      found(
        book.find((one) => one.id === saved.id),
        '该地址不存在',
      ),
      saved,
    )
  // The first address becomes the default whatever was sent.
  const isDefault = book.length ? (saved.isDefault ?? '0') : '1'
  // The new id follows the spread so that it wins over anything sent.
  const address = { ...(saved as FoodAddress), id: id('address', 5000 + ++books(c).count), isDefault }
  book.unshift(address)
  return address
}

interface Choices {
  userAddressId?: string
  /**
   * Only the first of these is priced.
   */
  userShopCouponId?: string[]
  userPlatformCouponId?: string
}

/**
 * Gives what one coupon takes off, in fen, and 0 when none was chosen. `belongId` is the shop's id
 * for a shop coupon and "1" for a platform coupon, so neither passes for the other.
 */
function couponWorth(
  c: Context,
  user: User,
  copyId: string | undefined,
  goods: number,
  freight: number,
  belongId: string,
) {
  if (!copyId) return 0
  // Status "0" is an unused copy; `placeFood` sets "1" when it is spent.
  const copy = couponsOf(c, user).find((one) => one.id === copyId && one.status === '0')
  const coupon = copy && couponById(copy.couponId)
  if (!coupon || coupon.belongId !== belongId) throw new Refusal('优惠券不可用')
  if (goods < fen(coupon.premiseAmount)) throw new Refusal('未达到优惠金额')
  // Takes off no more than the delivery costs, so without an address this type is worth nothing.
  if (coupon.type === '4') return Math.min(freight, fen(coupon.freightReduceAmount))
  // The discount is in tenths of the price: 8.5 on 10,000 fen takes off 1,500.
  if (coupon.type === '2') return Math.round(goods * (1 - Number(coupon.discount) / 10))
  // An amount on the user's own copy goes before the coupon's general one, and neither takes off
  // more than the goods cost.
  return Math.min(goods, fen(copy!.reduceAmount ?? coupon.reduceAmount))
}

/** What food costs, with the lines' shares of what is taken off. */
export function priceFood(c: Context, user: User, shopId: string, lines: FoodLine[], choices: Choices) {
  const shop = found(foodShopById(shopId), '该店铺不存在')
  const cooked = lines.map(cookedLine)
  const address = foodAddressesOf(c, user).find((one) => one.id === choices.userAddressId)
  if (choices.userAddressId && !address) throw new Refusal('该地址不存在')
  const packaging = sum(cooked.map((line) => line.packaging * line.quantity))
  const sums = cooked.map(({ price, quantity }) => price * quantity)
  // Only dishes in a promotion count towards the shop's reduction. The others stay in as 0 so that
  // positions still match the lines.
  const counted = cooked.map(({ dish }, at) => (dish.marketActivities.length ? sums[at]! : 0))
  // No address means no fee yet. At 3.4 km it is 300 + 2 × 100 = 500 fen, and from 8 km on it
  // stays at 900.
  const freight = address ? deliveryFee(distanceTo(shop, address)) : 0
  // `shop.off` is a pair of threshold and reduction in yuan. With 30 and 5, promoted dishes for
  // 3,200 fen bring 500 off, and 2,900 bring nothing.
  const reduction = shop.off && sum(counted) >= fen(shop.off[0]) ? fen(shop.off[1]) : 0
  const payable = sum(sums) + packaging - reduction
  // Both coupons are measured against the same sum, after the shop's reduction, so neither changes
  // what the other is worth.
  const ofShop = couponWorth(c, user, choices.userShopCouponId?.[0], payable, freight, shopId)
  const ofPlatform = couponWorth(c, user, choices.userPlatformCouponId, payable, freight, '1')
  // At least one fen remains to be paid. Example: dishes 4,000 + packaging 200 − reduction 500 =
  // 3,700; with 300 for delivery and a coupon of 600 the total is 3,400.
  const total = Math.max(1, payable + freight - ofShop - ofPlatform)
  // The reduction is spread only over the dishes that earned it, the coupons over all lines.
  const [off, shopOff, platformOff] = [
    shares(reduction, counted),
    shares(ofShop, sums),
    shares(ofPlatform, sums),
  ]
  return {
    shop,
    cooked,
    address,
    total,
    reply: {
      payAmount: yuan(total),
      orderAmount: yuan(sum(sums) + packaging + freight),
      freightPrice: yuan(freight),
      packageAmount: yuan(packaging),
      shopFullDecrement: yuan(reduction),
      shopDeductHalfPriceAmount: 0,
      shopDiscountAmount: yuan(ofShop),
      platformDiscountAmount: yuan(ofPlatform),
      platformFullDecrement: 0,
      userAddressId: address?.id ?? null,
      userShopCouponId: choices.userShopCouponId ?? [],
      userPlatformCouponId: choices.userPlatformCouponId ?? '',
    },
    // Takes a line's position in the cart. Its `payAmount` leaves out the packaging, which stands
    // beside it.
    lineOf: (at: number) => ({
      salePrice: yuan(cooked[at]!.price),
      payAmount: yuan(sums[at]! - off[at]! - shopOff[at]! - platformOff[at]!),
      shopDiscountAmount: yuan(shopOff[at]!),
      platformDiscountAmount: yuan(platformOff[at]!),
      packageAmount: yuan(cooked[at]!.packaging * cooked[at]!.quantity),
    }),
  }
}

type Priced = ReturnType<typeof priceFood>

export interface FoodOrder {
  id: string
  /**
   * The payment's side of the order; `foodOrderBy` accepts it in place of `id`.
   */
  parentId: string
  orderNo: string
  user: User
  shop: FoodShop
  lines: CookedLine[]
  /**
   * Fixed when the order is placed, as yuan text, so later menu changes don't touch it.
   */
  amounts: Priced['reply']
  address: FoodAddress
  message: string
  /**
   * In milliseconds, like the other times here.
   */
  expected: number
  /** The buyer has chosen that time. */
  isAhead: boolean
  createdAt: number
  paidAt: number | null
  paidBy: string | null
  /** Given back or given up. */
  endedAt: number | null
  isRated: boolean
}

const second = 1000
const minute = 60 * second
/**
 * How long an order waits for payment, and how long a refund shows as under way.
 */
const foodTimes = { toPay: 5 * minute, refund: 30 * second }

/** Seconds after the payment, and what has happened by then. Words in the message make the shop quick or slow. */
const road: [after: number, status: number, deliveryStatus: number][] = [
  [0, 1, 0],
  [8, 2, 1],
  [18, 2, 20],
  [35, 2, 21],
  [50, 2, 30],
  [200, 2, 31],
  [260, 3, 31],
]
/**
 * Seconds since the shop began, for comparison with `road`. An order for later starts 40 minutes
 * before the chosen time, or at payment if that is later: paid at 12:00 for 14:00, it starts at
 * 13:20 and stays at 0 until then. The two message words jump to the end of the road or hold the
 * order at its start.
 */
const passed = ({ paidAt, message, isAhead, expected }: FoodOrder, now: number) => {
  if (message.includes('马上送达')) return Infinity
  if (message.includes('晚点接单')) return 0
  const begun = isAhead ? Math.max(paidAt!, expected - 40 * minute) : paidAt!
  return Math.max(0, now - begun) / second
}

export function codesOf(order: FoodOrder, now = Date.now()) {
  const { paidAt, endedAt, createdAt } = order
  // Comes first, because an ended order may have been paid and would otherwise travel on along the
  // road.
  if (endedAt) {
    if (!paidAt) return { status: 6, deliveryStatus: 0, statusDesc: '已取消' }
    return now - endedAt < foodTimes.refund
      ? { status: 5, deliveryStatus: 0, statusDesc: '退款中' }
      : { status: 7, deliveryStatus: 0, statusDesc: '已退款' }
  }
  // An order nobody paid turns into a cancelled one after five minutes just by being read;
  // `endedAt` stays null.
  if (!paidAt)
    return now - createdAt < foodTimes.toPay
      ? { status: null, deliveryStatus: 0, statusDesc: '待付款' }
      : { status: 6, deliveryStatus: 0, statusDesc: '超时取消' }
  // Picks the last step already reached: after 40 seconds that is the one at 35, with delivery
  // status 21. The step at 0 makes sure that there is always one.
  const [, status, deliveryStatus] = road.findLast(([after]) => passed(order, now) >= after)!
  return { status, deliveryStatus, statusDesc: status === 3 ? '已完成' : '进行中' }
}

/** The rider goes from somewhere near to the shop, and on to the address. */
export function riderPlace(order: FoodOrder, now = Date.now()) {
  const { deliveryStatus } = codesOf(order, now)
  // No rider is on the way before delivery status 20, nor for an unpaid or ended order.
  if (![20, 21, 30, 31].includes(deliveryStatus)) return undefined
  const { shop, address } = order
  const start = { latitude: shop.latitude + 0.008, longitude: shop.longitude - 0.006 }
  // The seconds repeat those in `road` and have to change along with it. Status 21 is the wait at
  // the shop, so both ends are the same place.
  const [from, to, begun, ends] =
    deliveryStatus === 20
      ? [start, shop, 18, 35]
      : deliveryStatus === 21
        ? [shop, shop, 0, 1]
        : [shop, address, 50, 200]
  // The part of the way covered, held between 0 and 1: at 125 seconds the rider is (125 − 50) /
  // 150, or halfway, to the address. After 200 the rider stays at the door.
  const share = Math.min(1, Math.max(0, (passed(order, now) - begun) / (ends - begun)))
  return {
    lat: (from.latitude + (to.latitude - from.latitude) * share).toFixed(5),
    lng: (from.longitude + (to.longitude - from.longitude) * share).toFixed(5),
  }
}

const desk = part(() => ({ orders: new Map<string, FoodOrder[]>(), count: 0 }))

function orderOf(c: Context, user: User, priced: Priced, more: Partial<FoodOrder>): FoodOrder {
  // One count for all users, so order numbers differ between them too. The third order gets
  // 800,030 as its parent number and 800,031 as its own.
  const n = ++desk(c).count
  // Read from `more` before the rest is built, because the order number and the expected time are
  // derived from it.
  const createdAt = more.createdAt ?? Date.now()
  // `more` goes last and replaces the defaults. The address is taken as given, so callers check it
  // beforehand.
  return {
    id: id('order', 800_000 + n * 10 + 1),
    parentId: id('order', 800_000 + n * 10),
    orderNo: `WM${timeText(createdAt).replaceAll(/\D/g, '')}${String(n).padStart(3, '0')}`,
    user,
    shop: priced.shop,
    lines: priced.cooked,
    amounts: priced.reply,
    address: priced.address!,
    message: '',
    expected: createdAt + 40 * minute,
    isAhead: false,
    createdAt,
    paidAt: null,
    paidBy: null,
    endedAt: null,
    isRated: false,
    ...more,
  }
}

/** What the demo user has eaten: days ago, the shop, the dishes' places on its menu, and what came of it. */
const history: [days: number, shop: number, dishes: number[], end?: 'rated' | 'givenUp' | 'refunded'][] = [
  [0.0009, 0, [0, 3]],
  [1.1, 1, [0, 4]],
  [2.2, 2, [0, 1], 'rated'],
  [3.9, 0, [1]],
  [5.2, 3, [0, 2], 'givenUp'],
  [8.1, 0, [0, 7], 'rated'],
  [9.3, 4, [0, 1, 3], 'rated'],
  [12.2, 5, [3, 40], 'refunded'],
  [15.1, 1, [1], 'rated'],
  [19.2, 2, [2], 'rated'],
  [23.1, 0, [2, 5], 'rated'],
  [27.3, 3, [1], 'rated'],
  [31.2, 1, [2, 3], 'rated'],
]

function past(c: Context, user: User): FoodOrder[] {
  // Needs at least one saved address, which the demo user's examples provide.
  const userAddressId = foodAddressesOf(c, user)[0]!.id
  return history.map(([days, at, places, end]) => {
    const shop = foodShops[at]!
    // The places in `history` count through the whole menu, across its groups.
    const dishes = menuOf(shop.id).flatMap((one) => one.dishes)
    const lines = places.map((place) => ({ skuId: dishes[place]!.skus[0]!.id, extraIds: [], quantity: 1 }))
    // Fractions of a day are fine: 0.0009 is about 78 seconds, so that order, paid after 20, is
    // some 58 seconds along and has its rider on the way to the address.
    const createdAt = Date.now() - days * 86_400_000
    // An order given up was never paid and reads as cancelled, while a refunded one has both times
    // and reads as refunded.
    return orderOf(c, user, priceFood(c, user, shop.id, lines, { userAddressId }), {
      createdAt,
      paidAt: end === 'givenUp' ? null : createdAt + 20 * second,
      paidBy: '3',
      endedAt: end === 'givenUp' || end === 'refunded' ? createdAt + 4 * minute : null,
      isRated: end === 'rated',
    })
  })
}

/** Newest first. */
export function foodOrdersOf(c: Context, user: User): FoodOrder[] {
  // Runs first so that payments it takes in already show in the orders returned.
  receivePayments(c)
  const { orders } = desk(c)
  if (!orders.has(user.id)) {
    orders.set(user.id, [])
    // Built once, on the first read, with times counted back from that moment.
    if (isDemo(user)) orders.set(user.id, past(c, user))
  }
  return orders.get(user.id)!
}

/** By the order's id, or that of what is paid. */
export const foodOrderBy = (c: Context, user: User, orderId: string | undefined) =>
  foodOrdersOf(c, user).find(
    (one) => one.id === orderId || one.parentId === orderId || one.orderNo === orderId,
  )

/** By its number at the riders' service, which knows no users. */
export const foodOrderOfRider = (c: Context, number: string | undefined) =>
  [...desk(c).orders.values()].flat().find(({ id }) => `R${id}` === number || id === number)

export function placeFood(
  c: Context,
  user: User,
  priced: Priced,
  { message, expected, isAhead }: Pick<FoodOrder, 'message' | 'expected' | 'isAhead'>,
): FoodOrder {
  // All refusals come before the first change, so a refused order leaves neither a spent coupon
  // nor an entry behind.
  if (!priced.address) throw new Refusal('请选择收货地址')
  if (distanceTo(priced.shop, priced.address) > priced.shop.scope) throw new Refusal('该地址超出商家配送范围')
  // Only shops with `book` set to "1" take orders for a chosen time.
  if (isAhead && priced.shop.takeOutSetVo.book !== '1') throw new Refusal('该店铺不接受预订')
  if (isAhead && expected < Date.now()) throw new Refusal('送达时间已过，请重新选择')
  const order = orderOf(c, user, priced, { message, expected, isAhead })
  // Coupons are spent on placing the order, not on payment, so a second order can't use them in
  // the meantime.
  for (const copyId of [...priced.reply.userShopCouponId, priced.reply.userPlatformCouponId]) {
    const copy = couponsOf(c, user).find((one) => one.id === copyId)
    if (copy) copy.status = '1'
  }
  foodOrdersOf(c, user).unshift(order)
  // `paid` runs later and writes into this same object, which is why the list has to hold the
  // order itself and not a copy.
  awaitPayment(c, user, {
    no: order.orderNo,
    amount: order.amounts.payAmount,
    paid: (way) => Object.assign(order, { paidAt: Date.now(), paidBy: way }),
  })
  return order
}

/** The buyer gives it up before the shop has accepted it. */
export function endFood(c: Context, order: FoodOrder) {
  const { status } = codesOf(order)
  // Null is an order waiting for payment, and 1 one that is paid but not accepted, normally the
  // first eight seconds. Later states are refused here.
  if (status !== null && status !== 1) throw new Refusal('商家已接单，请申请退款')
  refundFood(c, order)
}

export function refundFood(c: Context, order: FoodOrder) {
  if (order.endedAt) throw new Refusal('该订单已取消')
  // Set before any money moves, so a second call stops at the check above and can't pay out twice.
  order.endedAt = Date.now()
  // Only an order paid by way "3" is credited to the balance. An unpaid one has nothing to give
  // back and is just ended.
  if (order.paidAt && order.paidBy === '3')
    moveBalance(c, order.user.id, fen(order.amounts.payAmount), {
      type: balanceKinds.refund,
      desc: '外卖退款',
      refId: order.orderNo,
    })
}

/** Fills the cart of the order's shop with what was ordered. */
export function orderFoodAgain(c: Context, { user, shop, lines }: FoodOrder) {
  const cart = foodCartOf(c, user, shop.id)
  // Copies ids and quantities but no prices, so the cart is priced by the present menu. What was
  // already in it stays.
  cart.push(...lines.map(({ skuId, extraIds, quantity }) => ({ skuId, extraIds, quantity })))
}

export function foodOrderRecord(order: FoodOrder) {
  const { shop, lines, amounts, address } = order
  const goods = sum(lines.map(({ price, quantity }) => price * quantity))
  // Drops the shop's menu and `first` from what is sent as `shopInfo`.
  const { menu: _, first: __, ...shopInfo } = shop
  // `salesPrice` is the dishes with extras, without packaging. `paymentCouponPrice` joins the
  // shop's coupon and its reduction, while the platform's share stands alone. `userAssignTime` is
  // in seconds, unlike the stored time.
  return {
    id: order.id,
    parentId: order.parentId,
    orderNo: order.orderNo,
    name: `${shop.name}的外卖`,
    shopId: shop.id,
    shopInfo,
    ...codesOf(order),
    isPay: order.paidAt ? '1' : '0',
    appraisesStatus: order.isRated ? '1' : '0',
    createTime: timeText(order.createdAt),
    paymentTime: order.paidAt ? timeText(order.paidAt) : null,
    userAssignTime: Math.round(order.expected / 1000),
    userMessage: order.message,
    deliveryWay: '3',
    deliveryOrderSn: `R${order.id}`,
    salesPrice: yuan(goods),
    freightPrice: amounts.freightPrice,
    packagingAmount: amounts.packageAmount,
    paymentCouponPrice: yuan(fen(amounts.shopDiscountAmount) + fen(amounts.shopFullDecrement)),
    platformDiscountAmount: amounts.platformDiscountAmount,
    paymentPrice: amounts.payAmount,
    foodUserAddress: address,
    listOrderItem: lines.map(({ dish, sku, price, quantity, extraIds }, at) => ({
      id: id('orderItem', Number(order.id.slice(-9)) * 10 + at),
      orderId: order.id,
      spuId: dish.id,
      skuId: sku.id,
      spuName: dish.name,
      specInfo: [
        ...sku.values,
        ...dish.extras.filter(({ id }) => extraIds.includes(id)).map(({ name }) => name),
      ].join('、'),
      picUrl: dish.picUrls[0],
      salesPrice: yuan(price),
      quantity,
    })),
  }
}
