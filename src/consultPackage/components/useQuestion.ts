import { reactive } from 'vue'
import { t } from '@/app/translator'
import { useDraft } from '@/components/use/useDraft'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { attempt, listOf } from '@/utils/api'
import { publishQuestion, type ConsultPost } from '@/utils/api/consultation'
import { questionsAllowed, questionsOf } from './consultation'

/** Servers may tell a stored picture by another address than the one that they gave it. */
const namesOf = (pictures: string[]) => pictures.map((address) => address.split('/').at(-1)).join()

/**
 * A question about a consultation that was paid for, while it is written and until it is sent. `seen` is how many the
 * user knows to have asked: after a lost answer there may be one more.
 */
export function useQuestion(order: { order_id?: string; appoint_id?: string }, seen: () => number) {
  const { order_id = '' } = order
  const dynamic = reactive({ content: '', imgs: [] as string[] })
  useDraft({ dynamic }, 'question')

  function done() {
    Object.assign(dynamic, { content: '', imgs: [] })
    showToast(t('graphicconsultation.Postingsucceeded'))
    return 'asked' as const
  }

  /** `asked`: it stands there. `full`: no further one can be asked. Nothing when it wasn't sent, and the user knows. */
  const { busy, submit } = useSubmitGuard(async (): Promise<'asked' | 'full' | undefined> => {
    const content = dynamic.content.trim()
    if (!dynamic.content) return void showToast(t('graphicconsultation.yourproblem'))
    const former = await attempt(questionsOf(order_id))
    if (!former) return undefined
    // Nobody spends a further question on the same words and pictures.
    const pictures = namesOf(dynamic.imgs)
    const isSame = ({ content: words, imgs }: ConsultPost) =>
      words?.trim() === content && namesOf(listOf(imgs)) === pictures
    if (former.mylist.some(isSame)) return done()
    if (former.asked >= questionsAllowed) {
      showToast(t('advice.allAsked'))
      return 'full'
    }
    if (former.asked > seen()) {
      const { confirm, cancel } = await showModal({
        title: t('bagDetail.tips'),
        content: t('advice.another', { num: questionsAllowed - former.asked }),
        confirmText: t('calls.goOn'),
      })
      if (!confirm) return cancel ? 'asked' : undefined
    }
    const sent = await attempt(publishQuestion({ dynamic: JSON.stringify({ ...dynamic, ...order }) }))
    return sent && done()
  })

  return { dynamic, busy, submit }
}
