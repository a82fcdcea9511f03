import { getStorage, storeForTab } from '@/platform/storage'
import { listOf } from '@/utils/api'
import type { ExamQuestion } from '@/utils/api/exam'
import { isChoice } from './answers'

const key = 'subjectList'

/** The answered questions that the pages of questions leaf through. */
export const reviewedQuestions = () => listOf(getStorage<ExamQuestion[]>(key) || [])

export const keepReviewed = (questions: ExamQuestion[]) =>
  storeForTab(
    key,
    questions.map((question) => ({ ...question, isChoose: isChoice(question) })),
  )
