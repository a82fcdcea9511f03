import { t } from '@/app/translator'
import { backOr, useLeaveLater } from '@/components/use/useLeaveLater'
import { useSendOnce } from '@/components/use/useSendOnce'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/pages'
import { attempt, hasCode, type ApiReply } from '@/utils/api'

/**
 * Sends a form, says that it has arrived, and goes back to the page that shows it. `creates`: sent again, it would stand
 * there twice, so the user is asked first when an answer got lost.
 */
export function useSending(home: string) {
  const sendOnce = useSendOnce(
    () => ({ content: t('enterprise.maybeSent'), confirmText: t('enterprise.sendAgain') }),
    usePage().route,
  )
  const leaveLater = useLeaveLater()
  return async (
    send: () => Promise<ApiReply>,
    { creates = false, said, ms = 2000 }: { creates?: boolean; said: string; ms?: number },
  ) => {
    const reply = creates ? (await sendOnce(send))?.reply : await attempt(send())
    if (!reply || !hasCode(reply, 0)) return
    showToast({ title: said, icon: 'success', duration: ms })
    await leaveLater(ms, () => backOr(home))
  }
}
