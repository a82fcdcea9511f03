import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { waitInFront } from './leftPayments'
import { endPurchase, hasArrived, hasBegun, mayBePaid } from './purchases'
import { questionOf } from './questions'

/**
 * Whether an order is cancelled whose payment may be on its way. `ask` puts the question, with the doubt if there is
 * one. What is settled after all stays, of which `paid` hears, as does what belongs to somebody who has to sign in first.
 */
export async function mayCancel(
  outTradeNo: string,
  ask: (doubt?: string) => Promise<boolean> = () => Promise.resolve(true),
  paid = () => {},
): Promise<boolean> {
  async function isSettled() {
    if (!hasBegun(outTradeNo)) return false
    const arrived = await hasArrived(questionOf(outTradeNo))
    if (!arrived) return arrived === undefined
    endPurchase(outTradeNo)
    showToast({ title: t('orderPayResult.Paymentsucceeded'), icon: 'success' })
    paid()
    return true
  }
  const isAnswered = waitInFront(outTradeNo)
  try {
    if (await isSettled()) return false
    const doubt = mayBePaid(outTradeNo) ? t('orderOperate.maybePaid') : undefined
    return (await ask(doubt)) && !(await isSettled())
  } finally {
    isAnswered()
  }
}
