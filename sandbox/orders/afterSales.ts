/*
 * Carries a request for money back from application to its end. `apply` checks pieces and amounts
 * against the order, reserves the pieces in `refundNum` and sets the time of the next step;
 * `passAfterSales` takes that step once the time has come. Where goods go back, the record waits
 * at 20 until `sendBack` sets a new time. The lines point at the order's own items, so each change
 * of status is written into the order as well.
 */
import { found, Refusal } from '../refusal.ts'
import { timeText } from '../tenant/time.ts'
import { pace } from './life.ts'
import { fen, sum, yuan } from './money.ts'
import type { Item, Order } from './purchase.ts'

export interface AfterSales {
  id: string
  orderId: string
  orderNo: string
  /** 1: money only; 2: the goods may go back. */
  type: 1 | 2
  status: number
  /**
   * The time from which `passAfterSales` may move the record on; Infinity while nothing is due.
   */
  next: number
  at: number
  applyAmount: number
  freightAmount: number
  refundAmount: number
  reason: string
  remark: string
  photos: string[]
  refuseReason: string | null
  goesBack: boolean
  sentBack: { company: string; no: string } | null
  lines: { item: Item; num: number }[]
}

const texts: Record<number, string> = {
  0: '已撤销',
  1: '退款申请中',
  11: '已退款',
  12: '已驳回',
  2: '审核中',
  20: '待退货',
  21: '退货中',
  211: '已退款',
  212: '已驳回',
}
const afterSalesText = (status: number) => texts[status] ?? ''

export interface Wanted {
  itemId: string
  num: number
}

const linesOf = (order: Order, wanted: Wanted[]) =>
  wanted.map(({ itemId, num }) => {
    const item = found(
      order.items.find(({ id }) => id === itemId),
      '订单中没有该商品',
    )
    // Pieces in earlier applications are gone: of 5 with a `refundNum` of 2, at most 3 can be
    // asked for.
    if (!Number.isInteger(num) || num < 1 || num > item.quantity - item.refundNum)
      throw new Refusal('超过可申请的数量')
    return { item, num }
  })

/** What the next pieces of a line were paid with; all parts together are the whole. */
function paidFor({ paymentPrice, quantity, refundNum }: Item, num: number) {
  // Differences of rounded-down running totals lose no fen: 1000 fen for 3 pieces give 333, 333
  // and 334.
  const until = (pieces: number) => Math.floor((fen(paymentPrice) * pieces) / quantity)
  return until(refundNum + num) - until(refundNum)
}

/** The most that can be given back. The freight goes with the last pieces of an order. */
export function refundLimits(order: Order, wanted: Wanted[]) {
  const lines = linesOf(order, wanted)
  const pieces = (of: Order) => sum(of.items.map(({ quantity, refundNum }) => quantity - refundNum))
  // Compares with what is left, not with what was bought: with 2 of 3 pieces already taken, asking
  // for the last one brings the freight along.
  const isAll = pieces(order) === sum(lines.map(({ num }) => num))
  // The freight is what the order's payment exceeds its lines by: 50 paid with lines of 44 leaves
  // 6.
  const freight = fen(order.amounts.paymentPrice) - sum(order.items.map((item) => fen(item.paymentPrice)))
  return {
    maxRefundAmount: yuan(sum(lines.map(({ item, num }) => paidFor(item, num)))),
    maxRefundFreightAmount: yuan(isAll ? freight : 0),
  }
}

export interface Application {
  items: Wanted[]
  type: 1 | 2
  /** Empty means all. */
  applyAmount: number | string
  freightAmount: number | string
  reason: string
  remark: string
  photos: string[]
  goesBack: boolean
}

const show = ({ status, lines }: AfterSales) => {
  for (const { item } of lines)
    Object.assign(item, { status: String(status), statusDesc: afterSalesText(status) })
}

function amountOf(asked: number | string, most: number) {
  const amount = asked === '' ? most : Number(asked)
  // Written as a negation so that NaN, from text that is no number, is refused too. An amount that
  // changes on its way through fen and back is refused as well.
  if (!(amount >= 0) || amount !== yuan(fen(amount))) throw new Refusal('退款金额有误')
  if (amount > most) throw new Refusal(`最多可退 ${most} 元`)
  return amount
}

export function apply(
  order: Order,
  { items, ...asked }: Application,
  recordId: string,
  now: number,
): AfterSales {
  if (!items.length) throw new Refusal('请选择商品')
  // The limits have to be taken before `refundNum` grows below, or these pieces would count as
  // already taken.
  const { maxRefundAmount, maxRefundFreightAmount } = refundLimits(order, items)
  // The checked amounts stand after the spread, so they replace the raw ones, which may be empty
  // text.
  const record: AfterSales = {
    id: recordId,
    orderId: order.id,
    orderNo: order.orderNo,
    ...asked,
    applyAmount: amountOf(asked.applyAmount, maxRefundAmount),
    freightAmount: amountOf(asked.freightAmount, maxRefundFreightAmount),
    status: asked.type === 2 ? 2 : 1,
    next: now + pace.return,
    at: now,
    refundAmount: 0,
    refuseReason: null,
    sentBack: null,
    lines: linesOf(order, items),
  }
  // Reserves the pieces at once, while the request is still open; a refusal in `passAfterSales`
  // releases them.
  for (const { item, num } of record.lines) item.refundNum += num
  show(record)
  return record
}

export function sendBack(record: AfterSales, sentBack: { company: string; no: string }, now: number) {
  if (record.status !== 20) throw new Refusal('该售后单无需退货')
  // Waiting at 20 had set `next` to Infinity; without a new time the refund would never come due.
  Object.assign(record, { status: 21, next: now + pace.return, sentBack })
  show(record)
}

/** Lets time pass. True once the money has been given back. A remark with 驳回 is refused. */
export function passAfterSales(record: AfterSales, now: number): boolean {
  if (now < record.next) return false
  const { status, type, remark, lines } = record
  const isNew = status === 1 || status === 2
  // Each step stops the clock, so a finished record is not handled twice.
  Object.assign(record, { next: Infinity })
  if (isNew && remark.includes('驳回')) {
    Object.assign(record, {
      status: type === 2 ? 212 : 12,
      refuseReason: '商家核实后认为商品没有问题，请联系客服',
    })
    for (const { item, num } of lines) item.refundNum -= num
  } else if (status === 2 && record.goesBack) record.status = 20
  else {
    record.status = type === 2 ? 211 : 11
    record.refundAmount = yuan(fen(record.applyAmount) + fen(record.freightAmount))
    for (const { item } of lines) item.isRefund = '1'
  }
  show(record)
  // True on the one call that pays back: later calls stop at the time check and return false.
  return record.status === 11 || record.status === 211
}

/**
 * Goods and freight, kept apart in the record, are shown as one sum. `refundNum` on a line is this
 * request's count, not the item's running total.
 */
export const afterSalesRecord = (record: AfterSales) => ({
  id: record.id,
  orderId: record.orderId,
  orderNo: record.orderNo,
  createTime: timeText(record.at),
  afterSalesStatus: record.status,
  afterSalesType: record.type,
  applyAmount: yuan(fen(record.applyAmount) + fen(record.freightAmount)),
  refundAmount: record.refundAmount,
  afterReason: record.reason,
  afterSaleRemark: record.remark,
  afterSalesPhoto: record.photos,
  refuseReason: record.refuseReason,
  orderItems: record.lines.map(({ item, num }) => ({
    refundStatus: record.status,
    picUrl: item.picUrl,
    spuName: item.spuName,
    skuInfo: item.specInfo,
    paymentPrice: item.paymentPrice,
    refundNum: num,
  })),
})

/** The same as a request on one line. */
export const refundOf = (record: AfterSales) => ({
  createTime: timeText(record.at),
  statusDesc: afterSalesText(record.status),
  refundAmount: record.refundAmount || yuan(fen(record.applyAmount) + fen(record.freightAmount)),
  refundReson: [record.reason, record.remark].filter(Boolean).join('，'),
  refuseRefundReson: record.refuseReason,
})
