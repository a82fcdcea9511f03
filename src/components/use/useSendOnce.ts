import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { usePage } from '@/platform/pages'
import { isUnanswered } from '@/utils/api'

interface Question {
  content: string
  confirmText: string
}

/** The pages whose last request has no answer, by their addresses: whoever leaves one and comes back finds it here. */
const unanswered = new Set<string>()

/**
 * Sends what must not reach the server twice, and gives its answer, or nothing if it refused. While a request has no
 * answer, and so may have been taken, the user is asked before another goes out.
 */
export function useSendOnce(question: () => Question) {
  const { url } = usePage()
  return async <T>(send: () => Promise<T>): Promise<{ reply: T } | undefined> => {
    const mayBeSent = unanswered.has(url)
    if (mayBeSent && !(await showModal({ title: t('bagDetail.tips'), ...question() })).confirm)
      return undefined
    unanswered.add(url)
    try {
      const reply = await send()
      unanswered.delete(url)
      return { reply }
    } catch (failure) {
      if (!mayBeSent && !isUnanswered(failure)) unanswered.delete(url)
      if (failure instanceof Error) throw failure
      return undefined
    }
  }
}
