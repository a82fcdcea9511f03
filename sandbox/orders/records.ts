/*
 * Turns a purchase, its orders and its buyer into the flat records of a reply. `shared` takes from
 * the purchase what both kinds of record need, `orderRecord` adds one order and its shop, and
 * `purchaseRecord` starts from the first order's record and then describes the purchase as a
 * whole. In each literal a later key replaces an earlier one of the same name, so the order of the
 * spreads decides whose amounts, id and name come out.
 */
import type { Context } from 'hono'
import { wholeAddress } from '../addresses.ts'
import { shopRecord } from '../tenant/records.ts'
import { shopById } from '../tenant/shops.ts'
import { timeText } from '../tenant/time.ts'
import type { User } from '../tenant/users.ts'
import type { Entry } from './book.ts'
import { afterSalesOffered, isSettled, statusText } from './life.ts'
import type { Purchase } from './purchase.ts'

/**
 * Together with payment this decides whether an order of type '1' gets an `afhalenCode`.
 */
const isCollected = (way: string) => way === '2' || way === '4'

/** Who gets the goods, and where; of what is collected only who comes. */
export const receiverOf = ({ address, id, buyersPhone }: Purchase, user: User) =>
  address
    ? {
        id: address.recordId,
        userName: address.userName,
        telNum: address.telNum,
        address: wholeAddress(address),
        longLatitude: address.longLatitude,
      }
    : {
        id,
        userName: user.realName ?? user.nickName,
        telNum: buyersPhone || user.phone,
        address: '',
        longLatitude: '',
      }

/** What the records of a purchase and of its orders have in common. */
const shared = (purchase: Purchase, user: User, now: number) => ({
  isPay: purchase.paidAt ? '1' : '0',
  deliveryWay: purchase.deliveryWay,
  paymentType: purchase.paymentType ?? '',
  appType: 'APP',
  outTime: purchase.paidAt ? 0 : Math.max(0, Math.ceil((purchase.payBy - now) / 1000)),
  afhalenId: purchase.pointId,
  orderLogistics: receiverOf(purchase, user),
  orderMarketType: purchase.orderMarketType,
  subscriptionCode: '',
  groupId: purchase.group?.groupId ?? null,
  grouponId: purchase.group?.grouponId ?? null,
  createTime: timeText(purchase.createdAt),
  paymentTime: purchase.paidAt ? timeText(purchase.paidAt) : null,
  userMessage: purchase.userMessage,
  remark: purchase.userMessage,
})

/** `OrderInfo`. */
export function orderRecord(c: Context, user: User, { purchase, order }: Entry) {
  // One reading of the clock serves the seconds left, the settlement and the after-sales offer, so
  // they all speak of the same moment.
  const now = Date.now()
  // Such an order gets its code once it is paid, whatever the delivery way.
  const isService = order.orderType !== '1'
  // Relies on the order's shop being known: the `!` checks nothing at run time.
  const shop = shopById(order.shopId)!
  // Only the `id` is used: that of the address, or the purchase's own where there is no address.
  const receiver = receiverOf(purchase, user)
  return {
    ...shared(purchase, user, now),
    ...order.amounts,
    id: order.id,
    parentId: order.parentId,
    orderNo: order.orderNo,
    name: purchase.name,
    status: order.status,
    statusDesc: statusText(purchase, order),
    orderType: order.orderType,
    settlementStatus: isSettled(order, now) ? '1' : '0',
    allowAfterSales: purchase.paidAt ? afterSalesOffered(order, now) : 0,
    appraisesStatus: order.appraisesStatus,
    shopId: order.shopId,
    shopInfo: shopRecord(c, shop),
    afhalenCode:
      purchase.paidAt && (isService || isCollected(purchase.deliveryWay))
        ? `/sandbox/code/${order.orderNo}.svg`
        : null,
    logisticsId: receiver.id,
    logisticsIds: order.parcels.map(({ id }) => id),
    thirdPlatformFrom: order.thirdPlatformFrom,
    subscribeNo: order.subscribeNo,
    serviceOrderTag: order.items[0]!.isReserve ? 1 : 0,
    ext1: purchase.ext1,
    listOrderItem: order.items,
  }
}

/** What the cashier is shown: all that is paid at once. */
export function purchaseRecord(c: Context, user: User, purchase: Purchase) {
  // These are spread after the first order's record and replace that order's own id, number and
  // amounts.
  const { id, orderNo, name, orders, amounts } = purchase
  // Undefined while the purchase has no orders; the status is then worked out from payment and
  // deadline alone.
  const [first] = orders
  // The deadline itself counts as over. With 1 ms left `outTime` still rounds up to 1; at `payBy`
  // it is 0 and this turns true.
  const isOver = !purchase.paidAt && Date.now() >= purchase.payBy
  return {
    ...(first
      ? orderRecord(c, user, { purchase, order: first })
      : {
          ...shared(purchase, user, Date.now()),
          status: purchase.paidAt ? '3' : isOver ? '5' : '0',
          statusDesc: purchase.paidAt ? '已完成' : isOver ? '超时取消' : '待付款',
          orderType: '1',
        }),
    ...amounts,
    id,
    parentId: null,
    orderNo,
    name,
    orderIds: orders.map((order) => order.id),
    spus: orders.flatMap(({ items }) =>
      items.map(({ spuId, picUrl, spuName, specInfo, salesPrice: costPrice, quantity }) => ({
        spuId,
        picUrl,
        spuName,
        specInfo,
        costPrice,
        quantity,
      })),
    ),
    listOrderItem: orders.flatMap(({ items }) => items),
  }
}
