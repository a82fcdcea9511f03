/*
 * Moves orders from status to status by the clock that callers hand in as `now`; no timers run
 * here. Each change goes through `go`, which stamps when the status began and when the next one is
 * due. `passTime` catches up on what has fallen due, using the due times and not the moment of
 * asking, so it has to run before a status is read for that status to be current. The status then
 * decides the label and what after-sales help is offered.
 */
import { id } from '../tenant/ids.ts'
import type { Order, Parcel, Purchase, Status } from './purchase.ts'

const second = 1000
const minute = 60 * second
const day = 24 * 60 * minute

/** How long things take. A shop is quick here: whoever tries the client wants to see a parcel. */
export const pace = {
  toPay: 20 * minute,
  late: 6 * second,
  review: 30 * second,
  group: 30 * second,
  send: 30 * second,
  return: 20 * second,
  receive: 10 * day,
  settle: 7 * day,
}

/** Words in the buyer's message that steer the order. */
export const steered = (message: string) => ({
  fails: message.includes('支付失败'),
  late: message.includes('稍后到账'),
  soonOver: message.includes('即将超时'),
  sentAtOnce: message.includes('马上发货'),
})

/**
 * Without a `next` the status is never due, because no time reaches Infinity; it then stays until
 * something other than the clock changes it.
 */
const go = (order: Order, status: Status, now: number, next = Infinity) =>
  Object.assign(order, { status, since: now, next })

const isOfThings = ({ orderType }: Order) => orderType === '1'

function prepare(purchase: Purchase, order: Order, now: number) {
  const { sentAtOnce } = steered(purchase.userMessage)
  go(order, '1', now, now + pace.send)
  if (sentAtOnce) send(purchase, order, now)
}

export function pay(purchase: Purchase, way: string, now: number) {
  Object.assign(purchase, { paidAt: now, paymentType: way })
  // Orders of one purchase may part ways here: type 2 waits to be used, other types that aren't
  // goods are finished at once, and goods wait for their group or are made ready.
  for (const order of purchase.orders) {
    if (order.orderType === '2') go(order, '11', now)
    else if (!isOfThings(order)) receive(order, now)
    else if (purchase.group) go(order, '13', now, now + pace.group)
    else prepare(purchase, order, now)
  }
}

/** A transfer waits for somebody to look at its voucher. */
export function review(purchase: Purchase, voucher: string, now: number) {
  // `paidAt` stays unset until the review is over; the '0' is what keeps `passTime` from
  // cancelling the purchase meanwhile.
  Object.assign(purchase, { voucher, paymentType: '0' })
  for (const order of purchase.orders) go(order, '9', now, now + pace.review)
}

const companies = ['顺丰速运', '中通快递', '京东物流']

export function parcelOf(order: Order, itemIds: string[], sentAt: number): Parcel {
  // The count of parcels as last digit keeps an order's parcels apart. An id ending in 000000012
  // with one parcel gives 121, and 121 % 3 = 1 picks the second company.
  const number = Number(order.id.slice(-9)) * 10 + order.parcels.length
  return {
    id: id('parcel', number),
    company: companies[number % companies.length]!,
    no: `SF${String(number * 7919).padStart(13, '1')}`,
    itemIds,
    sentAt,
  }
}

/** What buyers come for is made ready; the rest goes out, apart from the items named. */
export function send(purchase: Purchase, order: Order, now: number, later: string[] = []) {
  if (['1', '3'].includes(purchase.deliveryWay)) {
    // Items already in a parcel are left out, so a second call sends just what was held back by
    // `later`.
    const known = order.parcels.flatMap(({ itemIds }) => itemIds)
    const itemIds = order.items
      .map(({ id }) => id)
      .filter((one) => !known.includes(one) && !later.includes(one))
    order.parcels.push(parcelOf(order, itemIds, now))
  }
  go(order, '2', now, now + pace.receive)
}

export function receive(order: Order, now: number) {
  go(order, '3', now)
  order.receivedAt = now
}

export const giveUp = (purchase: Purchase, now: number) => {
  for (const order of purchase.orders) go(order, '5', now)
}

/** Lets time pass. Tells of a purchase that wasn't paid in time. */
export function passTime(purchase: Purchase, now: number): 'late' | undefined {
  if (!purchase.paidAt && purchase.paymentType !== '0' && now >= purchase.payBy) {
    // An order that is already cancelled isn't reported again.
    if (purchase.orders.every(({ status }) => status === '5')) return
    // Stamped with the deadline itself, by which `statusText` tells running out of time from
    // cancelling.
    giveUp(purchase, purchase.payBy)
    return 'late'
  }
  for (const order of purchase.orders) {
    if (now < order.next) continue
    // Pays all orders of the purchase, as of the due time. With goods and no group, a transfer
    // reviewed from 0 s and looked at after 70 s counts as paid at 30 s and sent at 60 s.
    if (order.status === '9') pay(purchase, '0', order.next)
    if (order.status === '13') prepare(purchase, order, order.next)
    // Asks the time again, since the steps above may have set a new `next`.
    if (order.status === '1' && now >= order.next) send(purchase, order, order.next)
    if (order.status === '2' && now >= order.next) receive(order, order.next)
  }
  return
}

const texts: Record<Status, string> = {
  0: '待付款',
  1: '待发货',
  2: '待收货',
  3: '已完成',
  5: '已取消',
  6: '已退款',
  9: '待审核',
  11: '待服务',
  13: '拼团中',
}

export function statusText({ deliveryWay, payBy }: Purchase, order: Order) {
  const { status, appraisesStatus, since } = order
  const isCollected = deliveryWay === '2' || deliveryWay === '4'
  if (status === '1' && isCollected) return '备货中'
  if (status === '2' && isCollected) return '待自提'
  if (status === '3' && isOfThings(order) && appraisesStatus === '0') return '待评价'
  if (status === '5' && since === payBy) return '超时取消'
  return texts[status]
}

export const isSettled = ({ receivedAt }: Order, now: number) =>
  receivedAt !== null && now > receivedAt + pace.settle

/** 0 none, 1 money back, 2 returns as well, 3 money back for what can't go back. */
export function afterSalesOffered(order: Order, now: number) {
  const { status, items } = order
  // Nothing is offered once every piece has been refunded, or seven days after receipt.
  if (items.every(({ quantity, refundNum }) => refundNum >= quantity) || isSettled(order, now)) return 0
  if (status === '1' || status === '11' || status === '13') return 1
  if (status === '2' || status === '3') return order.isFresh ? 3 : isOfThings(order) ? 2 : 0
  return 0
}
