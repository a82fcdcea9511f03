import { groupsOf, kindOf } from '@/components/remark/remark'
import type { RemarkAnswer, RemarkField } from '@/utils/api'

/** One group of a choice field; `answer` lists the chosen options by their places. */
export interface Question {
  id: string
  name: string
  several: boolean
  options: string[]
  answer: number[]
}

const isChoice = (field: RemarkField) => [4, 5].includes(kindOf(field))

/** The questions of a form; fields of other kinds ask nothing here. */
export const questionsOf = (fields: RemarkField[]): Question[] =>
  fields.filter(isChoice).flatMap((field) =>
    groupsOf(field).map(({ key, value }, at) => ({
      id: `${field.id}${at}`,
      name: key,
      several: kindOf(field) === 5,
      options: value,
      answer: [],
    })),
  )

/** The answers as the server takes them: each group keeps what was chosen of it, also a single choice as a list. */
export function remarkItems(fields: RemarkField[], questions: Question[]): (RemarkAnswer | object)[] {
  const byId = new Map(questions.map((question) => [question.id, question]))
  return fields.map((field) => {
    if (!field.value?.length) return {}
    const value = isChoice(field)
      ? groupsOf(field).map((group, at) => {
          const { answer, options } = byId.get(`${field.id}${at}`)!
          const chosen = answer.map((place) => options[place])
          const kept =
            group.value.length > 1 ? group.value.filter((one) => chosen.includes(one)) : group.value
          return { ...group, value: kept }
        })
      : field.value
    return { remarkId: field.id, name: field.name, type: field.type, sort: field.sort, value }
  })
}
