// Refunds and after-sales.
import { request } from './request'
import { call, path, type Id } from './shared'

// Records

// Calls

export const orderRefundsSave = call('/mallapi/orderrefunds', 'post', true)
export const orderRefund = call('/mallapi/afterSales', 'post', true)
export const orderRefundList = call('/mallapi/afterSales/order', 'get')
export const computeRefundAmount = call('/mallapi/afterSales/computeRefundAmount', 'post', true)
export const goodsRefundsSave = call('/mallapi/afterSales/sendGoods', 'post', true)
export const afterSaleAddressGet = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/shopAfterSalesAddress/${path(id)}`, 'get')
export const getExpressCompany = call('/mallapi/expressCompany/select', 'get')
export const refunfOrderMoney = call('/upi/trans/refund', 'post', true)
