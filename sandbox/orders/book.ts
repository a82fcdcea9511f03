/*
 * Keeps the purchases and after-sales records of a world and carries each purchase from entry
 * through payment and receipt to cancelling or refund. The status steps come from life.ts and
 * afterSales.ts; the functions here add the movements of coupons, points, labour, stock and
 * balance that belong to them. Time is applied on reading: purchasesOf brings payments, deadlines
 * and after-sales answers up to date, and the lookups for orders, items and records all go through
 * it. Code that reads the book directly sees the state as of the last such call.
 */
import type { Context } from 'hono'
import { noteBought } from '../bargains.ts'
import { couponsOf } from '../coupons.ts'
import { fillGroup, joinGroup } from '../groupBuys.ts'
import { receivePayments } from '../payments.ts'
import { sellCards } from '../packageCards.ts'
import { movePoints } from '../points.ts'
import { found, Refusal } from '../refusal.ts'
import { goodsById } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { timeText } from '../tenant/time.ts'
import type { User } from '../tenant/users.ts'
import { balanceKinds, firmCredit, metals, moveBalance, moveLabour } from '../wallet.ts'
import { part } from '../world.ts'
import { apply, passAfterSales, type AfterSales } from './afterSales.ts'
import { history } from './history.ts'
import * as life from './life.ts'
import { fen, sum } from './money.ts'
import { counterPurchase, type Order, type Purchase } from './purchase.ts'
import { takeStock } from './stock.ts'

/** Every purchase and after-sales record of a world, the newest first. */
const book = part(() => ({ ...history(Date.now()), count: 1000 }))

/**
 * The count starts at 1000 and goes up before it is returned, so a new world gives 1001 first.
 * Service items and after-sales records draw on the same count as counter purchases, which leaves
 * gaps within each kind.
 */
export const nextNumber = (c: Context) => ++book(c).count

/** Takes what a purchase is paid with besides money, and its goods. */
export function enter(c: Context, user: User, purchase: Purchase) {
  // The status of the copies and the user's counter are changed separately and have to stay in
  // step; giveBack reverses both.
  for (const copy of couponsOf(c, user)) if (purchase.spent.coupons.includes(copy.id)) copy.status = '1'
  user.couponNum -= purchase.spent.coupons.length
  if (purchase.spent.point)
    movePoints(c, user, -purchase.spent.point, purchase.orderMarketType === '4' ? '积分兑换' : '下单抵扣')
  for (const metal of metals)
    moveLabour(c, user.id, metal, -purchase.spent.labour[metal], { type: 102, desc: '下单抵扣' })
  // Stock goes down on entry, before any payment, so an unpaid purchase holds its goods until it
  // is cancelled or runs late.
  for (const { skuId, quantity } of purchase.orders.flatMap(({ items }) => items))
    takeStock(c, skuId, quantity)
  purchase.card?.(1)
  noteBought(c, purchase.bargainUserId, true)
  book(c).purchases.unshift(purchase)
}

/** For whom the user acts: every request says it. */
export const firmIn = (c: Context) => c.req.header('enterprise-id')

/** Something paid at a shop's counter: no goods, and no place in the lists. */
export function openCounter(c: Context, user: User, shopName: string, amount: number, remark: string) {
  const purchase = counterPurchase(shopName, amount, {
    userId: user.id,
    number: nextNumber(c),
    at: Date.now(),
    payBy: Date.now() + life.pace.toPay,
    deliveryWay: '',
    firmId: firmIn(c),
    userMessage: remark,
  })
  // Goes into the book without enter, so no coupons, points or stock move. purchaseBy can still
  // find it by its id or number.
  book(c).purchases.unshift(purchase)
  return purchase
}

/** What another service has sold and the mall took the money for: by this order it is given back. */
export function noteService(
  c: Context,
  purchase: Purchase,
  { id: spuId, shopId, name, picUrl }: { id: string; shopId: string; name: string; picUrl: string },
) {
  // The single order takes over the id, number and amounts of its purchase, so a lookup by either
  // leads to the same place. Status '11' is the one that serve and refundWhole accept, and an
  // infinite `next` leaves no due time.
  const { id: orderId, orderNo, amounts, createdAt } = purchase
  const order: Order = {
    id: orderId,
    parentId: null,
    orderNo,
    shopId,
    orderType: '3',
    status: '11',
    since: createdAt,
    next: Infinity,
    items: [
      {
        id: id('orderItem', nextNumber(c) * 100),
        orderId,
        shopId,
        spuId,
        skuId: spuId,
        spuName: name,
        specInfo: '',
        picUrl,
        subSpecInfo: null,
        salesPrice: amounts.paymentPrice,
        quantity: 1,
        paymentPrice: amounts.paymentPrice,
        paymentPoints: 0,
        refundNum: 0,
        status: '0',
        statusDesc: null,
        isReserve: false,
        isRefund: '0',
        createTime: timeText(createdAt),
      },
    ],
    parcels: [],
    receivedAt: null,
    appraisesStatus: '0',
    thirdPlatformFrom: 0,
    subscribeNo: null,
    isFresh: false,
    deleted: false,
    amounts,
  }
  // Changes the purchase in place, so one that is already in the book shows its new order in the
  // lists without being entered again.
  Object.assign(purchase, { name, orders: [order] })
}

/**
 * The mirror of enter, with every sign turned round; something newly taken there has to be
 * returned here too. It doesn't check whether it has run before, so a second call for the same
 * purchase would return everything twice. The purchase itself stays in the book.
 */
function giveBack(c: Context, user: User, purchase: Purchase) {
  for (const copy of couponsOf(c, user)) if (purchase.spent.coupons.includes(copy.id)) copy.status = '0'
  user.couponNum += purchase.spent.coupons.length
  if (purchase.spent.point) movePoints(c, user, purchase.spent.point, '订单取消退回')
  for (const metal of metals)
    moveLabour(c, user.id, metal, purchase.spent.labour[metal], { type: 5, desc: '订单取消退回' })
  for (const { skuId, quantity } of purchase.orders.flatMap(({ items }) => items))
    takeStock(c, skuId, -quantity)
  purchase.card?.(-1)
  noteBought(c, purchase.bargainUserId, false)
}

/** Money goes back the way it came; what came through a provider isn't seen here. */
function refund(c: Context, user: User, record: AfterSales) {
  // Both lookups assume a hit: the purchase must be in the book with its orders before a record
  // about one of them is refunded.
  const purchase = book(c).purchases.find(({ orders }) => orders.some(({ id }) => id === record.orderId))!
  const order = purchase.orders.find(({ id }) => id === record.orderId)!
  const amount = fen(record.refundAmount)
  if (purchase.paymentType === '3' || purchase.paymentType === '4')
    moveBalance(c, user.id, amount, {
      type: balanceKinds.refund,
      desc: '售后退款',
      refId: purchase.orderNo,
    })
  // The credit is reduced by the record's own figure, while the balance above is moved by the
  // amount converted with fen.
  if (purchase.paymentType === '10') firmCredit(c).pendingAmount -= record.refundAmount
  // Points return in proportion to the pieces and are rounded down for each line, so partial
  // refunds can't add up to more than was paid. With 100 points on 3 pieces, one piece gives back
  // 33.
  const points = sum(
    record.lines.map(({ item, num }) => Math.floor((item.paymentPoints * num) / item.quantity)),
  )
  if (points) movePoints(c, user, points, '售后退回')
  // The order closes only when each of its lines is refunded in full. With 2 of 3 pieces returned
  // it keeps its status and the card stays as it is.
  if (order.items.every(({ quantity, refundNum, isRefund }) => isRefund === '1' && refundNum >= quantity)) {
    Object.assign(order, { status: '6', next: Infinity })
    purchase.card?.(-1)
  }
}

/** The user's purchases as they are by now. */
export function purchasesOf(c: Context, user: User): Purchase[] {
  const now = Date.now()
  // Comes before the deadlines are checked, so that passTime works on purchases whose payments
  // have already been taken in.
  receivePayments(c)
  const own = book(c).purchases.filter(({ userId }) => userId === user.id)
  for (const purchase of own) {
    // giveBack depends on the answer 'late', which must come only once for a purchase, or its
    // coupons, points and stock would return again at the next read.
    if (life.passTime(purchase, now) === 'late') giveBack(c, user, purchase)
    if (purchase.group && purchase.orders.some(({ status }) => ['1', '2', '3'].includes(status)))
      fillGroup(c, purchase.group.groupId)
  }
  const orderIds = own.flatMap(({ orders }) => orders.map(({ id }) => id))
  for (const record of book(c).afterSales)
    if (orderIds.includes(record.orderId) && passAfterSales(record, now)) refund(c, user, record)
  return own
}

/**
 * Both are the objects in the book, not copies, so a change to them lasts.
 */
export interface Entry {
  purchase: Purchase
  order: Order
}

/** The user's orders, each beside the purchase that it is a part of. */
export const ordersOf = (c: Context, user: User): Entry[] =>
  purchasesOf(c, user).flatMap((purchase) =>
    purchase.orders.filter(({ deleted }) => !deleted).map((order) => ({ purchase, order })),
  )

const unknown = '订单不存在'

/**
 * A deleted order is refused like an unknown one, because ordersOf leaves it out. purchaseBy
 * doesn't filter and still finds it.
 */
export const orderBy = (c: Context, user: User, orderId: string) =>
  found(
    ordersOf(c, user).find(({ order }) => order.id === orderId),
    unknown,
  )

export const entryOfItem = (c: Context, user: User, itemId: string) =>
  found(
    ordersOf(c, user).find(({ order }) => order.items.some(({ id }) => id === itemId)),
    '订单中没有该商品',
  )

/** By its id, the id of one of its orders, or a number of either. */
export const purchaseBy = (c: Context, user: User, key: string) =>
  purchasesOf(c, user).find((one) =>
    [one, ...one.orders].some(({ id, orderNo }) => id === key || orderNo === key),
  )

/** A purchase as a whole: an order that is a part of one isn't given up or deleted alone. */
export const wholePurchase = (c: Context, user: User, purchaseId: string) =>
  found(
    purchasesOf(c, user).find(({ id }) => id === purchaseId),
    unknown,
  )

/**
 * Cards are sold by the piece: the goods id is repeated for each one, so a quantity of 3 puts the
 * same id in the list three times.
 */
export function pay(c: Context, user: User, purchase: Purchase, way: string) {
  life.pay(purchase, way, Date.now())
  sellCards(
    c,
    user.id,
    purchase.orders.flatMap(({ items }) =>
      items.flatMap(({ spuId, quantity }) => Array<string>(quantity).fill(spuId)),
    ),
  )
  // Later reads pass this id to fillGroup, so the one that joinGroup returns has to be kept.
  if (purchase.group) purchase.group.groupId = joinGroup(c, user, purchase.group)
}

export function reviewTransfer(purchase: Purchase, voucher: string) {
  // Staff find the vouchers among the orders.
  if (!purchase.orders.length) throw new Refusal('该订单不支持线下转账')
  // On an empty list this test would pass, which is why purchases without orders are turned away
  // first.
  if (purchase.orders.some(({ status }) => status !== '0')) throw new Refusal('订单状态已变化，请刷新')
  life.review(purchase, voucher, Date.now())
}

/**
 * Points are credited here and not in life.receive, so serve, which calls that directly, gives
 * none. Goods that can't be found any more count as 0.
 */
export function receive(c: Context, user: User, order: Order) {
  if (order.status !== '2') throw new Refusal('订单还没有发货')
  life.receive(order, Date.now())
  const points = sum(
    order.items.map(({ spuId, quantity }) => (goodsById(spuId)?.pointsGiveNum ?? 0) * quantity),
  )
  if (points) movePoints(c, user, points, '订单完成奖励')
}

/**
 * One order that has moved on from '0' blocks the whole purchase, since giveBack returns
 * everything spent on it and can't split it by order.
 */
export function cancel(c: Context, user: User, purchase: Purchase) {
  if (purchase.orders.some(({ status }) => status !== '0')) throw new Refusal('订单状态已变化，不能取消')
  life.giveUp(purchase, Date.now())
  giveBack(c, user, purchase)
}

/** Somebody has come for the service that they have paid for. */
export function serve(c: Context, user: User, orderNo: string) {
  // An unknown number does nothing and raises no refusal, and orders in another status are passed
  // over.
  for (const order of purchaseBy(c, user, orderNo)?.orders ?? [])
    if (order.status === '11') life.receive(order, Date.now())
}

/** A service that nobody has used yet is given back at once; the shop may keep a part of the price. */
export function refundWhole(
  c: Context,
  user: User,
  order: Order,
  { amount = '', remark = '取消预约' }: { amount?: number | string; remark?: string } = {},
) {
  if (order.status !== '11') throw new Refusal('订单状态已变化，不能取消')
  // Asks for what is left of each line: with 3 bought and 1 already refunded, 2 are requested.
  const record = apply(
    order,
    {
      items: order.items.map(({ id, quantity, refundNum }) => ({ itemId: id, num: quantity - refundNum })),
      type: 1,
      applyAmount: amount,
      freightAmount: '',
      reason: '个人原因',
      remark,
      photos: [],
      goesBack: false,
    },
    newAfterSalesId(c),
    Date.now(),
  )
  addAfterSales(c, record)
  // With Infinity as the time, whatever moment the record waits for has passed, so the answer
  // comes within this call.
  if (passAfterSales(record, Infinity)) refund(c, user, record)
}

export const afterSalesOf = (c: Context, user: User): AfterSales[] => {
  // Reading the orders first also settles answers that are due, so the records below are current.
  // Those of deleted orders drop out.
  const own = ordersOf(c, user).map(({ order }) => order.id)
  return book(c).afterSales.filter(({ orderId }) => own.includes(orderId))
}

export const afterSalesBy = (c: Context, user: User, recordId: string) =>
  found(
    afterSalesOf(c, user).find(({ id }) => id === recordId),
    '售后单不存在',
  )

export const addAfterSales = (c: Context, record: AfterSales) => book(c).afterSales.unshift(record)
export const newAfterSalesId = (c: Context) => id('afterSales', nextNumber(c))
