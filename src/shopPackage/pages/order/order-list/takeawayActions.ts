/*
 * Decides from two codes, status and deliveryStatus, which rows of actions an order gets in the
 * list. The conditions are tested one after another and aren't exclusive, so an order can collect
 * several rows, or none, as with status 1 and delivery 1.
 */
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { isReviewed } from '@/components/takeaway/orderSteps'
import type { TakeawayOrder } from '@/utils/api'

export interface ListAction {
  name: 'cancel' | 'pay' | 'chat' | 'again' | 'refund' | 'review' | 'reviewed'
  text: string
  /** Drawn in the theme's colour. */
  primary?: boolean
}

const again = (): ListAction => ({ name: 'again', text: t('takeaway.again') })
const chat = (): ListAction => ({ name: 'chat', text: t('takeaway.chat') })

/** What the list offers for an order. An order that was cancelled after it had arrived has a row for each. */
export function actionRows(order: TakeawayOrder): ListAction[][] {
  const { status, deliveryStatus } = order
  const rows: ListAction[][] = []
  if (isCode(status, '', 0))
    rows.push([
      { name: 'cancel', text: t('orderOperate.cancelOrder') },
      { name: 'pay', text: t('takeaway.toPay'), primary: true },
    ])
  // Shares the name 'cancel' with an unpaid order; only the text differs.
  if (isCode(status, 1) && isCode(deliveryStatus, '', 0))
    rows.push([{ name: 'cancel', text: t('takeaway.askRefund') }, again()])
  if (isCode(status, 2) && isCode(deliveryStatus, 1, 20, 21, 30)) rows.push([chat(), again()])
  // Status isn't looked at: delivery 31 with status 6 gets this row and then the one below.
  if (isCode(deliveryStatus, 31))
    rows.push([
      { name: 'refund', text: t('takeaway.afterSales') },
      again(),
      isReviewed(order)
        ? { name: 'reviewed', text: t('takeaway.reviewed') }
        : { name: 'review', text: t('takeaway.review'), primary: true },
    ])
  if (isCode(status, 6)) rows.push([again()])
  return rows
}
