import { accSub } from '@/common/decimal'
import type { DistributionUser } from '@/utils/api'

type Amount = number | string | null | undefined

/** What is left of the commission that was earned, in yuan with two decimals; less what is frozen, if that is known. */
export const commissionLeft = (
  { commissionTotal, commissionWithdrawal }: DistributionUser,
  frozen: Amount = 0,
) => accSub(accSub(commissionTotal, commissionWithdrawal), frozen).toFixed(2)
