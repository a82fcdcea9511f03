// Invoices: the orders that can have one, and those that were asked for.
import { creating } from './creating'
import type { ApiPage, Params } from './request'
import { call } from './shared'

// Records

/** An invoice that was asked for. */
export interface InvoiceRecord {
  id: string
  /** 0 pending, 1 invoiced; anything else was turned down. */
  status?: number | string | null
  invoiceTitle?: string | null
  /** Yuan. */
  amount?: number | string | null
  email?: string | null
  userPhone?: string | null
  createTime?: string | null
  /** When it was made out. */
  giveTime?: string | null
}

/** An order that can be invoiced. */
export interface InvoiceOrder {
  id: string
  orderId: string
  orderNo?: string | null
  productName?: string | null
  /** Yuan that can be invoiced. */
  amount?: number | string | null
}

// Calls

export const getInvoiceOrder = call<Params, ApiPage<InvoiceOrder> | null>('/mallapi/invoice/order', 'get', {
  mask: true,
})
export const saveInvoice = creating('invoice', call('/mallapi/invoice', 'post'), {
  by: ['orderIds'],
  question: 'invoiceApply.maybeSent',
})
export const getInvoiceOrderList = call<Params, ApiPage<InvoiceRecord> | null>('/mallapi/invoice', 'get', {
  mask: true,
})
