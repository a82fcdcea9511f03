// New-product demands and inquiry sheets.
import { request, type ApiPage, type PageQuery } from './request'
import { call, path, type Id } from './shared'
import { creating } from './creating'

// Records

export interface DemandProductLine {
  name?: string | null
  num?: number | string | null
}

/** Goods that a customer would like the tenant to carry. */
export interface DemandRecord {
  id: string
  name?: string | null
  remark?: string | null
  productList?: DemandProductLine[] | null
  image?: string[] | null
  userName?: string | null
  userPhone?: string | null
  address?: string | null
  createTime?: string | null
}

/** Goods that a buyer asks a price for. */
export interface InquiryGoodsLine {
  spuId: string
  skuId?: string
  spuName?: string
  /** Of the variant; the server adds it. */
  skuName?: string | null
  spuPic?: string
  barCode?: string
  /** The unit price that the buyer wishes for, as typed. */
  featurePrice: string
  /** How much is needed a month, as typed. */
  remark: string
  salePrice?: number | string | null
  unit: string
}

/** A buyer's request for an offer. */
export interface InquiryForm {
  /** What the buyer's business trades in. */
  majorName: string
  majorScope: string
  majorProvince: string
  majorCity: string
  majorArea: string
  addressDetail: string
  /** 1 a single purchase, 2 a long-term cooperation. */
  cooperateThink: number
  concatUser: string
  concatPhone: string
  concatEmail: string
  remark: string
  /** 1 by lists that are uploaded, 2 by goods of the catalogue. */
  inquiryWay: number
  materialPic: string[]
  materialFile: string[]
  /** Other suppliers' offers. */
  inquiryPic: string[]
  spuItemList: InquiryGoodsLine[]
  /** 0 to be published, 1 waits for the offer, 2 offered, 3 void. */
  state: number
}

/** As the server keeps it: what wasn't filled in may be missing. */
export interface InquirySheet extends Partial<{ [field in keyof InquiryForm]: InquiryForm[field] | null }> {
  id: string
  createTime?: string | null
  /** When the offer was made. */
  makePriceTime?: string | null
  /** The sheet that this one belongs to. */
  qotationId?: string | null
}

// Calls

export const getNewProductDemand = () =>
  request<DemandRecord[] | null>('/mallapi/newProductDemand/list', 'get', undefined, true)
export const addNewProductDemand = creating(
  'demand',
  call('/mallapi/newProductDemand', 'post', { mask: true }),
)
export const newProductDemandDetail = (id: Id) =>
  request<DemandRecord | null>(`/mallapi/newProductDemand/${path(id)}`, 'get', undefined, true)
export const inquirySheetsPage = call<PageQuery & { state: string }, ApiPage<InquirySheet>>(
  '/mallapi/inquirySheets/page',
  'get',
  { mask: true },
)
export const addInquirySheets = creating('inquiry', call('/mallapi/inquirySheets', 'post', { mask: true }), {
  question: 'trade.maybeAsked',
})
export const inquirySheetsDetail = (id: Id) =>
  request<InquirySheet | null>(`/mallapi/inquirySheets/${path(id)}`, 'get', undefined, true)
export const inquiryUpdateState = call<{ id: string; state: number }>(
  '/mallapi/inquirySheets/updateState',
  'put',
  { mask: true },
)
