import { reactive } from 'vue'
import { t } from '@/app/translator'
import { useDraft } from '@/components/use/useDraft'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { attempt, listOf } from '@/utils/api'
import { getQuestionIds, publishQuestion } from '@/utils/api/consultation'
import { questionsAllowed } from './consultation'

/** A question about a consultation that was paid for, while it is written and until it is sent. */
export function useQuestion(order: { order_id?: string; appoint_id?: string }) {
  const { order_id = '' } = order
  const dynamic = reactive({ content: '', imgs: [] as string[] })
  useDraft({ dynamic }, 'question')

  /** `asked`: it stands there. `full`: no further one can be asked. Nothing when it wasn't sent, and the user knows. */
  const { busy, submit } = useSubmitGuard(async (): Promise<'asked' | 'full' | undefined> => {
    if (!dynamic.content) return void showToast(t('graphicconsultation.yourproblem'))
    // Some may have been asked on another phone.
    const former = await attempt(getQuestionIds({ order_id }))
    if (!former) return undefined
    if (listOf(former.data?.dynamic_ids).length >= questionsAllowed) {
      showToast(t('advice.allAsked'))
      return 'full'
    }
    const sent = await attempt(publishQuestion({ dynamic: JSON.stringify({ ...dynamic, ...order }) }))
    if (!sent) return undefined
    Object.assign(dynamic, { content: '', imgs: [] })
    showToast(t('graphicconsultation.Postingsucceeded'))
    return 'asked'
  })

  return { dynamic, busy, submit }
}
