import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { timeOf } from '@/common/date'
import { serverTime } from '@/platform/clock'
import type { TakeawayOrder } from '@/utils/api'

// What the two status codes of a takeaway order mean.

type Codes = Pick<TakeawayOrder, 'status' | 'deliveryStatus'>

const isNone = (code: TakeawayOrder['status']) => isCode(code, '', 0)

/** From the payment to the meal, then what came of an order that was given back. */
export const steps = {
  unpaid: 0,
  paid: 1,
  accepted: 2,
  riderFound: 3,
  riderAtShop: 4,
  onTheWay: 5,
  done: 6,
  refunding: 7,
  cancelled: 8,
  refunded: 9,
} as const
export type OrderStep = (typeof steps)[keyof typeof steps]

const byRider: Record<string, OrderStep> = {
  1: steps.accepted,
  20: steps.riderFound,
  21: steps.riderAtShop,
  30: steps.onTheWay,
  31: steps.done,
}
const byStatus: Record<string, OrderStep> = {
  3: steps.done,
  5: steps.refunding,
  6: steps.cancelled,
  7: steps.refunded,
}

/** The step that an order is at; nothing for a pair of codes that is no step. */
export function stepOf({ status, deliveryStatus }: Codes): OrderStep | undefined {
  if (isNone(status)) return steps.unpaid
  if (isCode(status, 1)) return isNone(deliveryStatus) ? steps.paid : undefined
  return isCode(status, 2) ? byRider[String(deliveryStatus)] : byStatus[String(status)]
}

/** What lists call the step that an order is at. */
export function stepText(order: Codes): string {
  const step = stepOf(order)
  return step === undefined ? '' : t(`takeaway.step${step}`)
}

/** The number that an order is paid by. */
export const paidBy = ({ parentId, id }: TakeawayOrder) => parentId || id

/** Cancelled because nobody paid in time, and not by the buyer: the server's own word tells. */
export const hasTimedOut = ({ paymentTime, statusDesc }: TakeawayOrder) =>
  !paymentTime && /超[时時]|time/i.test(statusDesc ?? '')

/** The user's money has arrived, whatever the delivery says. Nobody is asked for it again. */
export const isPaid = ({ status }: Codes) => isCode(status, 1, 2, 3, 5, 7)

/** Cancelled outright; later the user asks for a refund. */
export const canCancel = ({ status }: Codes) => isNone(status) || isCode(status, 1)

/** The shop can be reminded. */
export const canRemind = (order: Codes) => [2, 3].includes(stepOf(order) ?? -1)

/** What was ordered can still be talked about. */
export const canChange = (order: Codes) =>
  isCode(order.status, 1, 2) || (stepOf(order) ?? steps.unpaid) === steps.unpaid

export const isReviewed = ({ appraisesStatus }: Pick<TakeawayOrder, 'appraisesStatus'>) =>
  !isCode(appraisesStatus, '', 0)

/** How long an order waits for its payment. */
const timeToPay = 5 * 60_000

/** Milliseconds left to pay an order. */
export const leftToPay = ({ createTime }: Pick<TakeawayOrder, 'createTime'>, now = serverTime()) =>
  Math.max(0, timeOf(createTime ?? '') + timeToPay - now) || 0
