import { appConfig } from '@/app/config'
import { ledger } from '@/app/ledger'
import { hasBegun } from '@/components/payment/begunPayments'
import { push } from '@/platform/pages'
import type { WorkOrderRecord } from '@/utils/api'

const cashierRoute = '/workOrderPackage/pages/cart/pay/index'

/** What the cashier has to know of an order that was placed here; the servers don't tell it again. */
interface Placed {
  /** Called once the order is paid. */
  callbackUrl: string
  /** Whom the user has chosen, and their shop. */
  workerId?: string
  assignShopId?: string
  /** What was ordered, and the number that it is paid by. */
  services: string
  orderSn?: string | null
}
/**
 * By the number of the order: what belongs to one never goes with the payment of another. They stand here until their
 * payer is told that they are paid.
 */
export const placedOrders = ledger<Placed>('workOrderInfo', { days: 1 })

/** Whether the same services are ordered already, and the money for them may be gone. */
export const maybePaid = (services: string) =>
  placedOrders.open().some(({ data }) => data.services === services && hasBegun(data.orderSn ?? ''))

/** The whole address of a path that the server calls after a payment. */
export const callbackAddress = (path?: string | null) =>
  path ? `${appConfig.basePath}/workorder${path}` : ''

interface OrderNumbers {
  orderNo: string
  /** The number that the order is paid by. */
  orderSn?: string | null
}

/** Opens the cashier for an order itself, which it reads by its number. */
export const payWorkOrder = ({ orderNo, orderSn }: OrderNumbers) =>
  push(cashierRoute, { isPay: 0, orderId: orderNo, isAllow: false, orderSn })

interface Fee {
  /** Its payment number. */
  id: string
  amount: WorkOrderRecord['totalAmount']
  /** The path that is called once it is paid. */
  callback?: string | null
  /** What is paid for: "上门费" when missing. */
  caption?: string
}

/**
 * The fees that the user was asked for, by payment number. The cashier reads one from its address, which outlives the
 * session: nobody else pays it who signs in there, nor whoever follows a link.
 */
export const askedFees = ledger<true>('workOrderFees', { days: 1 })

/** Opens the cashier for what a worker gets for coming, or for the job. */
export function payWorker({ id, amount, callback, caption }: Fee) {
  askedFees.note(id, true)
  return push(cashierRoute, {
    isPay: 0,
    isAllow: false,
    isOfferMode: 1,
    total_amount: amount,
    orderSn: id,
    Callback: callbackAddress(callback),
    hireMode: 1,
    goods_name: caption,
  })
}

/** Opens the cashier for more money that a worker has asked for. */
export function paySupplement({ id, amount, callback }: Fee) {
  askedFees.note(id, true)
  return push(cashierRoute, {
    isFrom: 'workSpu',
    supInfo: JSON.stringify({
      goods_name: '支付补款费用',
      Callback: callbackAddress(callback),
      total_amount: amount,
    }),
    orderSn: id,
  })
}
