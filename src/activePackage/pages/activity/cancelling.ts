import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { attempt, delEnroll, hasCode, type ActivityRecord } from '@/utils/api'

/**
 * Gives the user's place up, if that is meant: it may have been paid for. False when the server hasn't agreed: the place
 * may be gone all the same, or already.
 */
export async function cancelEnrolment({
  activityCountId,
  amount,
}: ActivityRecord): Promise<boolean | undefined> {
  const { confirm } = await showModal({
    content: (Number(amount) > 0 ? t('activity.cancelsPaid') : '') + t('showModal.isCancelReservation'),
    confirmText: t('goodsDetail.determines'),
    cancelText: t('shareComponent.cancel'),
  })
  return confirm ? hasCode(await attempt(delEnroll(activityCountId ?? '')), 0) : undefined
}
