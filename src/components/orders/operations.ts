import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import type { OrderInfo } from '@/utils/api'
import { awaitsPayment, isBeingRefunded, isExpress, isFromAppointment } from './codes'

export type OperationName =
  | 'concatShop'
  | 'orderDel'
  | 'goRefund'
  | 'orderCancel'
  | 'updateAddress'
  | 'orderLogistics'
  | 'goPay'
  | 'orderReceive'
  | 'orderAppraise'
  | 'showCode'
  | 'toAppointOrderDetail'
  | 'switchAppoint'
  | 'cancelVirtualOrder'
  | 'toLessons'

export interface Operation {
  name: OperationName
  text: string
  /** Drawn in the theme's colour. */
  primary?: boolean
}

/** Where the buttons stand. */
export interface Standing {
  /** 1 on a card of a list, 2 below the order's own page. */
  stutas: 1 | 2
  /** In the list of service orders. */
  isVirtual?: boolean
  /** A booked service may be cancelled. */
  canCancel?: boolean
  /** In the list of courses. */
  isCourse?: boolean
}

/** The server's switch is a number: a text offers nothing. */
const afterSalesText = (allowed: OrderInfo['allowAfterSales']) =>
  allowed === 1
    ? t('orderOperate.applyRefund')
    : allowed === 2 || allowed === 3
      ? t('orderOperate.applyReturnRefund')
      : undefined

/** What the user can do with an order, from left to right. */
export function operationsOf(
  order: OrderInfo,
  { stutas, isVirtual = false, canCancel = false, isCourse = false }: Standing,
): Operation[] {
  const { status, isPay, subscribeNo, serviceOrderTag } = order
  const onCard = stutas === 1
  const toPay = awaitsPayment(order)
  const afterSales = onCard ? undefined : afterSalesText(order.allowAfterSales)
  const toServe = isVirtual && isCode(status, 11)

  const offered: Operation[] = []
  const offer = (when: unknown, name: OperationName, text: string, primary = false) => {
    if (when) offered.push({ name, text, primary })
  }
  offer(!onCard, 'concatShop', t('orderRefunds.contact'))
  offer(isCode(status, 5) && isCode(isPay, 0), 'orderDel', t('orderOperate.delOrder'))
  offer(afterSales, 'goRefund', afterSales ?? '', true)
  offer(toPay, 'orderCancel', t('orderOperate.cancelOrder'))
  // A rider has set out by the old one, and what is collected goes to none.
  const isSentThere = !isCode(order.deliveryWay, 2, 3, 4)
  offer(
    toPay && !isVirtual && !isCourse && isSentThere && !tenantHas('fixedOrderAddress'),
    'updateAddress',
    t('modifyAddress'),
  )
  offer(
    onCard && isExpress(order) && isCode(status, 2, 3, 4),
    'orderLogistics',
    t('orderOperate.seeLogistics'),
  )
  offer(toPay, 'goPay', t('creditsSum.instantlyRepayment'), true)
  offer(onCard && isCode(status, 2), 'orderReceive', t('orderOperate.confirmReceipt'), true)
  const toRate = onCard && isCode(status, 3) && isCode(order.appraisesStatus, 0)
  offer(isCourse && toRate, 'toLessons', t('orderOperate.toLessons'), true)
  offer(toRate, 'orderAppraise', t('orderOperate.evaluate'), true)
  offer(
    toServe && subscribeNo && canCancel && !isBeingRefunded(order),
    'cancelVirtualOrder',
    t('appointDetail.cancelreservation'),
  )
  offer(isVirtual, 'concatShop', t('orderOperate.contactSeller'), true)
  offer(toServe && !subscribeNo && isCode(serviceOrderTag, 0), 'showCode', t('orderOperate.showCode'), true)
  offer(
    isVirtual && order.parentId && isFromAppointment(order),
    'toAppointOrderDetail',
    t('orderOperate.toAppointment'),
    true,
  )
  offer(toServe && subscribeNo, 'switchAppoint', t('orderOperate.toAppointment'), true)
  offer(toServe && !subscribeNo && isCode(serviceOrderTag, 1), 'switchAppoint', t('orderOperate.book'), true)
  return offered
}
