/*
 * Lets an order through if its amount reaches the minimum set for the tenant, and otherwise shows
 * a toast with the reason.
 */
import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { attempt, getSysconfig } from '@/utils/api'

/** The tenant may not take small orders; one that costs nothing is always taken. */
export async function isEnough(payAmount: number): Promise<boolean> {
  if (!(payAmount > 0)) return true
  const reply = await attempt(
    getSysconfig<{ value?: number | string | null } | null>({ key: 'craete_order_limit_amount' }),
  )
  if (!reply) {
    showToast(t('goodsDetail.networkBusy'))
    return false
  }
  const least = reply.data?.value ?? 0
  // A minimum that is missing or not a number counts as 0.
  if (payAmount >= (Number(least) || 0)) return true
  showToast(t('orderConfirm.amountMinimum') + globalData.currencySymbol + least)
  return false
}
