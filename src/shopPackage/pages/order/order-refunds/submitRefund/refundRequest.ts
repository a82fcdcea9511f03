import type { AfterSalesChoice } from '@/components/orders/afterSalesHandOver'
import { accAdd, accDiv, accMul, readAmount } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import type { AfterSalesRequest, OrderItem, RefundLimits } from '@/utils/api'

// What is asked back for the chosen lines of an order, and whether it can be sent.

/** A line with the pieces asked about, and the most that are left. */
export interface RefundLine extends OrderItem {
  count: number
  maxQuantity: number
}

/** The lines that have something left to give back; all of it is asked about at first. */
export const refundLines = ({ list = [] }: AfterSalesChoice): RefundLine[] =>
  list.flatMap((item) => {
    const left = item.quantity - (item.refundNum ?? 0)
    return left > 0 ? [{ ...item, count: left, maxQuantity: left }] : []
  })

/** The most that an amount for goods may name here; the server knows the true limit and refuses what is above it. */
export const goodsCap = (lines: RefundLine[]) =>
  lines.reduce((sum, { paymentPrice, count }) => accAdd(sum, accMul(paymentPrice, count)), 0)

/** The points that were paid for the pieces asked about: they come back beside the money. */
export const pointsBack = (lines: Pick<RefundLine, 'paymentPoints' | 'count' | 'quantity'>[]) =>
  lines.reduce(
    (sum, { paymentPoints, count, quantity }) =>
      sum + Math.floor(accDiv(accMul(paymentPoints, count), quantity)),
    0,
  )

/** `afterSalesType` of orders whose goods may go back. Goods of type 3 are kept, and paid back only. */
export const goesBack = (afterSalesType: number) => afterSalesType === 2

/** "1" yes, "0" no, empty until answered, and the number 0 where it isn't asked. */
type Answer = '1' | '0' | '' | 0

/** What the user fills in. Amounts are kept as they are typed; an emptied field asks for all. */
export interface RefundForm {
  applyAmount: string
  refundsFreightAmount: string
  received: Answer
  OrNot: Answer
  afterReason: string
  afterSaleRemark: string
}

/** Yuan; an emptied field stays empty. Nothing for what is no amount. */
function yuanIn(typed: string): number | '' | undefined {
  const amount = readAmount(typed)
  return amount && Number(amount)
}

/** Begins with everything that can be given back. */
export function newForm(limits: RefundLimits, afterSalesType: number): RefundForm {
  const unanswered = goesBack(afterSalesType) ? '' : 0
  return {
    applyAmount: String(limits.maxRefundAmount ?? 0),
    refundsFreightAmount: String(limits.maxRefundFreightAmount ?? 0),
    received: unanswered,
    OrNot: unanswered,
    afterReason: '',
    afterSaleRemark: '',
  }
}

/** What the buyer can get in the end: the goods as far as they are asked for and granted, and all the freight. */
export function mostRefunded({ applyAmount }: RefundForm, limits: RefundLimits): number {
  const most = limits.maxRefundAmount ?? 0
  const asked = yuanIn(applyAmount)
  return accAdd(asked === '' ? most : Math.min(asked ?? 0, most), limits.maxRefundFreightAmount)
}

interface Asked {
  orderId: string
  afterSalesType: number
  lines: RefundLine[]
  pictures: string[]
}

/** The request, or the key of the text that says what it lacks. */
export function refundRequest(
  form: RefundForm,
  { orderId, afterSalesType, lines, pictures }: Asked,
): { request: AfterSalesRequest } | { lacks: string } {
  if (form.received === '') return { lacks: 'orderLogistics.selectStatus' }
  if (form.OrNot === '') return { lacks: 'orderLogistics.selectType' }
  if (!form.afterReason) return { lacks: 'orderLogistics.selectReason' }
  const applyAmount = yuanIn(form.applyAmount)
  const refundsFreightAmount = yuanIn(form.refundsFreightAmount)
  if (applyAmount === undefined || refundsFreightAmount === undefined)
    return { lacks: 'orderLogistics.wrongAmount' }
  const request = {
    applyAmount,
    refundsFreightAmount,
    afterReason: form.afterReason,
    afterSaleRemark: form.afterSaleRemark,
    orderItems: lines.map(({ id, count }) => ({ orderItemId: id, num: count })),
    afterSalesType,
    orderId,
    afterSalesPhoto: pictures,
    receivedOrNot: !isCode(form.received, 0),
    received: form.received,
    returnOrNot: !isCode(form.OrNot, 0),
    OrNot: form.OrNot,
  }
  return { request }
}
