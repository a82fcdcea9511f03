import { listOf } from '@/utils/api'
import { readJson } from '@/platform/json'
import { fieldKinds, type FieldOption, type FileCombo, type FileField } from '@/utils/api/health'

/** What a field holds while it is filled in: the chosen options or the addresses of files as a list, else its text. */
export type FieldAnswer = string | string[]

/** How an option travels that is chosen, or isn't. */
export type OptionWriter = (option: FieldOption, chosen: boolean) => Record<string, unknown>

export const isKind = ({ type }: FileField, ...names: (keyof typeof fieldKinds)[]) =>
  names.some((name) => Number(type) === fieldKinds[name])

function parsedList(text: unknown): unknown[] | undefined {
  try {
    const list: unknown = typeof text === 'string' && readJson(text)
    return Array.isArray(list) ? list : undefined
  } catch {
    return undefined
  }
}

/** The options without the marks of what was chosen: the value says so. */
export const optionsOf = ({ enums }: FileField): FieldOption[] =>
  (parsedList(enums) ?? []).flatMap((option) => {
    if (typeof option !== 'object' || !option) return []
    const { check: _, checked: __, ...own } = option as FieldOption
    return own
  })

/** Whether the client has a control for it. Nothing else can be demanded, and it goes back as it came. */
const canBeFilled = (field: FileField) =>
  isKind(field, 'text', 'number', 'date', 'pictures', 'videos') ||
  (isKind(field, 'choice', 'choices') && optionsOf(field).length > 0)

/** Lists travel as their entries joined by ",", some as JSON. */
function listIn(value: unknown): string[] {
  const list = Array.isArray(value) ? value : (parsedList(value) ?? String(value ?? '').split(','))
  return list.map(String).filter(Boolean)
}

const isPlain = (value: unknown) => value === undefined || value === null || typeof value === 'string'
const textOf = (value: unknown) => (isPlain(value) ? String(value ?? '') : JSON.stringify(value))

export function readField(field: FileField): FieldAnswer {
  if (isKind(field, 'pictures', 'videos')) return listIn(field.value)
  if (!isKind(field, 'choices')) return textOf(field.value)
  const chosen = listIn(field.value)
  return optionsOf(field).flatMap(({ value }) => (chosen.includes(value) ? value : []))
}

/** The field as it travels. What the user hasn't changed keeps its value, however it was written. */
export function writeField(field: FileField, answer: FieldAnswer, writeOption: OptionWriter): FileField {
  if (!canBeFilled(field)) return field
  const keeps =
    !isKind(field, 'pictures', 'videos') &&
    isPlain(field.value) &&
    String(answer) === String(readField(field))
  const written = { ...field, value: keeps ? field.value : String(answer) }
  if (isKind(field, 'choices'))
    written.enums = JSON.stringify(
      optionsOf(field).map((option) => writeOption(option, answer.includes(option.value))),
    )
  return written
}

export const isMissing = (field: FileField, answer: FieldAnswer) =>
  Boolean(field.necessary) && !answer.length && canBeFilled(field)

/** Servers leave sections empty. */
export const sectionsOf = (combos: readonly (FileCombo | null)[] | null | undefined): FileCombo[] =>
  listOf(combos).flatMap((combo) => combo ?? [])
