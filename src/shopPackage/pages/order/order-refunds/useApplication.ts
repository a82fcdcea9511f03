import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'

const isWantedAgain = async () =>
  (
    await showModal({
      title: t('bagDetail.tips'),
      content: t('orderLogistics.maybeApplied'),
      confirmText: t('orderOperate.applyRefund'),
    })
  ).confirm

/**
 * Sends requests for money back, and tells whether the server has taken one. After a request that was never answered,
 * and so may have been taken, the user is asked before another goes out.
 */
export function useApplication() {
  let isUnanswered = false
  return async (send: () => Promise<unknown>): Promise<boolean> => {
    if (isUnanswered && !(await isWantedAgain())) return false
    try {
      await send()
      return true
    } catch (failure) {
      if (failure instanceof Error) throw failure
      // A refusal comes as the server's reply.
      isUnanswered ||= typeof failure === 'string'
      return false
    }
  }
}
