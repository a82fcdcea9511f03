import { ledger } from '@/app/ledger'
import { usePayment } from '@/components/payment/usePayment'
import type { WorkOffer } from '@/utils/api'

/** The payment numbers of the door fees that users have been asked for, by order. */
const doorFees = ledger<string>('workOrderDoorFees', { days: 1 })

/**
 * An order takes one offer or the door fee: while the money for one of them may be on its way, the others wait. Each has
 * a payment number of its own, so no cashier sees it.
 */
export function useRivalPayments(orderNo: () => string) {
  const { endOfEarlier } = usePayment()

  /** Whether nothing else than `payment` can have been paid for the order; the user is asked where that isn't clear. */
  async function isFree(payment: string, offers: WorkOffer[]): Promise<boolean> {
    const rivals = [...offers.map(({ id }) => id), doorFees.find(orderNo()) ?? '']
    for (const rival of rivals) if (rival && rival !== payment && (await endOfEarlier(rival))) return false
    return true
  }
  const noteDoorFee = (payment: string) => void doorFees.note(orderNo(), payment)
  return { isFree, noteDoorFee }
}
