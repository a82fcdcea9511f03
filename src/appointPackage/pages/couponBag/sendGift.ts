import { t } from '@/app/translator'
import { shareToChat } from '@/components/sharing/useShareMenu'
import { showModal, showToast } from '@/platform/dialogs'
import type { Page } from '@/platform/pages'
import { attempt, isUnanswered } from '@/utils/api'

/** How a call ended that moves a gift. Without an answer it may have been moved all the same. */
export async function endOf(call: Promise<unknown>): Promise<'done' | 'refused' | 'unanswered'> {
  try {
    await call
    return 'done'
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return isUnanswered(failure) ? 'unanswered' : 'refused'
  }
}

interface Gift {
  title: string
  content: string
  confirmColor?: string
  takeBack: () => Promise<unknown>
  /** Called when the server has moved it. */
  changed: () => unknown
}

/**
 * Has a page share what the user gives away. Until it is sent, it can be taken back. Where that wasn't answered, the user
 * has another try.
 */
export async function sendGift(page: Page, gift: Gift, isLastTry = false): Promise<void> {
  const { title, content, confirmColor, takeBack, changed } = gift
  const { confirm } = await showModal({
    title,
    content,
    confirmText: t('bagDetail.sendOut'),
    confirmColor,
  })
  if (!confirm) {
    if ((await endOf(takeBack())) !== 'unanswered') changed()
    else if (!isLastTry) await sendGift(page, gift, true)
    return
  }
  const outcome = await attempt(shareToChat(page))
  if (outcome === 'copied') showToast(t('widgets.linkCopied'))
  if (!outcome || outcome === 'cancelled') await sendGift(page, gift)
}
