import { ledger } from '@/app/ledger'

interface PaidAs {
  outTradeNo: string
  /** What the server calls once the payment is made. */
  callbackUrl: string
}

const others = ledger<PaidAs>('paidAs', { days: 1 })

/**
 * Has the cashier pay an order by another number than its own, as consultations are paid, from wherever it is opened.
 * The page that has placed the order says so: by its address anybody could have one order shown and another one paid.
 */
export const payAs = (orderId: string, as: PaidAs) => void others.note(orderId, as)

export const paidAs = (orderId = '') => others.find(orderId)
