import { formatDate, midnight, weekdayOf } from '@/common/date'
import { listOf, type RemarkAnswer, type RemarkChoice, type RemarkField, type RemarkPick } from '@/utils/api'

/** How a date field is asked: a day with an hour, a day, or the first and last day of a span. */
export type DateMode = 'slot' | 'date' | 'range'

const modes: Record<string, DateMode> = {
  'yyyy-MM-dd-HH-mm-ss': 'slot',
  'yyyy-MM-dd': 'date',
  'select-yyyy-MM-dd': 'range',
}

export const dateMode = ({ value }: RemarkField): DateMode | undefined => modes[String(value?.[0])]

export const kindOf = ({ type }: { type: number | string }) => Number(type)

const isChoice = (field: { type: number | string }) => [4, 5].includes(kindOf(field))

export const groupsOf = ({ value }: RemarkField) =>
  listOf(value).filter((group): group is RemarkChoice => typeof group === 'object' && group !== null)

export const freshAnswers = (fields: RemarkField[]): RemarkAnswer[] =>
  fields.map((field) => ({
    remarkId: field.id,
    name: field.name,
    type: field.type,
    sort: field.sort,
    value: isChoice(field) ? groupsOf(field).map(({ key }): RemarkPick => ({ key, value: [] })) : [],
  }))

/** Whether the answers were given to these fields: the tenant may have changed them since. */
export const areAnswersTo = (fields: RemarkField[], answers: RemarkAnswer[]) =>
  fields.length === answers.length &&
  fields.every(({ id, type }, at) => answers[at]!.remarkId === id && answers[at]!.type === type)

/** What an answer lists; a region is no list. */
export const entriesOf = (answer: RemarkAnswer | undefined): unknown[] =>
  Array.isArray(answer?.value) ? answer.value : []

/** The options that the user has picked of a group. One that nobody has touched may hold all of its options. */
export const pickedOf = (group: RemarkChoice, pick: RemarkPick | undefined): string[] =>
  !pick || pick.value === group.value ? [] : [pick.value].flat()

/** The picks after a tap on an option of the group `at`: several are ticked one by one, a single one takes its place. */
export function pickOption(
  field: RemarkField,
  picks: RemarkPick[],
  at: number,
  option: string,
): RemarkPick[] {
  const group = groupsOf(field)[at]!
  const picked = pickedOf(group, picks[at])
  const value =
    kindOf(field) === 5 ? group.value.filter((one) => picked.includes(one) !== (one === option)) : option
  return picks.map((pick, index) => (index === at ? { ...pick, value } : pick))
}

export const isRequired = ({ required }: RemarkField) => Number(required) === 1

/** The kinds that have an editor. Only some forms take voices. */
export const isKnown = (field: RemarkField, withVoice = false) =>
  [1, 2, 3, 4, 5, 6, 7, 11, 12, 14, 15].includes(kindOf(field)) || (withVoice && kindOf(field) === 8)

/** A field that can't be answered is never demanded. */
const canBeAnswered = (field: RemarkField, withVoice: boolean) =>
  isKnown(field, withVoice) && (kindOf(field) !== 1 || Boolean(dateMode(field)))

function isAnswered(field: RemarkField, { value }: RemarkAnswer): boolean {
  if (!Array.isArray(value)) return true
  if (isChoice(field))
    return groupsOf(field).every(
      (group, at) => !group.value.length || pickedOf(group, value[at] as RemarkPick).length,
    )
  return value.some((entry) => (typeof entry === 'string' ? entry.trim() : entry))
}

/** The place of the first required field without a whole answer, -1 when there is none. */
export const firstMissing = (fields: RemarkField[], answers: RemarkAnswer[], withVoice = false) =>
  fields.findIndex(
    (field, index) =>
      isRequired(field) && canBeAnswered(field, withVoice) && !isAnswered(field, answers[index]!),
  )

/** The hours that can be wished for. */
export const slots = [6, 7, 8, 9, 10, 11, 14, 15, 16, 17].map((hour) => `${hour}:00-${hour + 1}:00`)

/** The seven days from tomorrow, each with the name of its weekday; the names begin with Sunday. */
export const dayColumn = (now: number, weekdays: string[]) =>
  Array.from({ length: 7 }, (_, index) => {
    const day = midnight(now, index + 1)
    return `${formatDate('YYYY-mm-dd', day)}(${weekdays[weekdayOf(day)]})`
  })
