import { accSub } from '@/common/decimal'
import type { CreditBillRecord } from '@/utils/api'

/** What an enterprise may still buy on credit, in yuan. What isn't billed yet counts, too. */
export const creditLeft = ({ amount, billAmount, pendingAmount }: CreditBillRecord) =>
  accSub(accSub(amount, billAmount), pendingAmount)
