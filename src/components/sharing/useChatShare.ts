import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { codeForTap } from '@/platform/lateCode'
import { usePage } from '@/platform/pages'
import { attempt } from '@/utils/api'
import { useSubmitGuard } from '../use/useSubmitGuard'

function useSharing(by: 'shareToChat' | 'sharePage') {
  const page = usePage()
  return useSubmitGuard(async () => {
    const menu = await codeForTap(() => import('./useShareMenu'))
    const outcome = await attempt(menu[by](page))
    if (outcome === 'copied') showToast(t('widgets.linkCopied'))
    if (!outcome) showToast(t('shareFriends.Sharingfailed').trim())
    return outcome
  })
}

/**
 * Shares the page to a chat, by the phone's share menu. What is shared, the page says with `useShare` or `onShare`.
 */
export const useChatShare = () => useSharing('shareToChat')

/** The same, or to WeChat's moments where the page has `onShareToMoments` and the phone can reach them. */
export const usePageShare = () => useSharing('sharePage')
