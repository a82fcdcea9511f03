// Invoices: the orders that can have one, and those that were asked for.
import { creating } from './creating'
import type { ApiPage, PageQuery } from './request'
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

/** What an invoice is asked for with: a company's has its tax number, a special one all of its facts. */
export interface InvoiceApplication {
  orderIds: string[]
  invoiceContent: string
  invoiceTitle: string
  ownerType: number | string
  invoiceType: number
  userPhone: string
  email: string
  taxpayerNo?: string
  bankAddr?: string
  registerPhone?: string
  bank?: string
  bankAccount?: string
}

// Calls

export const getInvoiceOrder = call<PageQuery, ApiPage<InvoiceOrder> | null>(
  '/mallapi/invoice/order',
  'get',
  { mask: true },
)
export const saveInvoice = creating('invoice', call<InvoiceApplication>('/mallapi/invoice', 'post'), {
  by: ['orderIds'],
  question: 'invoiceApply.maybeSent',
})
export const getInvoiceOrderList = call<PageQuery & { status: string }, ApiPage<InvoiceRecord> | null>(
  '/mallapi/invoice',
  'get',
  { mask: true },
)
