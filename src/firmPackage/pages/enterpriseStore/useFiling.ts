import { t } from '@/app/translator'
import { useSendOnce } from '@/components/use/useSendOnce'
import { showLoading, showModal } from '@/platform/dialogs'
import { hasCode, type ApiReply } from '@/utils/api'
import { isObject } from '@/utils/isObject'

/** Without a word of the tenant's the application may have been taken: for `useSendOnce` that is a failure with a text. */
const lostAsText = (failure: unknown): never => {
  throw isObject(failure) && typeof failure.errMsg === 'string' ? failure.errMsg : (failure ?? 'no answer')
}

/** Files an application with the tenant itself, once. Gives nothing when it wasn't taken; the user has been told why. */
export function useFiling() {
  const sendOnce = useSendOnce(() => ({
    content: t('trade.maybeApplied'),
    confirmText: t('trade.sendAgain'),
  }))
  return async <T>(file: () => Promise<ApiReply<T>>): Promise<ApiReply<T> | undefined> => {
    const sent = await sendOnce(() => {
      const hideMask = showLoading('提交中...', true)
      return file().catch(lostAsText).finally(hideMask)
    })
    if (!sent) return undefined
    if (hasCode(sent.reply, 0)) return sent.reply
    void showModal({
      title: t('bagDetail.tips'),
      content: sent.reply.msg || t('trade.refused'),
      showCancel: false,
    })
    return undefined
  }
}
