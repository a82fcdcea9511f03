import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import type { WorkOrderRecord } from '@/utils/api'

// What the status of a work order means to the pages that follow it.

/** What a user can do with an order, in the order in which a card offers it. */
const actions = [
  'payQuote',
  'programme',
  'rate',
  'supplement',
  'pay',
  'support',
  'hire',
  'chat',
  'refund',
  'accept',
  'appeal',
  'cancel',
] as const
export type WorkAction = (typeof actions)[number]

/** By an order's status. What stands nowhere here has ended early. */
const offers: Record<string, WorkAction[]> = {
  11: [],
  12: ['pay', 'cancel'],
  31: ['support', 'refund'],
  32: ['refund'],
  33: ['chat'],
  34: ['programme', 'chat'],
  35: ['chat', 'cancel'],
  36: ['hire', 'cancel'],
  37: ['payQuote'],
  38: [],
  51: ['supplement', 'chat', 'refund'],
  52: ['supplement', 'chat'],
  71: ['rate', 'accept'],
  72: ['rate', 'appeal'],
  73: ['rate'],
  300: ['cancel'],
  301: ['refund', 'cancel'],
}

/** The phases with their steps, as an order goes through them. Their places, from 1, are what lists are filtered by. */
export const phases = [
  [11, 12],
  [31, 32, 33, 37, 35, 36, 34],
  [51, 52],
  [71, 72, 73],
]
export const phaseNames = () => t('workOrders.phases').split(',')

/** Whoever comes for a fee is paid even if nothing follows. */
export const hasDoorFee = ({ doorFee }: Pick<WorkOrderRecord, 'doorFee'>) => Number(doorFee) > 0

const conditions: Partial<Record<WorkAction, (order: WorkOrderRecord) => boolean>> = {
  rate: ({ appraisesStatus }) => isCode(appraisesStatus, 0),
  supplement: ({ increaseType }) => Boolean(Number(increaseType)),
  refund: (order) => !Number(order.isSales) && !(isCode(order.status, 301) && hasDoorFee(order)),
  cancel: (order) => !(isCode(order.status, 35, 36) && hasDoorFee(order)),
}

/** What has been paid for the order itself, whatever its worker got besides. */
export const paidSum = ({ paymentTime, totalAmount }: WorkOrderRecord) =>
  paymentTime ? Number(totalAmount) || 0 : 0

/** Where money may have to come back, people can be asked: a refund of the order holds nothing that was paid besides. */
const mayMissMoney = (order: WorkOrderRecord) =>
  Boolean(Number(order.isSales)) || (!offers[String(order.status)] && paidSum(order) > 0)

/** What can be done with an order now. While after-sales are under way, it stands still. */
export function actionsOf(order: WorkOrderRecord, { showRefund }: { showRefund: boolean }) {
  const offered = isCode(order.isSales, 1) ? [] : [...(offers[String(order.status)] ?? [])]
  if (mayMissMoney(order)) offered.push('support')
  return actions
    .filter((action) => offered.includes(action) && (conditions[action]?.(order) ?? true))
    .filter((action) => action !== 'refund' || showRefund)
    .map((action) => ({ action, label: t(`workOrders.action.${action}`) }))
}

/** What the worker's plan costs, from when it is to be paid: it comes on top of the order's own price. */
export const quotationOf = ({ status, orderProgramme }: WorkOrderRecord) =>
  isCode(status, 37, 38, 51, 52, 71, 72, 73) ? orderProgramme?.amount : undefined

/** Who the worker is in the chats; each of the servers' answers has its own name for it. */
export const chatIdOf = ({ workerUserId, worker }: Pick<WorkOrderRecord, 'workerUserId' | 'worker'>) =>
  worker?.userId || worker?.user_id || workerUserId || ''
