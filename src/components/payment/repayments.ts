import { ledger } from '@/app/ledger'
import { attempt, inBackground, setRepay } from '@/utils/api'

interface Repayment {
  /** The money is there; the bill isn't marked repaid yet. */
  paid: boolean
  /** Yuan. */
  amount: number
  /** The user's balance before it paid. */
  balance?: number
}

/**
 * Repayments of an enterprise's bills that have begun, by bill, until the server has marked it repaid or nothing was
 * paid. The server takes a bill's money as often as it is asked.
 */
const repayments = ledger<Repayment>('creditRepayments', { days: 30 })

export const openRepayment = (billId: string) => repayments.find(billId)

export const noteBegun = (billId: string, amount: number, balance?: number) =>
  void repayments.note(billId, { paid: false, amount, balance })

export function notePaid(billId: string) {
  const begun = repayments.find(billId)
  if (begun) repayments.note(billId, { ...begun, paid: true })
}

/** Forgets a repayment: nothing was paid, or the bill is repaid. */
export const noteEnded = (billId: string) => repayments.settle(billId)

/** Has a bill whose money is there marked repaid. */
export const deliver = (billId: string) =>
  repayments.deliver(billId, ({ paid }) => (paid ? setRepay(billId) : Promise.reject('unpaid')))

/** Has all such bills marked: until then the server tells of them as due. */
export const deliverPaid = () =>
  Promise.all(
    repayments
      .open()
      .filter(({ data }) => data.paid)
      .map(({ id }) => attempt(inBackground(() => deliver(id)))),
  )
