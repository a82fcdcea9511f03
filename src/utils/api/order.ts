// Orders, logistics, periodic deliveries.
import { log } from '@/platform/log'
import type { SkuRecord, SpuRecord } from './goods'
import { request, type Params } from './request'
import { call, groupLeaderHeaders, path, type Id } from './shared'
import type { ShopRecord } from './shop'

// Records

/** The kinds of order that carry marks of a promotion. */
export const orderMarketTypes = { bargain: 1, groupBuy: 2 } as const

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
  /** The single-goods activity that the line is bought under: special price, bargain, group buy, cycle package. */
  newbornId?: string
  serviceSupport?: unknown
  quotationId?: string
  parentId?: string | null
  goodsSpuPresent?: SpuRecord['goodsSpuPresent']
  logisticsWay?: SpuRecord['logisticsWay']
  fromSource?: number | string
  /** "1" bargain, "2" group buy. */
  orderType?: string
  orderMarketType?: (typeof orderMarketTypes)[keyof typeof orderMarketTypes]
  /** The user's bargain, or the group being joined. */
  relationId?: string
  /** From the cart: on sale and within stock. */
  noGoodsType?: boolean
  /** Goods sold for points. */
  coinPrice?: string
  exchangePoints?: SkuRecord['pointsDeductRatio']
  exchangePrice?: SkuRecord['pointsDeductAmount']
  exchangeStock?: number
}

// Calls

export const orderSub = <T = unknown>(params?: Params) =>
  request<T>('/mallapi/orderinfo', 'post', params, true, groupLeaderHeaders())
export const getPayStatus = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/orderinfo/getOrderStatus/${path(id)}`, 'get')
export const orderPage = call('/mallapi/orderinfo/page', 'get')
export const virtualOrderPage = call('/mallapi/orderinfo/virtualOrder/page', 'get')
export const cancelVirtualOrder = call('/mallapi/orderinfo/service/cancel', 'put')
export const orderGet = <T = unknown>(id: Id) => request<T>(`/mallapi/orderinfo/${path(id)}`, 'get')
export const orderCancel = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/orderinfo/cancel/${path(id)}`, 'put', undefined, true)
export const orderReceive = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/orderinfo/receive/${path(id)}`, 'put', undefined, true)
export const orderDel = <T = unknown>(id: Id) => request<T>(`/mallapi/orderinfo/${path(id)}`, 'delete')
export const orderCountAll = call('/mallapi/orderinfo/countAll', 'get')
export const orderLogisticsGet = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/orderinfo/orderlogistics/${path(id)}`, 'get')
export const unifiedOrder = call('/mallapi/orderinfo/unifiedOrder2', 'post', true)
export const checkOrderAddressAllowOrder = call('/mallapi/orderinfo/checkOrderAddressAllowOrder', 'get')
export const rechargeIntegral = call('/mallapi/orderinfo/unifiedOrder3', 'post', true)
export const orderRecord = <T = unknown>(page: { current: number; size?: number | null }, body?: Params) =>
  request<T>(
    `/mallapi/orderinfo/order-record?current=${path(page.current)}&size=${path(page.size ?? 10)}`,
    'post',
    body,
    true,
  )
export const getVirtualOrder = call('/mallapi/orderinfo/virtualOrder/page', 'get', true)
export const getBlindPay = call('/mallapi/orderinfo/unifiedOrder3', 'post', true)
export const getLogisticsInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/orderinfo/getOrderLogisticsDetail/${path(id)}`, 'get', undefined, true)
export const computePrice = call('/mallapi/orderinfo/computePrice', 'post', true)

/** Places an order. The server reads a line's price from `salePrice`; some pages give `salesPrice` alone. */
export const orderNew = <T = unknown>(params: Params) => {
  if (Array.isArray(params.skus)) {
    for (const line of params.skus as Params[]) {
      if ('salesPrice' in line && !('salePrice' in line)) line.salePrice = line.salesPrice
    }
  }
  log.debug('下单前的参数', params)
  return request<T>('/mallapi/orderinfo/new', 'post', params)
}

export const getRafflePay = call('/mallapi/orderinfo/unifiedOrder3', 'post', true)
export const getRaffleLogisticsInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/orderinfo/getOrderLogisticsDetail/${path(id)}`, 'get', undefined, true)
export const getOrderLogistics = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/orderinfo/orderLogistics/${path(id)}`, 'get')
export const updateOrderLogistics = call('/mallapi/orderinfo/orderLogisticsSave', 'post')
export const createOrder = call('/mallapi/orderinfo/createOrder', 'post', true)
export const getLogistics = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/orderinfo/logistics/detail/${path(id)}`, 'get')
export const getOrderLogisticsDetail = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/orderinfo/getOrderLogisticsDetail/${path(id)}`, 'get')
export const orderNoPayGet = <T = unknown>(id: Id) => request<T>(`/mallapi/order/${path(id)}`, 'get')
export const orderItemGet = <T = unknown>(id: Id) => request<T>(`/mallapi/orderitem/${path(id)}`, 'get')
export const calcGoodsFreight = call('/mallapi/freight/calFee', 'post')
export const deliveryScheduleDay = call('/mallapi/deliverySchedule/getDay', 'get', true)
export const deliveryScheduleOrder = call('/mallapi/deliverySchedule/order/page', 'get', true)
export const deliveryScheduleUpdate = call('/mallapi/deliverySchedule', 'put', true)
export const cycleMarketList = call('/mallapi/cycleMarket/sku/page', 'get', true)
export const cycleMarketSku = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/cycleMarket/sku/${path(id)}`, 'get', undefined, true)
