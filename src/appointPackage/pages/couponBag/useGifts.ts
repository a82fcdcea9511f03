import { shallowRef } from 'vue'
import { ledger, type Entry } from '@/app/ledger'
import { t } from '@/app/translator'
import { onShare } from '@/common/js/share'
import { shareToChat } from '@/components/sharing/useShareMenu'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/pages'
import { attempt, isUnanswered, isUnsent } from '@/utils/api'

/** How a call ended that moves a gift. Without an answer it may have been moved all the same. */
export async function endOf(call: Promise<unknown>): Promise<'done' | 'refused' | 'unanswered'> {
  try {
    await call
    return 'done'
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return isUnanswered(failure) || isUnsent(failure) ? 'unanswered' : 'refused'
  }
}

/** What a user gives away, with the link by which a friend takes it. */
export interface Gift {
  title: string
  path: string
}

interface Sending<Given> {
  question: (given: Given) => { title: string; content: string; confirmColor?: string }
  takeBack: (given: Given) => Promise<unknown>
  /** Called when the server has moved it. */
  changed: () => unknown
}

/**
 * Has the page share what the user gives away. Until it is sent, it can be taken back, and its link is kept: nobody
 * could take it otherwise. After a day the server gives it back.
 */
export function useGifts<Given extends Gift>(kind: string, { question, takeBack, changed }: Sending<Given>) {
  const page = usePage()
  const gifts = ledger<Given>(kind, { days: 1 })
  /** What has left its owner and waits for being sent. */
  const unsent = shallowRef<Entry<Given>[]>([])
  const readUnsent = () => void (unsent.value = gifts.open())
  onShow(readUnsent)

  const link = shallowRef<Gift>({ title: '', path: '' })
  onShare(() => ({ ...link.value, imageUrl: '' }))

  /** Where taking it back wasn't answered, the user has another try. */
  async function ask(id: string, given: Given, isLastTry = false): Promise<void> {
    const { confirm, cancel } = await showModal({ ...question(given), confirmText: t('bagDetail.sendOut') })
    if (cancel) {
      const end = await endOf(takeBack(given))
      if (end === 'unanswered') return isLastTry ? undefined : ask(id, given, true)
      // A refusal leaves it where it is, and its link is still the only way to it.
      if (end === 'done') gifts.settle(id)
      return void changed()
    }
    if (!confirm) return
    link.value = { title: given.title, path: given.path }
    const outcome = await attempt(shareToChat(page))
    if (!outcome || outcome === 'cancelled') return ask(id, given)
    if (outcome === 'copied') showToast(t('widgets.linkCopied'))
    gifts.settle(id)
  }
  const { submit: send } = useSubmitGuard(({ id, data }: Entry<Given>) => ask(id, data).finally(readUnsent))

  /** Has it leave its owner, by `launch`, which gives nothing when it hasn't; then it is sent. */
  async function give(given: Given, launch: () => Promise<Given | undefined>): Promise<boolean> {
    const id = String(Date.now())
    // The client may be closed before the answer.
    gifts.note(id, given)
    const left = await launch()
    if (left) {
      gifts.note(id, left)
      await ask(id, left).finally(readUnsent)
    } else gifts.settle(id)
    return Boolean(left)
  }

  return { unsent, send, give }
}
