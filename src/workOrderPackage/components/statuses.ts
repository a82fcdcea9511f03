import { isCode } from '@/common/isCode'
import type { WorkOrderRecord } from '@/utils/api'

// What the status of a work order means to the pages that follow it.

/** What a user can do with an order, in the order in which a card offers it. */
const labels = {
  payQuote: '支付报价',
  programme: '确认方案',
  rate: '评价',
  supplement: '审批补款',
  pay: '去支付',
  support: '联系客服',
  hire: '选择雇佣',
  chat: '联系师傅',
  refund: '申请退款',
  accept: '待验收',
  appeal: '售后申诉',
  cancel: '取消工单',
} as const
export type WorkAction = keyof typeof labels

interface Status {
  /** Its name among the steps that a service passes. */
  step?: string
  actions?: WorkAction[]
}

const statuses: Record<string, Status> = {
  11: { step: '待提交' },
  12: { step: '待付款', actions: ['pay', 'cancel'] },
  31: { step: '待接单', actions: ['support', 'refund'] },
  32: { step: '待提交方案', actions: ['refund'] },
  33: { step: '待确认需求', actions: ['chat'] },
  34: { step: '待支付报价', actions: ['programme', 'chat'] },
  35: { step: '等待报价', actions: ['chat', 'cancel'] },
  36: { step: '待确认', actions: ['hire', 'cancel'] },
  37: { step: '待支付报价', actions: ['payQuote'] },
  51: { step: '待服务', actions: ['supplement', 'chat', 'refund'] },
  52: { step: '服务中', actions: ['supplement', 'chat'] },
  71: { step: '待用户复核', actions: ['rate', 'accept'] },
  72: { step: '待平台复核', actions: ['rate', 'appeal'] },
  73: { step: '已结算', actions: ['rate'] },
  300: { actions: ['cancel'] },
  301: { actions: ['refund', 'cancel'] },
}

/** The phases with their steps, as an order goes through them. Their places, from 1, are what lists are filtered by. */
export const phases = [
  { name: '待发布', steps: [11, 12] },
  { name: '待确认', steps: [31, 32, 33, 37, 35, 36, 34] },
  { name: '服务中', steps: [51, 52] },
  { name: '已完成', steps: [71, 72, 73] },
]
export const stepName = (status: number | string) => statuses[status]?.step ?? ''

/** Whoever comes for a fee is paid even if nothing follows. */
export const hasDoorFee = ({ doorFee }: Pick<WorkOrderRecord, 'doorFee'>) => Number(doorFee) > 0

const conditions: Partial<Record<WorkAction, (order: WorkOrderRecord) => boolean>> = {
  rate: ({ appraisesStatus }) => isCode(appraisesStatus, 0),
  supplement: ({ increaseType }) => Boolean(Number(increaseType)),
  refund: (order) => !Number(order.isSales) && !(isCode(order.status, 301) && hasDoorFee(order)),
  cancel: (order) => !(isCode(order.status, 35, 36) && hasDoorFee(order)),
}

/** What can be done with an order now; nothing while after-sales are under way. */
export function actionsOf(order: WorkOrderRecord, { showRefund }: { showRefund: boolean }) {
  if (isCode(order.isSales, 1)) return []
  const offered = statuses[String(order.status)]?.actions ?? []
  return (Object.keys(labels) as WorkAction[])
    .filter((action) => offered.includes(action) && (conditions[action]?.(order) ?? true))
    .filter((action) => action !== 'refund' || showRefund)
    .map((action) => ({ action, label: labels[action] }))
}

/** Who the worker is in the chats; each of the servers' answers has its own name for it. */
export const chatIdOf = ({ workerUserId, worker }: Pick<WorkOrderRecord, 'workerUserId' | 'worker'>) =>
  worker?.userId || worker?.user_id || workerUserId || ''
