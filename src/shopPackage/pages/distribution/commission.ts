import { accAdd, accSub } from '@/common/decimal'
import type { DistributionUser } from '@/utils/api'

type Amount = number | string | null | undefined

/**
 * What is left of the commission that was earned, in yuan with two decimals: less what is frozen, if that is known, and
 * with what a request asks for that is about to be changed.
 */
export const commissionLeft = (
  { commissionTotal, commissionWithdrawal }: DistributionUser,
  frozen: Amount = 0,
  asked: Amount = 0,
) => accAdd(accSub(accSub(commissionTotal, commissionWithdrawal), frozen), asked).toFixed(2)
