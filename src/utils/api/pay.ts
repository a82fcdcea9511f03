// Payment ways, pay requests, invoices, offline payment, balance recharge.
import { request, type Params } from './request'
import { call, path, shopScope, type Id } from './shared'

// Records

/** A shop that is paid at its counter. */
export interface PaidShop {
  shopName?: string | null
  shopImage?: string | null
}

// Calls

export const getPaymentTypes = <T = unknown>(params?: Params) =>
  request<T>('/mallapi/payType/getPayType', 'get', { ...shopScope(), ...params }, true)
export const postAllPurposePay = call('/mallapi/pay/doGo', 'post', true)
export const getOrderstatus = <T = unknown>(outTradeNo: Id) =>
  request<T>(`/mallapi/pay/doQuery/${path(outTradeNo)}`, 'post', undefined, false, {}, false)
export const getInvoiceOrder = call('/mallapi/invoice/order', 'get', true)
export const saveInvoice = call('/mallapi/invoice', 'post')
export const getInvoiceOrderList = call('/mallapi/invoice', 'get', true)
export const getUnderlinePaymentInfo = <T = unknown>() =>
  request<T>('/mallapi/tenantPaymentInfo', 'get', undefined, true)
export const getShopInfo = <T = unknown>(id: Id) =>
  request<T>(`/mallapi/offline/getShopInfo/${path(id)}`, 'get', undefined, true)
export const getSendCoin = call('/mallapi/offline/query/integral', 'get', false, {}, false)
export const shopPayOrderSub = call('/mallapi/offline/submit', 'post', true)
export const getInvestPayStatus = <T = unknown>(investId: Id) =>
  request<T>(`/mallapi/invest/chackPay/${path(investId)}`, 'get')
export const getInvestList = call('/mallapi/invest/option/list', 'get', true)
export const investRecharge = call('/mallapi/invest/submit', 'post', true)
