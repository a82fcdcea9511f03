// Payment ways, pay requests, offline payment, balance recharge.
import type { RemarkAnswer } from './activity'
import { apiText } from './apiRequestMessages'
import { request, showMessage, type ApiReply, type Params } from './request'
import { call, path, shopScope, type Id } from './shared'

// Records

/** A shop that is paid at its counter. */
export interface PaidShop {
  shopName?: string | null
  shopImage?: string | null
  /** Up to 5. */
  shopLevelValue?: number | string | null
}

/** A payment way that is offered. */
export interface PaymentTypeItem {
  id: string
  paymentTypeName: string
  /** "0" transfer, 1 WeChat, 2 Alipay, 3 balance, 4 recharge card, 10 credit, 11 to 15 and "soepay" providers. */
  paymentTypeValue: string
  /** The channel: "JSAPI", "MWEB", "APP_WX", "APP_ZFB" ... */
  tradeType: string
  icon?: string | null
  /** Shown beside the way while it can't be chosen. */
  tip?: string | null
}

/** One payment for anything that has a payment number. */
export interface PayRequest {
  outTradeNo: string
  /** Yuan; less than the price when the rest is settled otherwise. */
  amount: number | string
  /** What is paid for. */
  body?: string | null
  payType: string
  tradeType: string
  /** "ORDER", "OTHER", "INVEST", "RECHARGE_CARD_RECHARGE", "BUY_VIP" ... */
  scene: string
  /** "ORDER": settles an order besides. */
  subScene?: string
  /** The recharge card or the draw. */
  relationId?: string
  /** Called by the server once the payment is made. */
  callbackUrl?: string
  /** Of a draw: the goods. */
  subOutTradeNo?: string
  outTime?: string | number
  paymentType?: string
}

/** A top-up that the tenant offers. */
export interface RechargeOption {
  id: string
  /** Yuan. */
  amount?: number | string | null
  /** Points and yuan given with it, and a word about coupons. */
  giveIntegral?: number | string | null
  giveAmount?: number | string | null
  couponTip?: string | null
}

/** The order that pays a bill at a shop's counter. */
export interface CounterOrder {
  id: string
  isPay: string | number
}

/** Where transfers go. */
export interface TransferAccount {
  paymentUsername?: string | null
  paymentBank?: string | null
  paymentAccount?: string | null
  /** Picture. */
  paymentQrCode?: string | null
}

/** What somebody pays at a shop's counter. */
export interface CounterBill {
  shopId?: string
  /** Yuan. */
  amount: number | string | undefined
  remark: string
  remarkGroupId?: string | null
  remarkItems?: RemarkAnswer[]
}

// Calls

export const getPaymentTypes = (params?: Params) =>
  request<PaymentTypeItem[] | null>('/mallapi/payType/getPayType', 'get', { ...shopScope(), ...params }, true)
const doGo = call<Partial<PayRequest>>('/mallapi/pay/doGo', 'post', { mask: true })
/**
 * A payment without a number is refused here: nobody could ask what became of it, and after a lost answer it would be
 * made again.
 */
export const postAllPurposePay: typeof doGo = (payment) => {
  if (payment?.outTradeNo) return doGo(payment)
  void showMessage(apiText('api.tryAgain'))
  return Promise.reject({ code: 1, msg: 'no number' })
}
export const getOrderstatus = (outTradeNo: Id): Promise<ApiReply<unknown> & { ok?: boolean }> =>
  request(`/mallapi/pay/doQuery/${path(outTradeNo)}`, 'post', undefined, false, {}, false)
export const getUnderlinePaymentInfo = () =>
  request<TransferAccount | null>('/mallapi/tenantPaymentInfo', 'get', undefined, true)
export const getShopInfo = (id: Id) =>
  request<PaidShop | null>(`/mallapi/offline/getShopInfo/${path(id)}`, 'get', undefined, true)
export const getSendCoin = call<{ shopId: string; amount: number }, number | string | null>(
  '/mallapi/offline/query/integral',
  'get',
  { quiet: true },
)
export const shopPayOrderSub = call<CounterBill, CounterOrder | null>('/mallapi/offline/submit', 'post', {
  mask: true,
})
export const getInvestPayStatus = (investId: Id) =>
  request(`/mallapi/invest/chackPay/${path(investId)}`, 'get')
export const getInvestList = call<Params, RechargeOption[] | null>('/mallapi/invest/option/list', 'get', {
  mask: true,
})
export const investRecharge = call<
  { fromSource: string; tradeType: string; amount: string; optionId: string; paymentType: string },
  { orderNo?: string } | null
>('/mallapi/invest/submit', 'post', {
  mask: true,
})
