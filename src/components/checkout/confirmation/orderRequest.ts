import { tenantHas } from '@/app/tenants'
import { receiverIn } from '@/components/address/addressText'
import {
  listOf,
  type ComputePriceReply,
  type OrderConfirmLine,
  type OrderNewRequest,
  type RemarkAnswer,
  type UserAddress,
} from '@/utils/api'
import { courseTag, isPickup, ways, type Way, type PurchaseQuery } from './deliveryWays'
import type { Promotions } from './priceRequest'

/** All that an order says besides what its price was asked for. */
export interface Order {
  query: Partial<PurchaseQuery>
  listTwo: OrderConfirmLine[]
  promotions: Promotions
  /** The answer to the newest price request. */
  computerObj?: ComputePriceReply
  deliveryWay: Way
  userAddress: Partial<UserAddress>
  Micro: boolean
  /** The pick-up point. */
  pointId: string
  buyersPhone: string
  enablePoint: boolean
  enableLabour: boolean
  /** More points of work than the goods take or the buyer has. */
  isExceeded: boolean
  /** Goods that the outside procurement platform doesn't deliver. */
  noPassJDGoods: OrderConfirmLine[]
  userMessage: string
  remarkGroupId: string
  goodsRemarkData: RemarkAnswer[]
  reportId: string
  reportName: string
  /** Set for an order that an enterprise places. */
  enterpriseId?: string
}

/** A freight template may leave areas out. They hold for what is sent by post. */
function isSentTo({ areaCodes }: Partial<UserAddress>, { freightTemplat }: OrderConfirmLine) {
  if (!areaCodes || Number(freightTemplat?.config?.isSendGood ?? 1) !== 0) return true
  const address = areaCodes.join(',')
  return !listOf(freightTemplat?.areas).some((code) => address.includes(code))
}

/** Whether somebody is called when the goods are ready. */
export const needsPhone = ({ deliveryWay, Micro }: Pick<Order, 'deliveryWay' | 'Micro'>) =>
  Micro ? isPickup(deliveryWay) : deliveryWay === ways.shopPickup && !tenantHas('pickupWithoutPhone')

/** Nobody is called because of a course, unless it comes with something to fetch. */
const takesPhone = ({ deliveryWay, Micro, query }: Order) =>
  Micro || (deliveryWay === ways.shopPickup && query.orderTag !== courseTag)

export type Refusal =
  'labour' | 'supplier' | 'address' | 'region' | 'price' | 'point' | 'phone' | 'form' | 'person'

/** The first thing that keeps the order from being placed. */
export function refusalOf(order: Order): Refusal | undefined {
  const { listTwo, deliveryWay, userAddress, query } = order
  if (order.enableLabour && order.isExceeded) return 'labour'
  if (order.noPassJDGoods.length) return 'supplier'
  if (!isPickup(deliveryWay) && !userAddress.userName) return 'address'
  if (deliveryWay === ways.express && !listTwo.every((line) => isSentTo(userAddress, line))) return 'region'
  if (!listTwo.length || !order.computerObj) return 'price'
  if (order.Micro && isPickup(deliveryWay) && !order.pointId) return 'point'
  if (takesPhone(order) && needsPhone(order) && !order.buyersPhone) return 'phone'
  if (order.remarkGroupId && !order.goodsRemarkData.length) return 'form'
  if (query.isCollectionDocument === '1' && !order.reportId) return 'person'
  return undefined
}

/** What tells goods from others: the same may cost something else tomorrow, or with another coupon. */
export const goodsOf = (lines: OrderConfirmLine[]) =>
  lines
    .map(({ spuId, skuId, quantity, ...line }) =>
      [
        spuId,
        skuId,
        quantity,
        line.subSpecInfo,
        line.quotationId,
        line.marketId,
        line.newbornId,
        line.orderMarketType ?? line.orderType,
        line.relationId,
      ].map((one) => one || ''),
    )
    .map((line) => JSON.stringify(line))
    .sort()

/** What tells an order from others, as its buyer sees it. */
export const wantedIn = (order: Order) => ({
  goods: goodsOf(order.listTwo),
  way: order.deliveryWay,
  place: isPickup(order.deliveryWay) ? order.Micro && order.pointId : receiverIn(order.userAddress),
  phone: takesPhone(order) && order.buyersPhone,
  turns: order.query.orderTag === '7' && [order.query.deliveryCycle, order.query.selectedDeliveryTime],
  forPoints: Boolean(order.query.coin),
  answers: order.remarkGroupId && order.goodsRemarkData,
  person: order.reportId,
  firm: order.enterpriseId,
  message: order.userMessage,
})

/** What is bought and paid are the goods, amounts and coupons of the server's answer, never the page's own. */
export function orderRequest(order: Order, priced: ComputePriceReply): OrderNewRequest {
  const { query, deliveryWay, Micro, buyersPhone, promotions } = order
  const first = order.listTwo[0]
  const isCycle = query.orderTag === '7'
  const market = first?.orderMarketType || undefined
  return {
    deliveryWay,
    userAddressId: isPickup(deliveryWay) ? undefined : order.userAddress.id,
    skus: priced.skuItems.map((item) => ({
      spuId: item.spuId,
      skuId: item.skuId,
      shopId: item.shopId,
      salePrice: item.salePrice,
      quantity: item.num,
      paymentPointsPrice: item.paymentPointPrice,
      paymentPoints: item.paymentPoints,
      paymentCouponPrice: item.shopDiscountAmount,
      platformAmount: item.platformDiscountAmount,
      freightTemplateId: item.freightTemplateId,
      freightPrice: item.freightPrice,
      paymentPrice: item.payAmount,
      orderMaterials: item.orderMaterials && listOf(item.orderMaterials as unknown[]),
      shopFullDecrement: item.shopFullDecrement,
      platformFullDecrement: item.platformFullDecrement,
      marketId: item.marketId,
      goldDeductAmount: item.goldDeductAmount,
      sliverDeductAmount: item.sliverDeductAmount,
      copperDeductAmount: item.copperDeductAmount,
      sliverDeductNum: item.sliverDeductNum,
      copperDeductNum: item.copperDeductNum,
      goldDeductNum: item.goldDeductNum,
      quotationId: item.quotationId,
      subSpecInfo: first?.subSpecInfo,
    })),
    userShopCouponId: listOf(priced.userShopCouponId),
    userShopFreightCouponId: listOf(priced.userShopFreightCouponId),
    platformCouponId: priced.userPlatformCouponId,
    userPlatformFreightCouponId: priced.userPlatformFreightCouponId,
    platformAmount: priced.platformDiscountAmount,
    userMessage: order.userMessage,
    enablePoint: order.enablePoint,
    enableLabour: order.enableLabour,
    shopFullDecrement: priced.shopFullDecrement,
    platformFullDecrement: priced.platformFullDecrement,
    paymentPrice: priced.payAmount ?? 0,
    ...(market && { relationId: first?.relationId || '', marketId: first?.newbornId || '' }),
    orderMarketType: query.coin ? '4' : market,
    platformFullReductionSpuId: promotions.platformFullReductionSpuId || undefined,
    shopFullReductionSpu: promotions.shopFullReductionSpu?.length
      ? promotions.shopFullReductionSpu
      : undefined,
    enterpriseId: order.enterpriseId,
    afhalenId: (Micro && order.pointId) || undefined,
    buyersPhone: takesPhone(order) ? buyersPhone || undefined : undefined,
    ...(order.remarkGroupId && { remarkGroupId: order.remarkGroupId, remarkItems: order.goodsRemarkData }),
    ext3: order.reportId
      ? JSON.stringify({ reportId: order.reportId, reportName: order.reportName })
      : undefined,
    agentUser: query.agent_userid || undefined,
    orderTag: isCycle ? 7 : query.orderTag === courseTag ? 4 : Micro ? 6 : undefined,
    selectedDeliveryTime:
      isCycle && query.deliveryCycle !== '1'
        ? Number.parseInt(query.selectedDeliveryTime ?? '', 10)
        : undefined,
  }
}
