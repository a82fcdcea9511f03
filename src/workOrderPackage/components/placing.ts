import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { attempt, workOrderPay } from '@/utils/api'
import { matchingOrderPay } from '@/utils/api/orderMatching'
import type { PlacedOrder } from '@/components/payment/orderOnce'
import { callbackAddress, type Placed } from './toCashier'
import { orderList } from './useVerdict'

/** What either back end may say of an order that was placed, each by its own names. */
interface Answer {
  orderNo?: string | null
  orderInfo?: { order_no?: string | null } | null
  orderSn?: string | null
  /** The path that is called once it is paid, or the whole address. */
  callback?: string | null
  Callback?: string | null
}

export async function sayNoNumber() {
  const content = t('workOrders.noNumber')
  const { confirm } = await showModal({
    title: t('bagDetail.tips'),
    content,
    confirmText: t('workOrders.toOrders'),
  })
  if (confirm) await attempt(push(orderList))
}

/**
 * The numbers by which the order is found and paid. An answer without them counts as none: the order may be there, and
 * isn't placed again unasked.
 */
async function placedAs(answer: Promise<{ data: Answer | null }>): Promise<PlacedOrder<Placed>> {
  const { data } = await answer
  const orderNo = data?.orderNo || data?.orderInfo?.order_no || ''
  const { orderSn, callback, Callback } = data ?? {}
  return {
    id: orderNo,
    outTradeNo: orderSn,
    order: { orderNo, callbackUrl: Callback || callbackAddress(callback) },
  }
}

export const placeOrder = (request: Parameters<typeof workOrderPay>[0]) => placedAs(workOrderPay(request))
/** Places the order of a service whose form stands on its page. */
export const placeDeposit = (request: Parameters<typeof matchingOrderPay>[0]) =>
  placedAs(matchingOrderPay(request))
