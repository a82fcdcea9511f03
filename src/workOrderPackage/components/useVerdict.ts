import { t } from '@/app/translator'
import { useDone } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showToast } from '@/platform/dialogs'
import { attempt, hasCode } from '@/utils/api'

export const orderList = '/workOrderPackage/pages/myWorkList/myWorkList'

/** For pages that end with what the user says to a worker's doing: tells the server's answer, and goes back once it agrees. */
export function useVerdict() {
  const done = useDone(orderList)
  return useSubmitGuard(async (send: () => Promise<{ code?: number | string; msg?: string }>) => {
    const hideMask = showLoading('加载中', true)
    const reply = await attempt(send()).finally(hideMask)
    if (!reply) return
    if (hasCode(reply, 0)) return done(reply.msg || t('userInteral.Submitted'))
    if (reply.msg) showToast(reply.msg)
  })
}
