import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { isUnanswered } from '@/utils/api'

interface Question {
  content: string
  confirmText: string
}

/**
 * Sends what must not reach the server twice, and gives its answer, or nothing if it refused. After a request that was
 * never answered, and so may have been taken, the user is asked before another goes out.
 */
export function useSendOnce(question: () => Question) {
  let mayBeSent = false
  return async <T>(send: () => Promise<T>): Promise<{ reply: T } | undefined> => {
    if (mayBeSent && !(await showModal({ title: t('bagDetail.tips'), ...question() })).confirm)
      return undefined
    try {
      return { reply: await send() }
    } catch (failure) {
      if (failure instanceof Error) throw failure
      mayBeSent ||= isUnanswered(failure)
      return undefined
    }
  }
}
