import { t } from '@/app/translator'

/** The bank that an account, as it was typed, begins with; nothing when it names none of them. */
export const bankOf = (account: string, banks: string[]) =>
  banks.filter((bank) => account.startsWith(bank)).sort((a, b) => b.length - a.length)[0]

/** The same account at another bank: name and card number stay as they were typed. */
export function atBank(account: string, bank: string, banks: string[]): string {
  const rest = account.slice(bankOf(account, banks)?.length ?? 0).trim()
  return rest ? `${bank} ${rest}` : bank
}

type Amount = number | string | null | undefined

interface Limits {
  withdrawMin: Amount
  /** What can be withdrawn. */
  withdrawAmount: Amount
}

/** Why the request can't be sent; nothing for one that can. */
export function refusalOf(
  { applyAmount, paymentDetail }: { applyAmount: number; paymentDetail: string },
  { withdrawMin, withdrawAmount }: Limits,
): string | undefined {
  if (applyAmount < Number(withdrawMin ?? 0)) return t('distributionWithdraw.minimumwithdrawal') + withdrawMin
  if (!(applyAmount > 0)) return t('distributionWithdraw.requestedamount')
  if (applyAmount > Number(withdrawAmount)) return t('distributionWithdraw.appliedamount')
  if (!paymentDetail.trim()) return t('distributionWithdraw.Withdrawaldetails')
  return undefined
}
