import { t } from '@/app/translator'
import { accDiv } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import { listOf, type OrderInfo, type OrderItem, type PayableOrder } from '@/utils/api'
import { isObject } from '@/utils/isObject'

// What the codes of an order mean to the pages that show or pay it.

export const isPaid = ({ isPay }: OrderInfo) => isCode(isPay, 1)
export const awaitsPayment = ({ isPay, status }: OrderInfo) => isCode(isPay, 0) && isCode(status, 0)

/** Cancelled, by the buyer or because the time to pay was over. */
export const isCancelled = ({ isPay, status }: OrderInfo) => isCode(isPay, 0) && isCode(status, 5, 6)

/** The purchase that an order is a part of: it is paid, cancelled and deleted as a whole. */
export const wholeId = ({ id, parentId }: OrderInfo) => parentId || id
/** The number that the purchase is paid by. Its parts carry one of their own, "<number>-1". */
export const payNumber = ({ orderNo, parentId }: OrderInfo) =>
  parentId ? orderNo.replace(/-\d+$/, '') : orderNo
/** Finds an order and all that belongs to the same purchase. */
export const ofSamePurchase = (order: OrderInfo) => (other: OrderInfo) => wholeId(other) === wholeId(order)

/** Single lines can be ticked for after-sales: goods are on their way or there, and the shop hasn't its money yet. */
export const choosesLines = ({ status, settlementStatus }: OrderInfo) =>
  isCode(status, 1, 2, 3) && isCode(settlementStatus, 0)

/** Some of it is on its way back to the buyer, money or goods. */
export const isBeingRefunded = ({ listOrderItem }: OrderInfo) =>
  listOf(listOrderItem).some(({ status }) => isCode(status, 1, 2, 10, 20, 21, 22))

/** Somebody has to look at the voucher of its transfer first. */
export const isUnderReview = ({ status }: OrderInfo) => isCode(status, 9)

/** Paid for a visit that is booked with the appointment service. */
export const isAppointment = ({ orderType }: OrderInfo) => isCode(orderType, 2)
/** Served at the shop, or a card or voucher: nothing is sent. */
export const isService = ({ orderType }: OrderInfo) => isCode(orderType, 2, 3, 4, 5)
export const isTakeaway = ({ orderType }: OrderInfo) => isCode(orderType, 7)
/** Cancelled, or refunded: it pays for nothing more. The codes of food are its own. */
export const isGivenUp = (order: OrderInfo) => isCode(order.status, 6, isTakeaway(order) ? 7 : 5)
export const isGroupBuy = ({ orderMarketType }: OrderInfo) => isCode(orderMarketType, 2)
/** Sold for points: amounts are money and points. */
export const isForPoints = ({ orderMarketType }: OrderInfo) => isCode(orderMarketType, 4)
/** What one piece of a line costs. Of goods sold for points the price is what they would cost without. */
export const eachOf = (order: OrderInfo, { salesPrice, paymentPrice, paymentPoints, quantity }: OrderItem) =>
  isForPoints(order)
    ? { paymentPrice: accDiv(paymentPrice, quantity), paymentPoints: accDiv(paymentPoints, quantity) }
    : { paymentPrice: salesPrice }
/** Anything but goods that are sent or brought. */
export const isVirtualOrder = ({ orderType }: OrderInfo) => !isCode(orderType, 1, 7)

export const isExpress = ({ deliveryWay }: OrderInfo) => isCode(deliveryWay, 1)
export const isCollected = ({ deliveryWay }: OrderInfo) => isCode(deliveryWay, 2)
export const isByRider = ({ deliveryWay }: OrderInfo) => isCode(deliveryWay, 3)

/** It was booked with an appointment. The flag comes in a record or in its JSON, which may be unreadable. */
export function isFromAppointment({ ext1 }: OrderInfo): boolean {
  try {
    const flags = typeof ext1 === 'string' ? (JSON.parse(ext1) as OrderInfo['ext1']) : ext1
    return typeof flags === 'object' && isCode(flags?.isAppoint, 1)
  } catch {
    return false
  }
}

const marketTags: Record<string, string> = {
  1: 'virtualOrder.Haggle',
  2: 'virtualOrder.Scrabbledough',
  3: 'virtualOrder.seckill',
}
/** The activity that the order was placed in. */
export function marketTag({ orderMarketType }: OrderInfo): string {
  const key = marketTags[String(orderMarketType)]
  return key ? t(key) : ''
}

/** The goods of an order. Some servers tell no more of them than which they are. */
function itemsOf({ id: orderId, name, listOrderItem, spus, paymentPrice }: OrderInfo): OrderItem[] {
  const items = listOf(listOrderItem)
  if (items.length) return items
  return listOf(spus).map(({ spuId }, _, { length }) => ({
    id: spuId,
    orderId,
    spuId,
    skuId: '',
    status: '0',
    quantity: 1,
    spuName: name ?? undefined,
    salesPrice: length === 1 ? paymentPrice : NaN,
    paymentPrice: length === 1 ? paymentPrice : NaN,
  }))
}

/** The order in what is read of one that awaits its payment: the record itself, or inside another. */
export function orderIn(data: PayableOrder | null | undefined): OrderInfo | undefined {
  const order = (isObject(data) && ('order' in data ? data.order : data)) || undefined
  return order && { ...order, listOrderItem: itemsOf(order) }
}
