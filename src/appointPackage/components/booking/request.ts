import { getUser } from '@/app/session'
import { appConfig } from '@/app/config'
import { addressText } from '@/components/address/addressText'
import { isPaid } from '@/components/orders/codes'
import { attempt, listOf, orderGet, type AppointPlaceOrderRequest, type NewOrder } from '@/utils/api'
import { isAtHome, type BookedTime, type Booking } from './booking'

/** The order of the mall that pays for a booking. */
export function orderOf(booking: Booking) {
  const { lines, shared, withCard, card, coupon, form, answers, orderAmount, reductions } = booking
  const chosen = coupon.value
  // A coupon may leave nothing to pay.
  const paymentPrice = (chosen?.couponId ? chosen.discountPrice : undefined) ?? lines[0]!.salesPrice
  const skus = lines.map((line, at) => ({
    ...line,
    shopInfo: {},
    marketId: (shared ? line.newbornId : line.marketId || line.newbornId) ?? undefined,
    ...(at === 0 && {
      paymentPrice,
      ...(withCard
        ? { packageId: card.value?.id ?? '' }
        : { couponUserId: chosen?.couponUserId || undefined }),
    }),
  }))
  const ofPlatform = shared && chosen?.couponUserId && Number(chosen.belongFlag) === 1
  return {
    deliveryWay: '2',
    userAddressId: '',
    skus,
    paymentPrice: orderAmount.value,
    ext1: JSON.stringify({ isAppoint: 1 }),
    ...reductions,
    ...booking.couponFields(),
    ...(ofPlatform && { platformAmount: Number(orderAmount.value) }),
    ...(form?.id && { remarkGroupId: form.id, remarkItems: answers.value }),
  }
}

/** What pays for the appointment: a new order, one that stands already, or nothing. */
export interface PaidBy {
  orderId?: string
  orderNo?: string
  /** What has been paid for it, which a cancellation gives back. */
  salesPrice?: number | string
  /** The lines of the order. */
  itemIds: string[]
  /** Its parts, if it is a new one. */
  subOrders?: string[]
  /** It stood already, and its money is there. */
  isPaid?: boolean
}

export function paidByNew(
  { id, orderNo, orderIds, orders }: NewOrder,
  { shared, withCard, amount }: Booking,
): PaidBy {
  const parts = listOf(orders)
  return {
    orderId: id,
    subOrders: parts.flatMap((part) => part.id ?? []),
    orderNo: (shared && parts[0]?.orderNo) || orderNo,
    // What a card leaves to pay is known once the order is read.
    salesPrice: withCard ? parts[0]?.salesPrice : amount.value,
    itemIds: listOf(orderIds),
  }
}

/** The order that the page's address names, if it names one; nothing when it can't be read. */
export async function paidByEarlier({ query: { orderIds: orderId } }: Booking): Promise<PaidBy | undefined> {
  if (!orderId) return { itemIds: [] }
  const order = (await attempt(orderGet(orderId)))?.data
  if (!order) return undefined
  const { orderNo, paymentPrice } = order
  return {
    orderId,
    orderNo,
    salesPrice: paymentPrice ?? undefined,
    itemIds: [orderId],
    isPaid: isPaid(order),
  }
}

/** The appointment itself. */
export function requestOf(
  booking: Booking,
  time: BookedTime,
  { orderId, orderNo, salesPrice: paid, itemIds, subOrders }: PaidBy,
): AppointPlaceOrderRequest {
  const { query, lines, shared, withCard, card, coupon, contact, mode, shop, address, position } = booking
  const first = lines[0]!
  const user = getUser()
  const place = isAtHome(mode.value) ? position.value : shop.record.value
  return {
    shopId: query.shop_id,
    shopName: shop.record.value?.name ?? first.shopInfo?.name,
    name: contact.name,
    phoneTel: contact.phone,
    remark: contact.remark,
    customRemark: contact.remark,
    ...time,
    project: first.spuName,
    projectId: first.spuId,
    orderType: query.type,
    isGetIdAuto: true,
    serviceType: mode.value,
    address: addressText(address.value) || (shared ? undefined : null),
    latitude: place?.latitude ?? '',
    longitude: place?.longitude ?? '',
    userHeadImage: user.headimgUrl,
    orderNo: orderNo || undefined,
    salesPrice: paid || undefined,
    ...(withCard ? { packageCard: card.value?.id ?? '' } : { couponId: coupon.value?.couponUserId ?? '' }),
    orderItems: itemIds.length
      ? JSON.stringify(itemIds.map((orderItemId, at) => ({ orderItemId, num: lines[at]?.quantity })))
      : undefined,
    serviceTime: query.service_time || undefined,
    userName: user.nickName,
    ...(!shared && {
      goodsList: lines.map(({ spuId, skuId, specInfo, quantity, salesPrice }) => ({
        goodsId: spuId,
        skuId,
        goodsName: specInfo,
        num: Number(quantity),
        unitPrice: Number(salesPrice),
        totalAmount: Number((booking.isPaidFor ? paid : booking.orderAmount.value) ?? 0),
      })),
      parentId: subOrders && orderId,
      subOrderNos: subOrders ?? [],
      userId: user.id,
      appointType: query.appointModel || undefined,
    }),
  }
}

/** Tells the appointment service that the order is paid. */
export const callbackUrl = () => (appConfig.basePath ? appConfig.appointCallbackUrl : undefined)
