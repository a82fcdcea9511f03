import { isCode } from '@/common/isCode'
import { isReviewed } from '@/components/takeaway/orderSteps'
import type { TakeawayOrder } from '@/utils/api'

export interface ListAction {
  name: 'cancel' | 'pay' | 'chat' | 'again' | 'refund' | 'review' | 'reviewed'
  text: string
  /** Drawn in the theme's colour. */
  primary?: boolean
}

const again: ListAction = { name: 'again', text: '再来一单' }
const chat: ListAction = { name: 'chat', text: '去沟通' }

/** What the list offers for an order. An order that was cancelled after it had arrived has a row for each. */
export function actionRows(order: TakeawayOrder): ListAction[][] {
  const { status, deliveryStatus } = order
  const rows: ListAction[][] = []
  if (isCode(status, '', 0))
    rows.push([
      { name: 'cancel', text: '取消订单' },
      { name: 'pay', text: '去付款', primary: true },
    ])
  if (isCode(status, 1) && isCode(deliveryStatus, '', 0))
    rows.push([{ name: 'cancel', text: '申请退单' }, again])
  if (isCode(status, 2) && isCode(deliveryStatus, 1, 20, 21, 30)) rows.push([chat, again])
  if (isCode(deliveryStatus, 31))
    rows.push([
      { name: 'refund', text: '售后' },
      again,
      isReviewed(order)
        ? { name: 'reviewed', text: '已评价' }
        : { name: 'review', text: '去评价', primary: true },
    ])
  if (isCode(status, 6)) rows.push([again])
  return rows
}
