import { computed, ref, watch } from 'vue'
import { ledger } from '@/app/ledger'
import { useRecord } from '@/components/use/useRecord'
import { attempt, inBackground, isUnanswered, isUnsent, listOf, type Id } from '@/utils/api'
import { getOpenQuestions, getQuestion, pushAnswer, submitExam, type ExamQuestion } from '@/utils/api/exam'
import { answerOf, isGiven, nothingGiven, type Given } from './answers'

/** An attempt as its page is opened: one under way tells its `id` with the first reply. */
export interface OpenedAttempt {
  exam_id: Id
  id?: Id
  auto_submit?: number | string | null
}

/** What stands on the page and hasn't reached the server: whoever goes on with the attempt finds it there. */
const drafts = ledger<Given>('examAnswers', { days: 30 })

type Outcome = 'taken' | 'refused' | 'lost'

/** Takes the user through the questions of an attempt that are still open, one by one, and hands it in once. */
export function useAnswering({ exam_id, id }: OpenedAttempt, type = '') {
  let sn_id = id
  let begun = false
  let answered = 0
  /** The place of the question among those of this visit, from 1, and how many there are. */
  const place = ref(1)
  const count = ref(0)
  /** Empty without a limit. */
  const endTime = ref('')

  const given = ref<Given>(nothingGiven())
  /** The answer to the question on the page has reached the server. */
  const accepted = ref(false)

  const draftId = (question: ExamQuestion) => `${sn_id}.${question.exercises_id}`

  const question = useRecord(
    async (): Promise<{ data?: ExamQuestion }> => {
      const open = (await getOpenQuestions({ exam_id, sn_id })).data
      sn_id = open?.sn_id ?? sn_id
      if (!begun) count.value = Number(open?.count) || 0
      // A reply that tells nothing doesn't say that all has been answered.
      if (!open || !sn_id) return Promise.reject('no attempt')
      const [next] = listOf(open.list)
      if (!next) return {}
      const { exercises_id } = next
      if (!exercises_id) return Promise.reject('no question')
      const { data } = await getQuestion({ exam_id, type, exercises_id, sn_id })
      const [found] = listOf(data?.list)
      if (!data || !found) return Promise.reject('no question')
      if (!begun) endTime.value = data.end_time ?? ''
      begun = true
      return { data: { ...found, exercises_id } }
    },
    {
      use(next) {
        place.value = answered + 1
        accepted.value = false
        given.value = drafts.find(draftId(next)) ?? nothingGiven()
      },
    },
  )
  void question.reload()

  watch(given, (now) => {
    const asked = question.record.value
    if (!asked || accepted.value) return
    if (isGiven(now)) drafts.note(draftId(asked), now)
    else drafts.settle(draftId(asked))
  })

  /** An answer whose reply got lost may have been taken, and another phone may have answered. */
  async function isTaken({ exercises_id }: ExamQuestion) {
    const open = await inBackground(() => getOpenQuestions({ exam_id, sn_id }))
    return (
      Boolean(open?.data) &&
      !listOf(open?.data?.list).some((one) => String(one.exercises_id) === String(exercises_id))
    )
  }

  async function push(): Promise<Outcome> {
    const asked = question.record.value
    if (!asked || accepted.value) return 'taken'
    try {
      await pushAnswer({ ...answerOf(asked, given.value), sn_id: sn_id!, exercises_id: asked.exercises_id! })
    } catch (failure) {
      if (failure instanceof Error) throw failure
      if (isUnanswered(failure) || isUnsent(failure)) return 'lost'
      if (!(await isTaken(asked))) return 'refused'
    }
    accepted.value = true
    answered++
    drafts.settle(draftId(asked))
    return 'taken'
  }

  let sending: Promise<Outcome> | undefined
  /** Sends the answer that stands on the page. It stays there whatever comes of it. */
  const send = () => (sending ??= push().finally(() => (sending = undefined)))

  let handedIn: Promise<boolean> | undefined
  async function submit() {
    const reply = await attempt(submitExam({ exam_id, sn_id: sn_id! }))
    if (!reply) handedIn = undefined
    return Boolean(reply)
  }
  /**
   * Hands the attempt in, with what has been given for the question on the page. False when the server hasn't heard of
   * it: then it can be tried again.
   */
  async function handIn(): Promise<boolean> {
    if (!handedIn && (sending || (!accepted.value && isGiven(given.value))) && (await send()) === 'lost')
      return false
    return (handedIn ??= submit())
  }

  return {
    question,
    given,
    accepted,
    place,
    count,
    endTime,
    /** Whether no other question follows the one on the page. */
    isLast: computed(() => question.status.value === 'there' && place.value === count.value),
    /** Nothing until the server has told. */
    attemptId: () => sn_id,
    next: question.reload,
    send,
    handIn,
  }
}
