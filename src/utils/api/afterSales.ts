// Refunds and after-sales.
import type { Code } from '@/common/isCode'
import { request, type ApiPage, type PageQuery } from './request'
import { call, path, type Id } from './shared'
import { complete } from './complete'
import { creating } from './creating'

// Records

/** What is asked for: money back, or a return as well. */
export interface AfterSalesRequest {
  orderId: string
  orderItems: { orderItemId: string; num: number }[]
  /** The order's `allowAfterSales`; 2: goods may go back. */
  afterSalesType: number
  /** Yuan; an emptied field goes out as it is and means everything. */
  applyAmount: number | string
  refundsFreightAmount: number | string
  afterReason: string
  afterSaleRemark: string
  afterSalesPhoto: string[]
  receivedOrNot: boolean | ''
  received: string | number
  returnOrNot: boolean | ''
  OrNot: string | number
}

/** The most that can be given back for the pieces asked about. */
export interface RefundLimits {
  maxRefundAmount?: number | null
  maxRefundFreightAmount?: number | null
}

export interface AfterSalesItem {
  /**
   * 0 withdrawn; money only: 1 asked for, 10 under way, 11 refunded, 12 refused; with a return: 2 under review, 20 to be
   * sent back, 21 on its way back, 22 returned, 211 refunded, 212 refused, 213 refused after the return.
   */
  refundStatus: Code
  picUrl?: string | null
  spuName?: string | null
  skuInfo?: string | null
  paymentPrice?: number | null
  refundNum?: number | null
}

export interface AfterSalesRecord {
  id: string
  orderId: string
  orderNo?: string | null
  createTime?: string
  /** 20: the goods are to be sent back. */
  afterSalesStatus: Code
  applyAmount?: number | null
  refundAmount?: number | null
  afterSaleRemark?: string | null
  refuseReason?: string | null
  orderItems: AfterSalesItem[]
}

/** Where goods are sent back to. */
export interface ReturnAddress {
  id: string
  userName?: string | null
  userPhone?: string | null
  province?: string | null
  city?: string | null
  area?: string | null
  address?: string | null
}

export interface ExpressCompany {
  companyCode: string
  companyName: string
}

/** What is to be refunded of an order, and why. */
export interface RefundApplication {
  orderId: string
  orderItems: { orderItemId: string; num: number }[]
  afterSalesType: number
  applyAmount: Id
  refundsFreightAmount: Id
  afterReason: string
  afterSaleRemark: string
  afterSalesPhoto: string[]
  receivedOrNot: boolean | string
  received: Id
  returnOrNot: boolean | string
  OrNot: Id
}

// Calls

export const orderRefundsSave = creating(
  'refund of a line',
  call<{ orderItemId: string; status: string; refundReson: string }>('/mallapi/orderrefunds', 'post', {
    mask: true,
  }),
  {
    by: ['orderItemId'],
    question: 'orderLogistics.maybeApplied',
  },
)
export const orderRefund = creating(
  'refund',
  call<RefundApplication>('/mallapi/afterSales', 'post', { mask: true }),
  {
    by: ['orderId'],
    question: 'orderLogistics.maybeApplied',
  },
)
export const orderRefundList = call<
  PageQuery & { afterSalesType: number; refundStatus: Id },
  ApiPage<AfterSalesRecord>
>('/mallapi/afterSales/order', 'get')
export const computeRefundAmount = complete(
  call<{ orderId: string; items: { itemId: string; num: number }[] }, RefundLimits | null>(
    '/mallapi/afterSales/computeRefundAmount',
    'post',
    { mask: true },
  ),
  ({ data }) => data?.maxRefundAmount,
)
export const goodsRefundsSave = creating(
  'returned parcel',
  call<{
    afterSalesId: string
    logisticsName: string
    logisticsCode: string
    logisticsNo: string
    afterSalesAddressId: string
  }>('/mallapi/afterSales/sendGoods', 'post', { mask: true }),
  { by: ['afterSalesId'] },
)
export const afterSaleAddressGet = (id: Id) =>
  request<ReturnAddress | null>(`/mallapi/shopAfterSalesAddress/${path(id)}`, 'get')
export const getExpressCompany = call<{ companyName: string }, ExpressCompany[] | null>(
  '/mallapi/expressCompany/select',
  'get',
)
