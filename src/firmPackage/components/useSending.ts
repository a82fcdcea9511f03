import { backOr, useLeaveLater } from '@/components/use/useLeaveLater'
import { showToast } from '@/platform/dialogs'
import { attempt, hasCode, type ApiReply } from '@/utils/api'

/** Sends a form, says that it has arrived, and goes back to the page that shows it. */
export function useSending(home: string) {
  const leaveLater = useLeaveLater()
  return async (send: () => Promise<ApiReply>, { said, ms = 2000 }: { said: string; ms?: number }) => {
    const reply = await attempt(send())
    if (!reply || !hasCode(reply, 0)) return
    showToast({ title: said, icon: 'success', duration: ms })
    await leaveLater(ms, () => backOr(home))
  }
}
