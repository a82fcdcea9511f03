import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import type { OrderInfo, TakeawayOrder } from '@/utils/api'

type Summed = Partial<Pick<OrderInfo | TakeawayOrder, 'status' | 'isPay' | 'paymentTime'>>

/**
 * What the sum of an order is called, be it for goods, services or food: nobody is told to have paid what they haven't.
 * `paid` is the place's own word for money that has gone.
 */
export function sumName({ status, isPay, paymentTime }: Summed, paid = t('pay.disbursements')): string {
  if (isCode(isPay, 1) || paymentTime) return paid
  if (isCode(status, 5, 6)) return t('orderList.unpaid')
  // A transfer counts once somebody has looked at its voucher.
  return isCode(status, '', 0, 9) ? t('orderList.due') : paid
}
