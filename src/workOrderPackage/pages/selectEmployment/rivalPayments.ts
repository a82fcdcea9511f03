import { purchasesAbout } from '@/components/payment/purchases'
import { usePayment } from '@/components/payment/usePayment'

/**
 * An order takes one offer or the door fee: while the money for one of them may be on its way, the others wait. Each has
 * a payment number of its own, so no cashier sees it.
 */
export function useRivalPayments() {
  const { endOfEarlier } = usePayment({ isCashier: false })

  /** Whether nothing else than `payment` can have been paid for the order; the user is asked where that isn't clear. */
  return async function isFree(payment: string, about: string): Promise<boolean> {
    for (const { outTradeNo = '' } of purchasesAbout(about))
      if (outTradeNo !== payment && (await endOfEarlier(outTradeNo))) return false
    return true
  }
}
