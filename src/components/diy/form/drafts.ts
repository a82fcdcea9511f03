import { getUser } from '@/app/session'
import type { RemarkAnswer, RemarkField } from '@/utils/api'

interface Draft {
  userId?: string
  answers: RemarkAnswer[]
}

/** What was filled in and not yet sent, by form. It outlives the page: a guest comes back to it from the login page. */
const drafts = new Map<string, Draft>()

export const keepDraft = (form: string, answers: RemarkAnswer[]) =>
  void drafts.set(form, { userId: getUser().id, answers })

export const dropDraft = (form: string) => void drafts.delete(form)

/** The answers kept for the form as it is now. They are their user's own; a guest's become those of who signs in. */
export function draftOf(form: string, fields: RemarkField[]): RemarkAnswer[] | undefined {
  const { userId, answers = [] } = drafts.get(form) ?? {}
  const fits =
    fields.length === answers.length &&
    fields.every(({ id, type }, at) => answers[at]!.remarkId === id && answers[at]!.type === type)
  if (!fits || (userId && userId !== getUser().id)) return
  keepDraft(form, answers)
  return answers
}
