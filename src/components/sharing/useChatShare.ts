import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/pages'
import { attempt } from '@/utils/api'
import { useSubmitGuard } from '../use/useSubmitGuard'

/**
 * Shares the page to a chat, by the phone's share menu. What is shared, the page says with `useShare` or `onShare`.
 */
export function useChatShare() {
  const page = usePage()
  return useSubmitGuard(async () => {
    const { shareToChat } = await import('./useShareMenu')
    const outcome = await attempt(shareToChat(page))
    if (outcome === 'copied') showToast(t('widgets.linkCopied'))
    if (!outcome) showToast(t('shareFriends.Sharingfailed').trim())
  })
}
