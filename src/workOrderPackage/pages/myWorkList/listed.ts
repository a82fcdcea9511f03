import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { serverTime } from '@/platform/clock'
import type { WorkOrderRecord } from '@/utils/api'

// How an order stands in the user's list.

export interface ListedOrder extends WorkOrderRecord {
  /** When the time for quotations is over, in ms. */
  deadline?: number
}

/** The server tells how many seconds are left; they run from now on. */
export function withDeadline(order: WorkOrderRecord): ListedOrder {
  const seconds = isCode(order.status, 35, 36) ? Number(order.endOfferTime) : 0
  return seconds > 0 ? { ...order, deadline: serverTime() + seconds * 1000 } : order
}

/** What an order costs, for `PriceText`: it isn't free until the workers have named their prices and one is chosen. */
export function listedPrice({ status, totalAmount }: WorkOrderRecord) {
  if (Number(totalAmount) || !isCode(status, 35, 36)) return totalAmount
  return isCode(status, 35) ? t('workOrders.noQuote') : ''
}

/** After-sales say more of an order than its state. */
export function statusWord({ isSales, statusText }: WorkOrderRecord) {
  const [requested, done, refused] = t('workOrders.sales').split(',')
  if (!Number(isSales)) return statusText
  return isCode(isSales, 1) ? requested : isCode(isSales, 2) ? done : refused
}
