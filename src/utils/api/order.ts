// Orders, logistics, periodic deliveries.
import { log } from '@/platform/log'
import type { Code as ServerCode } from '@/common/isCode'
import type { RemarkAnswer } from './activity'
import { complete } from './complete'
import type { CycleMarketSku, SkuRecord, SpuRecord } from './goods'
import { operation } from './operation'
import { request, type ApiPage, type Params, type PageQuery } from './request'
import { call, path, type Id } from './shared'
import type { ShopRecord } from './shop'

// Records

/** The kinds of order that carry marks of a promotion. */
export const orderMarketTypes = { bargain: 1, groupBuy: 2, seckill: 3 } as const

/**
 * One line of a purchase as it is handed to a confirmation page, in the list stored as `param-orderConfirm`. What
 * describes the order as a whole is read from the first line.
 */
export interface OrderConfirmLine {
  spuId: string
  skuId: string
  shopId?: string
  /** Groups the lines; required on every line. */
  shopInfo: Partial<ShopRecord> | null | undefined
  quantity: number
  salesPrice: number | string | null | undefined
  spuName?: string
  /** The chosen values joined by ";". */
  specInfo?: string
  picUrl?: string
  subSpecInfo?: { name: string; valueType?: number | string; value: unknown }[]
  pointsDeductSwitch?: SpuRecord['pointsDeductSwitch']
  pointsDeductScale?: SpuRecord['pointsDeductScale']
  pointsDeductAmount?: SpuRecord['pointsDeductAmount']
  pointsGiveSwitch?: SpuRecord['pointsGiveSwitch']
  pointsGiveNum?: SpuRecord['pointsGiveNum']
  freightTemplat?: SpuRecord['freightTemplat']
  weight?: SkuRecord['weight']
  volume?: SkuRecord['volume']
  remarkGroup?: SpuRecord['remarkGroup']
  /** The shop's full reduction that the line counts towards; for a cycle package its id. */
  marketId?: string | null
  marketTitle?: string | null
  marketPointEnable?: boolean
  marketCouponEnable?: boolean
  /** The platform's full reduction. */
  platformItems?: { id: string; name?: string | null; parentTitle?: string } | null
  platformPointEnable?: boolean
  platformCouponEnable?: boolean
  activityId?: string
  labourPoints?: SpuRecord['labourPoints']
  /** The single-goods activity that the line is bought under: special price, bargain, group buy, seckill, cycle package. */
  newbornId?: string
  serviceSupport?: unknown
  quotationId?: string
  parentId?: string | null
  goodsSpuPresent?: SpuRecord['goodsSpuPresent']
  logisticsWay?: SpuRecord['logisticsWay']
  fromSource?: number | string
  /** "1" bargain, "2" group buy, "3" seckill. */
  orderType?: string
  orderMarketType?: (typeof orderMarketTypes)[keyof typeof orderMarketTypes]
  /** The user's bargain, the group being joined, or the seckill's place in its hall. */
  relationId?: string
  /** From the cart: on sale and within stock. */
  noGoodsType?: boolean
  /** Goods sold for points. */
  coinPrice?: string
  exchangePoints?: SkuRecord['pointsDeductRatio']
  exchangePrice?: SkuRecord['pointsDeductAmount']
  exchangeStock?: number
}

/** "1" express, "2" collected at the shop, "3" fast delivery, "4" delivered to a pick-up point. */
export type DeliveryWay = number | string

type Amount = number | string | null
type Code = number | string | null
type LabourKind = 'gold' | 'sliver' | 'copper'

/** Labour points of the three kinds, how many and what they are worth. */
export type LabourNumbers = Record<`${LabourKind}DeductNum`, number>
export type LabourAmounts = Record<`${LabourKind}DeductAmount`, Amount>

/** The goods of one order that count towards one activity of their shop. */
export interface FullReductionGroup {
  /** Once for each line, so possibly the same goods twice. */
  spuId: string[]
  shopId: string
  /** The activity. */
  fullReductionId: string
}

export interface ComputePriceItem extends Partial<LabourNumbers> {
  skuId: string
  spuId: string
  num: number
  /** The single-goods activity; for a cycle purchase the package. */
  marketId?: string | null
  shopId?: string
  /** Empty when nothing is sent to the buyer. */
  freightTemplateId?: string
  quotationId?: string | null
  /** The extra ingredients of a dish. */
  orderMaterialIds?: string[]
}

/** The cart asks with the items and their activities only. */
export interface ComputePriceRequest {
  deliveryWay?: DeliveryWay
  skuItems: ComputePriceItem[]
  /** The user's copies of the coupons that they chose. */
  userShopCouponId?: string[]
  userShopFreightCouponId?: string[]
  userPlatformCouponId?: string
  /** The same copy, in the words of services. */
  platformCouponId?: string
  userPlatformFreightCouponId?: string
  /** Absent when nothing is sent to the buyer. */
  userAddressId?: string
  /** Goods sold for points. */
  isIntegralOrder?: boolean
  enablePoint?: boolean
  enableLabour?: boolean
  /** 3 food, 7 a cycle purchase. */
  orderTag?: number | string
  shopFullReductionSpu?: FullReductionGroup[]
  /** The platform's activity. */
  platformFullReductionSpuId?: string
}

/** How an activity was reached. */
export interface ReductionCondition {
  /** 1: by an amount, otherwise by pieces. */
  condition: number
  /** The rule that applied. */
  rules: { condition: number; value: number }
}

export interface PricedItem extends LabourNumbers, LabourAmounts {
  spuId: string
  skuId: string
  shopId: string
  num: number
  /** Unit price before the activity that `marketPriceVo` tells of. */
  salePrice: number
  /** What the line costs in the end, without freight. */
  payAmount: number
  freightTemplateId: string
  freightPrice: number
  /** Paid by points, and how many. */
  paymentPointPrice: number
  paymentPoints: number
  /** Its share of the shop's coupon and of the platform's. */
  shopDiscountAmount: number
  platformDiscountAmount: number
  /** What the full reductions take off one piece. */
  shopFullDecrement: number
  platformFullDecrement: number
  shopFullDecrementId: string | null
  shopFullDecrementCondition: ReductionCondition | null
  fullDecrementCondition: ReductionCondition | null
  /** For all pieces of the line, and the activity that gives it. */
  shopDeductHalfPriceAmount: number
  shopHlfPriceSecondCouponId: string | null
  /** The single-goods activity: what it takes off one piece, and the price that it makes. */
  marketId: string | null
  marketPrice: number
  marketPriceVo: {
    marketPrice: number
    type: number
    activityType: number | null
    /** Local time. */
    endTime: string
  } | null
  orderMaterials: unknown
  quotationId: string | null
}

/** What an activity took off in the end; it holds against any sum of the client's. */
export interface ActualDiscount {
  activeId: string
  actactualDiscountAmount: number
  /** The goods that took part. */
  spuIds?: string[]
}

export interface ShopDeductions {
  totalShopDiscountAmount: number
  totalShopFreightDiscountAmount: number
  totalShopFullDecrement: number
  totalShopDeductHalfPriceAmount: number
  totalMarketPrice: number
}

/** Amounts in yuan. */
export interface ComputePriceReply extends LabourAmounts {
  payAmount: number
  /** Goods and freight before discounts. */
  orderAmount: number
  freightPrice: number
  paymentPoints: number
  totalDisAmount: number
  integralDiscountAmount: number
  /** What the single-goods activities take off. */
  marketPrice: number
  shopFullDecrement: number
  shopDeductHalfPriceAmount: number
  platformFullDecrement: number
  platformDeductHalfPriceAmount: number
  platformDiscountAmount: number
  platformFreightDiscountAmount: number
  /** The coupons that were applied. */
  userShopCouponId: string[]
  userShopFreightCouponId: string[]
  userPlatformCouponId: string
  userPlatformFreightCouponId: string
  /** By the shop's id. */
  shopFreightPriceMap: Record<string, number>
  totalDeductAmountMap: Record<string, ShopDeductions>
  /** By the shop's id; "-1" is the platform. */
  totalDeductAmountMapList: Record<string, ActualDiscount[]>
  /** By the goods' id: the rule of the shop's activity that they took part in. */
  spuDiscountMap: Record<string, { rules?: ReductionCondition['rules'] | null }>
  skuItems: PricedItem[]
}

/** A line of a new order: the priced item under the order's own names. */
export interface OrderNewItem extends LabourNumbers, LabourAmounts {
  spuId: string
  skuId: string
  shopId: string
  salePrice: number
  quantity: number
  paymentPointsPrice: number
  paymentPoints: number
  paymentCouponPrice: number
  platformAmount: number
  freightTemplateId: string
  freightPrice: number
  paymentPrice: number
  orderMaterials: unknown
  shopFullDecrement: number
  platformFullDecrement: number
  marketId: string | null
  quotationId: string | null
  subSpecInfo?: OrderConfirmLine['subSpecInfo']
}

export interface OrderNewRequest {
  deliveryWay: DeliveryWay
  userAddressId?: string | null
  skus: OrderNewItem[]
  userShopCouponId: string[]
  userShopFreightCouponId: string[]
  platformCouponId: string
  userPlatformFreightCouponId: string
  platformAmount: number
  userMessage: string
  enablePoint: boolean
  enableLabour: boolean
  shopFullDecrement: number
  platformFullDecrement: number
  paymentPrice: number
  /** 1 bargain, 2 group buy, 3 seckill, "4" goods sold for points. */
  orderMarketType?: number | string
  relationId?: string
  marketId?: string
  platformFullReductionSpuId?: string
  shopFullReductionSpu?: FullReductionGroup[]
  enterpriseId?: string
  /** The pick-up point. */
  afhalenId?: string
  buyersPhone?: string
  /** 6 collected at a pick-up point, 7 a cycle purchase. */
  orderTag?: number
  selectedDeliveryTime?: number
  remarkGroupId?: string
  remarkItems?: RemarkAnswer[]
  /** JSON of the health file, `{ reportId, reportName }`. */
  ext3?: string
  agentUser?: string
}

/** What placing an order answers with. `id` is the payable order: the parent when several shops take part. */
export interface NewOrder {
  id: string
  isPay: string
  orderNo?: string
  /** Its lines. */
  orderIds?: string[] | null
  /** One for each shop. */
  orders?: NewShopOrder[] | null
}

/** The same as the server has just placed it. */
export interface PlacedOrder extends NewOrder {
  orderNo: string
  name?: string | null
  createTime?: string | null
  paymentPrice?: Amount
}

export interface NewShopOrder {
  id?: string
  orderNo?: string
  salesPrice?: number | string
  orders?: NewShopOrder[] | null
}

/** A refund asked for on a single line. */
export interface OrderRefund {
  createTime: string
  statusDesc?: string | null
  refundAmount?: Amount
  /** The buyer's reason, and the shop's for refusing. */
  refundReson?: string | null
  refuseRefundReson?: string | null
}

/** A line of an order. */
export interface OrderItem {
  id: string
  orderId: string
  shopId?: string
  spuId: string
  skuId: string
  spuName?: string
  specInfo?: string | null
  picUrl?: string | null
  /** Goods made to order. `valueType` 1: `value` is a picture, 3: a list of pictures. */
  subSpecInfo?: { name: string; valueType?: number | string; value: unknown }[] | null
  salesPrice: number
  quantity: number
  /** Paid for the line, in money and in points. */
  paymentPrice: number
  paymentPoints?: number | null
  /** Pieces in after-sales. */
  refundNum?: number | null
  /** After-sales; "0": none. */
  status: string
  statusDesc?: string | null
  /** Its code comes from the appointment service. */
  isReserve?: boolean | number | null
  /** "1": the refund has arrived. */
  isRefund?: string | null
  createTime?: string
  listOrderRefunds?: OrderRefund[] | null
  goodsScore?: number | null
  serviceScore?: number | null
  logisticsScore?: number | null
}

/** Who receives an order, and where. */
export interface OrderAddress {
  id: string
  userName?: string | null
  telNum?: string | null
  address?: string | null
  /** "longitude,latitude" */
  longLatitude?: string | null
}

/** An order. Codes come as texts or as numbers, and are compared by value; amounts in yuan. */
export interface OrderInfo extends Partial<LabourNumbers>, Partial<LabourAmounts> {
  id: string
  /** The order that this one is a part of; it is paid, cancelled and deleted as a whole. */
  parentId?: string | null
  orderNo: string
  name?: string | null
  /** Of an order that is being paid: the orders it consists of. */
  orderIds?: string[] | null
  /** "0" unpaid, "1" to be sent, "2" on its way, "3" done, "5" and "6" cancelled, "9" under review, "11" to be served. */
  status: string
  statusDesc?: string | null
  /** "1": paid. */
  isPay: string
  /** 1 and 7: goods; 2 to 5: services, cards, vouchers. */
  orderType?: Code
  /** "1" bargain, "2" group buy, "3" seckill, "4" points. */
  orderMarketType?: string | null
  deliveryWay?: DeliveryWay | null
  /** The way it was paid; see `PaymentTypeItem`. */
  paymentType?: string | null
  /** The client it was placed with: "MA", "H5-WX", "H5", "APP", "H5-PC". */
  appType?: string | null
  /** "0": the shop hasn't been given the money yet. */
  settlementStatus?: string | null
  /** The number 1: refunds; 2 and 3: returns with refund. A text offers nothing. */
  allowAfterSales?: number | string | null
  /** "0": not rated yet. */
  appraisesStatus?: string | null
  /** Seconds left to pay. */
  outTime?: number | null
  shopId?: string
  shopInfo?: ShopRecord | null
  /** The pick-up point. */
  afhalenId?: string | null
  /** Picture of the code that is shown when collecting. */
  afhalenCode?: string | null
  orderLogistics?: OrderAddress | null
  logisticsId?: string | null
  /** The parcels. */
  logisticsIds?: string[] | null
  /** 8: the outside procurement platform. */
  thirdPlatformFrom?: Code
  /** The appointment that belongs to a service order. */
  subscribeNo?: string | null
  /** 1: has yet to be booked. */
  serviceOrderTag?: Code
  /** In the lists of service orders the JSON of the record. */
  ext1?: { isAppoint?: number } | string | null
  subscriptionCode?: string | null
  spus?: { spuId: string }[] | null
  /** Of a group buy: the group, and the activity. */
  groupId?: string | null
  grouponId?: string | null
  salesPrice?: number
  freightPrice?: number
  paymentPrice: number
  paymentPoints?: number | null
  paymentCouponPrice?: number | null
  shopFullDecrement?: number | null
  platformDiscountAmount?: number | null
  platformFullDecrement?: number | null
  paymentPointsPrice?: number | null
  createTime?: string
  paymentTime?: string | null
  userMessage?: string | null
  remark?: string | null
  listOrderItem?: OrderItem[] | null
}

/** An order as the cashier reads it: by itself, or beside its address. */
export type PayableOrder = OrderInfo | { order: OrderInfo; orderLogistics?: OrderAddress | null }

/** What of an order has been sent, parcel by parcel, and what hasn't. */
export interface OrderLogistics {
  sendGoodsSpuInfo?: Parcel[] | null
  noSendGoodsSpuInfo?: { spuList?: { picUrl?: string | null }[] | null } | null
}

export interface Parcel {
  logisticsOrderId: string
  logisticsName?: string | null
  logisticsNo?: string | null
  spuList?: { picUrl?: string | null; spuName?: string | null; skuInfo?: string | null }[] | null
}

/** The stations of a parcel, newest first. */
export interface ParcelTrace {
  /** The company that carries it, and its number. */
  logisticsName?: string | null
  logisticsNo?: string | null
  details?: { logisticsTime: string; logisticsInformation?: string | null }[] | null
}

/** One delivery of goods that come again and again. */
export interface DeliveryScheduleRecord {
  id: string
  orderId: string
  orderNo?: string | null
  /** The parcel, once there is one. */
  logisticsOrderId?: string | null
  /** "1" to be sent, "2" sent, "3" cancelled, "4" postponed, "5" paused, "6" done. */
  deliveryState: ServerCode
  /** Local time, "2027-01-09 10:00:00". */
  shouldDeliveryTime: string
  dayofweek?: string | null
  spuName?: string | null
  spuImage?: string | null
  userName?: string | null
  userPhone?: string | null
  /** Whether the buyer may move or pause it. */
  allowDelay?: boolean | null
  /** 1: the buyer may change the address. */
  modifyAddressRule?: number | string | null
}

/** An order for a single thing that comes from neither the cart nor the catalogue: an activity, a raffle, advice. */
export interface CreateOrderRequest {
  /** Yuan, for everything. */
  paymentPrice: number
  /** What the lists of orders call it. */
  name: string
  orderType?: number
  orderTypeName?: string
  orderTag?: number
  ext1?: number
  items: [CreateOrderItem]
}

export interface CreateOrderItem {
  /** The activity, the raffle, the appointment. */
  relationId: string
  /** Yuan for one. */
  payAmount: number
  costAmount: number
  num: number
  itemName: string
  shopId?: string | number | null
  userId?: string
  distributionRuleId?: string
  serviceFeeRuleId?: string
}

export interface CreatedOrder {
  orderId: string
  /** The payment number. */
  outTradeNo: string
  isPay: string | number
}

/** Something that the user has paid for, as it stands among what was spent. */
export interface PaidOrder {
  orderId: string
  orderNo: string
  createTime?: string | null
  /** The way, in words. */
  paymentType?: string | null
  /** Yuan. */
  amount?: number | string | null
  /** The names of the goods. */
  spuInfo?: string | null
}

/** Whether a shop delivers to an address. */
export interface DeliveryRange {
  allow?: boolean | null
  /** km */
  centerDistance?: number | string | null
}

// Calls

export const getPayStatus = (id: Id) => request(`/mallapi/orderinfo/getOrderStatus/${path(id)}`, 'get')
export const orderPage = call<PageQuery & { orderTag?: number; orderTypes?: number }, ApiPage<OrderInfo>>(
  '/mallapi/orderinfo/page',
  'get',
)
export const virtualOrderPage = call<PageQuery, ApiPage<OrderInfo>>(
  '/mallapi/orderinfo/virtualOrder/page',
  'get',
)
export const cancelVirtualOrder = call<{ orderId: string; refundAmount: Id | null; callbackUrl?: string }>(
  '/mallapi/orderinfo/service/cancel',
  'put',
)
export const orderGet = (id: Id) => request<OrderInfo | null>(`/mallapi/orderinfo/${path(id)}`, 'get')
export const orderCancel = (id: Id) =>
  request(`/mallapi/orderinfo/cancel/${path(id)}`, 'put', undefined, true)
export const orderReceive = (id: Id) =>
  request(`/mallapi/orderinfo/receive/${path(id)}`, 'put', undefined, true)
export const orderDel = (id: Id) => request(`/mallapi/orderinfo/${path(id)}`, 'delete')
export const orderCountAll = call<Params, Record<string, number> | null>('/mallapi/orderinfo/countAll', 'get')
export const unifiedOrder = call<
  {
    paymentType?: string
    pointsOrderType?: number
    id?: string
    tradeType?: string
    paymentVoucher?: string
  },
  { codeUrl?: string } | null
>('/mallapi/orderinfo/unifiedOrder2', 'post', { mask: true })
export const checkOrderAddressAllowOrder = call<
  { shopId: string; userAddresId?: string },
  DeliveryRange | null
>('/mallapi/orderinfo/checkOrderAddressAllowOrder', 'get')
export const rechargeIntegral = call<
  { outTime: string; tradeType: string; relationId: string; paymentType: string },
  { investId?: string | number } | null
>('/mallapi/orderinfo/unifiedOrder3', 'post', { mask: true })
export const orderRecord = (page: { current: number; size?: number | null }, body?: Params) =>
  request<ApiPage<PaidOrder> | null>(
    `/mallapi/orderinfo/order-record?current=${path(page.current)}&size=${path(page.size ?? 10)}`,
    'post',
    body,
    true,
  )
export const getVirtualOrder = call<Params, ApiPage<OrderInfo>>(
  '/mallapi/orderinfo/virtualOrder/page',
  'get',
  { mask: true },
)
export const getBlindPay = call<{
  outTime?: string
  relationId?: string
  tradeType: string
  paymentType: string
}>('/mallapi/orderinfo/unifiedOrder3', 'post', { mask: true })
export const getLogisticsInfo = (id: Id) =>
  request<ParcelTrace | null>(
    `/mallapi/orderinfo/getOrderLogisticsDetail/${path(id)}`,
    'get',
    undefined,
    true,
  )
export const computePrice = complete(
  call<ComputePriceRequest, ComputePriceReply>('/mallapi/orderinfo/computePrice', 'post', { mask: true }),
  ({ data }) => data,
)

/** Places an order. The server reads a line's price from `salePrice`; some pages give `salesPrice` alone. */
export const orderNew = (params: Params) => {
  const skus = (Array.isArray(params.skus) ? (params.skus as Params[]) : []).map((line) =>
    'salesPrice' in line && !('salePrice' in line) ? { ...line, salePrice: line.salesPrice } : line,
  )
  const order = { ...params, ...(skus.length && { skus }) }
  log.debug('下单前的参数', order)
  return request<PlacedOrder | null>('/mallapi/orderinfo/new', 'post', order)
}

export const getOrderLogistics = (id: Id) =>
  request<OrderAddress[] | null>(`/mallapi/orderinfo/orderLogistics/${path(id)}`, 'get')
export const updateOrderLogistics = call<{ orderId?: string; userAddressId?: string }>(
  '/mallapi/orderinfo/orderLogisticsSave',
  'post',
)
/** Shares of a raffle get only a payment number. */
export const createOrder = call<CreateOrderRequest, CreatedOrder | null>(
  '/mallapi/orderinfo/createOrder',
  'post',
  { mask: true },
)
/** Has an outside procurement platform bring the parcels of its order up to date. */
export const updateLogistics = operation<{
  outTradeNo?: string
  market: string
  env: string
  shop_id?: string
}>('course', 'GoodsMarket.OrderTrack')
export const getLogistics = (id: Id) =>
  request<OrderLogistics | null>(`/mallapi/orderinfo/logistics/detail/${path(id)}`, 'get')
export const getOrderLogisticsDetail = (id: Id) =>
  request<ParcelTrace | null>(`/mallapi/orderinfo/getOrderLogisticsDetail/${path(id)}`, 'get')
export const orderNoPayGet = (id: Id) => request<PayableOrder | null>(`/mallapi/order/${path(id)}`, 'get')
export const orderItemGet = (id: Id) => request<OrderItem | null>(`/mallapi/orderitem/${path(id)}`, 'get')
export const deliveryScheduleDay = call<{ dateRange: string }, string[] | null>(
  '/mallapi/deliverySchedule/getDay',
  'get',
  { mask: true },
)
export const deliveryScheduleOrder = call<
  PageQuery & { day?: string; orderId?: string },
  ApiPage<DeliveryScheduleRecord>
>('/mallapi/deliverySchedule/order/page', 'get', { mask: true })
export const deliveryScheduleUpdate = call<{
  id?: string
  deliveryState?: number
  shouldDeliveryTime?: string
}>('/mallapi/deliverySchedule', 'put', { mask: true })
export const cycleMarketList = call<Params, ApiPage<CycleMarketSku>>('/mallapi/cycleMarket/sku/page', 'get', {
  mask: true,
})
export const cycleMarketSku = (id: Id) =>
  request<CycleMarketSku | null>(`/mallapi/cycleMarket/sku/${path(id)}`, 'get', undefined, true)
