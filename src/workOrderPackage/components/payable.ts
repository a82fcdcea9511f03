import { timeOf } from '@/common/date'
import { isCode } from '@/common/isCode'
import { serverTime } from '@/platform/clock'
import { ordeWorkOrderCmd, type WorkOrderRecord } from '@/utils/api'

/** ms for which an order waits for its payment. */
const patience = 30 * 60 * 1000

/** ms until an order is given up; 0 or less when it can't be paid. */
export function timeToPay({ status, createTime }: Pick<WorkOrderRecord, 'status' | 'createTime'>): number {
  if (!isCode(status, 11, 12)) return 0
  const now = serverTime()
  return (timeOf(createTime ?? '') || now) + patience - now
}

/** Every step after the payment has a higher number. */
export const isPaid = ({ status }: Pick<WorkOrderRecord, 'status'>) => Number(status) > 12

/** How an order stands, for `orderOnce`. The cashier needs a minute. */
export async function stateOf(orderNo: string) {
  const { data } = await ordeWorkOrderCmd({ cmd: 'SeeWork', orderNo })
  if (!data) return undefined
  if (isPaid(data)) return 'paid'
  return timeToPay(data) > 60_000 ? 'open' : undefined
}
