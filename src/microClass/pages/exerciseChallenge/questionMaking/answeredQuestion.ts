import { listOf, withoutMask, type Id } from '@/utils/api'
import { getAnsweredQuestions, type ExamQuestion } from '@/utils/api/exam'

/**
 * Finds questions of an attempt among those that have been answered, with what was right. They come in the order in
 * which they are answered, as a rule, so that one is enough to ask for; otherwise the list is gone through.
 */
export function useAnsweredQuestions() {
  /** How many had been answered before this visit. */
  let before = 0

  /** `nth`: the question's place in this visit, from 1. */
  return async function find(sn_id: Id, { exercises_id, title }: ExamQuestion, nth: number) {
    const isMeant = (one: ExamQuestion) =>
      one.exercises_id ? String(one.exercises_id) === String(exercises_id) : one.title === title
    const ask = async (page: number, limit: number) =>
      listOf((await withoutMask(() => getAnsweredQuestions({ sn_id, page, limit, show_error: 0 }))).data)

    const [likely] = await ask(before + nth, 1)
    if (likely && isMeant(likely)) return likely
    const limit = 100
    for (let page = 1; ; page++) {
      const questions = await ask(page, limit)
      const at = questions.findIndex(isMeant)
      if (at >= 0) before = (page - 1) * limit + at + 1 - nth
      if (at >= 0 || questions.length < limit) return questions[at]
    }
  }
}
