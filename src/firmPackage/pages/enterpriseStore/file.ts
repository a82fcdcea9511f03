import { t } from '@/app/translator'
import { showLoading, showModal } from '@/platform/dialogs'
import { attempt, hasCode, type ApiReply } from '@/utils/api'

/** Files an application with the tenant itself. Gives nothing when it wasn't taken; the user has been told why. */
export async function file<T>(filing: Promise<ApiReply<T>>): Promise<ApiReply<T> | undefined> {
  const hideMask = showLoading('提交中...', true)
  const reply = await attempt(filing).finally(hideMask)
  if (!reply || hasCode(reply, 0, 200)) return reply
  void showModal({
    title: t('bagDetail.tips'),
    content: reply.msg || t('trade.refused'),
    showCancel: false,
  })
  return undefined
}
