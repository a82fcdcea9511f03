import { ledger } from '@/app/ledger'
import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { usePage } from '@/platform/pages'
import { isUnanswered } from '@/utils/api'

interface Question {
  content: string
  confirmText: string
}

/** What was asked for without an answer: whoever leaves the page, or closes a client that hangs, is asked later. */
const unanswered = ledger<true>('unansweredRequests', { days: 1 })

/**
 * Sends what must not reach the server twice, and gives its answer, or nothing if it refused. While a request has no
 * answer, and so may have been taken, the user is asked before another goes out. `about` names what is asked for, where
 * the page's address changes with what the request does.
 */
export function useSendOnce(question: () => Question, about = usePage().url) {
  return async <T>(send: () => Promise<T>): Promise<{ reply: T } | undefined> => {
    const mayBeSent = Boolean(unanswered.find(about))
    if (mayBeSent && !(await showModal({ title: t('bagDetail.tips'), ...question() })).confirm)
      return undefined
    const settle = unanswered.note(about, true)
    try {
      const reply = await send()
      settle()
      return { reply }
    } catch (failure) {
      if (!mayBeSent && !isUnanswered(failure)) settle()
      if (failure instanceof Error) throw failure
      return undefined
    }
  }
}
