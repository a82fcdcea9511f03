import { dateMode, freshAnswers, groupsOf, kindOf } from '@/components/remark/remark'
import type { RemarkAnswer, RemarkField } from '@/utils/api'

/** The fields as the form of a shop asks them: nothing has to be answered, days are single ones, files have one limit. */
export const fieldsOf = (fields: RemarkField[]): RemarkField[] =>
  fields.map((field) => ({
    ...field,
    required: 0,
    maxSize: null,
    maxNumber: null,
    ...(kindOf(field) === 1 && dateMode(field) !== 'slot' && { value: ['yyyy-MM-dd'] }),
  }))

/** The shop gets all options of a group that the customer leaves alone. */
export const answersOf = (fields: RemarkField[]): RemarkAnswer[] =>
  freshAnswers(fields).map((answer, at) =>
    [4, 5].includes(kindOf(answer)) ? { ...answer, value: groupsOf(fields[at]!) } : answer,
  )

/** The amount to pay stands in the field of the given name, in whole yuan; 0 when there is none. */
export function amountOf(answers: RemarkAnswer[], name: string): number {
  const answer = answers.find((one) => one.name === name)
  const amount = Math.trunc(Number(Array.isArray(answer?.value) ? answer.value[0] : undefined))
  return Number.isSafeInteger(amount) && amount > 0 ? amount : 0
}
