import { appConfig } from '@/app/config'
import { ledger } from '@/app/ledger'
import { push } from '@/platform/pages'
import type { WorkOrderRecord } from '@/utils/api'

/** How the cashier of the work orders is opened: an order by its number, what a worker gets besides by its payment number. */
export interface WorkCashierQuery {
  orderId: string
  orderSn: string
  isFrom: string
  isOfferMode: string
  /** Addresses have them; nothing here reads them. */
  isPay: string
  isAllow: string
}

const open = (query: Partial<WorkCashierQuery>) => push('/workOrderPackage/pages/cart/pay/index', query)

/** What the cashier has to know of an order that was placed here; the servers don't tell it again. */
export interface Placed {
  orderNo: string
  /** Called once the order is paid. */
  callbackUrl: string
  /** Whom the user has chosen, and their shop. */
  workerId?: string
  assignShopId?: string
}

/** The whole address of a path that the server calls after a payment. */
export const callbackAddress = (path?: string | null) =>
  path ? `${appConfig.basePath}/workorder${path}` : ''

/** Opens the cashier for an order itself, which it reads by its number. */
export const payWorkOrder = ({ orderNo }: { orderNo: string }) =>
  open({ isPay: '0', orderId: orderNo, isAllow: 'false' })

export interface AskedFee {
  amount: WorkOrderRecord['totalAmount']
  /** What is paid for. */
  caption: string
  /** Called once it is paid. */
  callbackUrl: string
  /** Names the order, where its worker is paid by one of several numbers. */
  about?: string
  /** The order for which a worker has asked for more. */
  orderId?: string
}

/** What an order's payments to workers have in common. */
export const hiringOf = (orderNo: string) => `hiring ${orderNo}`
/** The order by that name; nothing for what else is paid. */
export const hiredFor = (about = '') => /^hiring (.+)/.exec(about)?.[1]

/**
 * The fees that the user was asked for, by payment number. The cashier's address names no more than that: it outlives
 * the session, and anybody could write another price or payee into it.
 */
export const askedFees = ledger<AskedFee>('workOrderFees', { days: 1 })

interface Fee {
  /** Its payment number. */
  id: string
  amount: AskedFee['amount']
  /** The path that is called once it is paid. */
  callback?: string | null
  about?: string
  orderId?: string
}

const note = ({ id, callback, ...fee }: Fee, caption: string) =>
  void askedFees.note(id, { ...fee, caption, callbackUrl: callbackAddress(callback) })

/** Opens the cashier for what a worker gets for coming, or for the job. */
export function payWorker({ caption = '上门费', ...fee }: Fee & { caption?: string }) {
  note(fee, caption)
  return open({ isPay: '0', isAllow: 'false', isOfferMode: '1', orderSn: fee.id })
}

/** Opens the cashier for more money that a worker has asked for. */
export function paySupplement(fee: Fee) {
  note(fee, '支付补款费用')
  return open({ isFrom: 'workSpu', orderSn: fee.id })
}
