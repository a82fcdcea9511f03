import { isCode, type Code } from '@/common/isCode'

/** A kind of record as the server asks for it, and the states that its list can be narrowed down to. */
export const kinds = [
  { type: 1, label: 'orderRefunds.refundOrder', states: [1, 11, 12] },
  { type: 2, label: 'orderRefunds.refundReturnOrder', states: [2, 20, 21, 211, 212] },
] as const

const texts: Record<string, string> = {
  0: 'orderRefunds.revocation',
  1: 'orderRefunds.InTheRefundApplication',
  10: 'orderRefunds.refundInProgress',
  11: 'orderRefunds.refunded',
  12: 'orderRefunds.rejected',
  2: 'orderRefunds.underReview',
  20: 'orderRefunds.toBeReturned',
  21: 'orderRefunds.Returning',
  22: 'orderRefunds.refundeds',
  211: 'orderRefunds.AcceptTheReturnForRefund',
  212: 'orderRefunds.rejected',
  213: 'orderRefunds.RefusalOfRefund',
}

/** The key of a line's state; none for one that isn't known. */
export const stateText = (refundStatus: Code | undefined) => texts[String(refundStatus)]

/** The chips say it shorter. */
const chips: Record<number, string> = { 1: 'orderRefunds.refundInProgress', 211: 'orderRefunds.refunded' }
export const chipText = (refundStatus: number) => chips[refundStatus] ?? texts[refundStatus]!

/** Asked for and not granted, or not yet: the record tells what was asked for rather than what was paid. */
export const isOnlyAsked = (refundStatus: Code | undefined) => isCode(refundStatus, 1, 12, 2, 212)
