import { listIn } from '@/common/parsed'
import type { ExamAnswer, ExamOption, ExamQuestion } from '@/utils/api/exam'

/** What the user has given for a question. */
export interface Given {
  /** The labels of the chosen options, in any order. */
  chosen: string[]
  text: string
  /** Addresses of the pictures, the videos or the recording. */
  files: string[]
}

export const nothingGiven = (): Given => ({ chosen: [], text: '', files: [] })

export const isGiven = ({ chosen, text, files }: Given) =>
  Boolean(chosen.length || text.trim() || files.length)

const kinds = {
  1: 'single',
  2: 'multiple',
  31: 'text',
  32: 'pictures',
  33: 'recording',
  34: 'videos',
} as const
export type QuestionKind = (typeof kinds)[keyof typeof kinds]

export const kindOf = ({ type }: Pick<ExamQuestion, 'type'>): QuestionKind | undefined =>
  kinds[Number(type) as keyof typeof kinds]

const written: (QuestionKind | undefined)[] = ['text', 'pictures']

export const isChoice = ({ type }: Pick<ExamQuestion, 'type'>) => Number(type) < 30
export const isWritten = (question: Pick<ExamQuestion, 'type'>) => written.includes(kindOf(question))

export const optionsOf = ({ option }: Pick<ExamQuestion, 'option'>) =>
  listIn<ExamOption>(option).map((one) => ({ ...one, item: String(one.item) }))

/** The answer as the server takes it. */
export function answerOf(
  question: ExamQuestion,
  { chosen, text, files }: Given,
): Pick<ExamAnswer, 'answer' | 'file_answer_url'> {
  if (isChoice(question)) {
    const labels = optionsOf(question).map(({ item }) => item)
    return { answer: labels.filter((label) => chosen.includes(label)).join(','), file_answer_url: '' }
  }
  return {
    answer: isWritten(question) ? text : '',
    file_answer_url: kindOf(question) === 'text' ? '' : files.join(','),
  }
}

const split = (text: string | null | undefined) =>
  (text ?? '')
    .split(',')
    .map((part) => part.trim())
    .filter(Boolean)

/** What was given for a question that has been answered. */
export const recordedOf = ({ user_answer, userExercises }: ExamQuestion): Given => ({
  chosen: split(user_answer),
  text: user_answer ?? '',
  files: split(userExercises?.file_answer_url),
})

/** Whether the one choice was the right one. */
export const isRightChoice = (question: ExamQuestion) => {
  const { chosen } = recordedOf(question)
  return optionsOf(question).some(({ item, is_right }) => chosen.includes(item) && Number(is_right) === 1)
}
