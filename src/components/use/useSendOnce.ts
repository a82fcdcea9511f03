import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { usePage } from '@/platform/pages'
import { getStorage, setStorage } from '@/platform/storage'
import { isUnanswered } from '@/utils/api'

interface Question {
  content: string
  confirmText: string
}

/**
 * What was last asked for without an answer, and when. Kept on the phone: whoever leaves the page, or closes a client
 * that hangs, is asked when they come back.
 */
const key = 'unansweredRequests'
const lasting = 24 * 60 * 60 * 1000

function unanswered() {
  const all = Object.entries(getStorage<Record<string, number>>(key) || {})
  return new Map(all.filter(([, at]) => Date.now() - at < lasting))
}
function note(about: string) {
  setStorage(key, Object.fromEntries(unanswered().set(about, Date.now())))
}
function forget(about: string) {
  const all = unanswered()
  all.delete(about)
  setStorage(key, Object.fromEntries(all))
}

/**
 * Sends what must not reach the server twice, and gives its answer, or nothing if it refused. While a request has no
 * answer, and so may have been taken, the user is asked before another goes out. `about` names what is asked for, where
 * the page's address changes with what the request does.
 */
export function useSendOnce(question: () => Question, about = usePage().url) {
  return async <T>(send: () => Promise<T>): Promise<{ reply: T } | undefined> => {
    const mayBeSent = unanswered().has(about)
    if (mayBeSent && !(await showModal({ title: t('bagDetail.tips'), ...question() })).confirm)
      return undefined
    note(about)
    try {
      const reply = await send()
      forget(about)
      return { reply }
    } catch (failure) {
      if (!mayBeSent && !isUnanswered(failure)) forget(about)
      if (failure instanceof Error) throw failure
      return undefined
    }
  }
}
