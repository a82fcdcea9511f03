import { useLeaveLater, backOr } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showToast } from '@/platform/dialogs'
import { attempt, hasCode } from '@/utils/api'

export const orderList = '/workOrderPackage/pages/myWorkList/myWorkList'

/**
 * For pages that end with what the user says to a worker's doing: tells the server's answer, and goes back `ms` later
 * once it agrees.
 */
export function useVerdict(ms: number) {
  const leaveLater = useLeaveLater()
  return useSubmitGuard(async (send: () => Promise<{ code?: number | string; msg?: string }>) => {
    const hideMask = showLoading('加载中', true)
    const reply = await attempt(send()).finally(hideMask)
    if (!reply) return
    if (reply.msg) showToast(reply.msg)
    if (hasCode(reply, 0)) await leaveLater(ms, () => backOr(orderList))
  })
}
