import { t } from '@/app/translator'
import { isWay, type OfferedWay } from '@/components/payment/paymentTypes'
import type { PaymentTypeItem } from '@/utils/api'

interface Due {
  amount: number
  balance: number
  /** What a worker gets apart from the order. */
  isFee: boolean
}

/** The ways to pay an amount, and the one to begin with. */
export function waysFor(
  offered: PaymentTypeItem[],
  { amount, balance, isFee }: Due,
): { ways: OfferedWay[]; first?: string } {
  const isShort = balance < amount
  const ways = offered.map((way): OfferedWay => {
    if (isWay(way, 1) && amount === 0) return { ...way, disabled: true, tip: null }
    if (!isWay(way, 3) || !isShort) return { ...way, disabled: false, tip: null }
    return { ...way, disabled: true, tip: isFee ? null : t('pay.topUp') }
  })
  const open = ways.filter(({ disabled }) => !disabled)
  const preferred =
    amount === 0 ? ways.find((way) => isWay(way, 3)) : isShort && ways.find((way) => isWay(way, 1))
  return { ways, first: (open.find((way) => way === preferred) ?? open[0])?.id }
}
