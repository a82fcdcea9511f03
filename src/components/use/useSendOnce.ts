import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { usePage } from '@/platform/pages'
import { isUnanswered } from '@/utils/api'

interface Question {
  content: string
  confirmText: string
}

/** What was last asked for without an answer: whoever leaves the page and comes back finds it here. */
const unanswered = new Set<string>()

/**
 * Sends what must not reach the server twice, and gives its answer, or nothing if it refused. While a request has no
 * answer, and so may have been taken, the user is asked before another goes out. `about` names what is asked for, where
 * the page's address changes with what the request does.
 */
export function useSendOnce(question: () => Question, about = usePage().url) {
  return async <T>(send: () => Promise<T>): Promise<{ reply: T } | undefined> => {
    const mayBeSent = unanswered.has(about)
    if (mayBeSent && !(await showModal({ title: t('bagDetail.tips'), ...question() })).confirm)
      return undefined
    unanswered.add(about)
    try {
      const reply = await send()
      unanswered.delete(about)
      return { reply }
    } catch (failure) {
      if (!mayBeSent && !isUnanswered(failure)) unanswered.delete(about)
      if (failure instanceof Error) throw failure
      return undefined
    }
  }
}
