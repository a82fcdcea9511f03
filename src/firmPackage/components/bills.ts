import { t } from '@/app/translator'
import { accSub, type Numeric, sumText } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import { joined } from '@/components/account/checks'
import type { CreditBillRecord } from '@/utils/api'

/** What is still to be repaid of a bill, in yuan. */
export const dueOf = ({ billAmount, repaymentAmount }: Partial<CreditBillRecord>) =>
  Number(billAmount) ? accSub(billAmount, repaymentAmount) : 0

export type BillState = 'unpaid' | 'partly' | 'settled' | 'overdue'

export function stateOf({ status }: Partial<CreditBillRecord>): BillState | undefined {
  if (isCode(status, 0)) return 'unpaid'
  if (isCode(status, 2)) return 'partly'
  if (isCode(status, 1)) return 'settled'
  return isCode(status, -1) ? 'overdue' : undefined
}

export const canRepay = (bill: Partial<CreditBillRecord>) =>
  dueOf(bill) > 0 && ['unpaid', 'partly'].includes(stateOf(bill) ?? '')

export const yuanText = (amount: Numeric) => joined(sumText(amount || 0), t('userBalance.element'))

/** What a bill is about, by its day: the text that follows differs by page. */
export const byDay = ({ repaymentDay }: Partial<CreditBillRecord>, key: string) =>
  joined(repaymentDay ?? '', t(key))
