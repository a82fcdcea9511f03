import { fieldKinds, type FieldOption, type FileCombo, type FileField } from '@/utils/api/health'

/** What a field holds while it is filled in: the chosen options or the addresses of files as a list, else its text. */
export type FieldAnswer = string | string[]

/** How an option travels that is chosen, or isn't. */
export type OptionWriter = (option: FieldOption, chosen: boolean) => Record<string, unknown>

export const isKind = ({ type }: FileField, ...names: (keyof typeof fieldKinds)[]) =>
  names.some((name) => Number(type) === fieldKinds[name])

/** Fields that the client has a control for. No other can be demanded. */
export const canBeFilled = (field: FileField) =>
  isKind(field, 'text', 'number', 'choice', 'choices', 'date', 'pictures', 'videos')

const isList = (field: FileField) => isKind(field, 'choices', 'pictures', 'videos')

function parsedList(text: string): unknown[] | undefined {
  try {
    const list: unknown = JSON.parse(text)
    return Array.isArray(list) ? list : undefined
  } catch {
    return undefined
  }
}

const texts = (list: readonly unknown[]) =>
  list.filter((one) => one !== null && one !== undefined && one !== '').map(String)

/** Lists travel as their entries joined by ",", or as JSON. */
function listIn(value: unknown): string[] {
  if (Array.isArray(value)) return texts(value)
  if (typeof value !== 'string') return []
  return texts((/^\s*\[/.test(value) && parsedList(value)) || value.split(','))
}

const textOf = (value: unknown) =>
  value === null || value === undefined ? '' : typeof value === 'string' ? value : JSON.stringify(value)

/** The options without the marks that tell which were chosen: the value says so. */
export const optionsOf = ({ enums }: FileField): FieldOption[] =>
  ((typeof enums === 'string' && parsedList(enums)) || []).flatMap((option) => {
    if (typeof option !== 'object' || !option) return []
    const { check: _, checked: __, ...own } = option as FieldOption
    return own
  })

export function readField(field: FileField): FieldAnswer {
  if (!isList(field)) return textOf(field.value)
  const list = listIn(field.value)
  if (!isKind(field, 'choices')) return list
  return optionsOf(field).flatMap(({ value }) => (list.includes(value) ? [value] : []))
}

/**
 * The field as it travels with the answer. What there is no control for goes back as it came, and so does the value of
 * options whose choice hasn't changed.
 */
export function writeField(field: FileField, answer: FieldAnswer, writeOption: OptionWriter): FileField {
  if (!canBeFilled(field)) return field
  const unchanged = isKind(field, 'choices') && String(answer) === String(readField(field))
  return {
    ...field,
    value: unchanged ? field.value : String(answer),
    ...(isKind(field, 'choices') &&
      field.enums && {
        enums: JSON.stringify(optionsOf(field).map((one) => writeOption(one, answer.includes(one.value)))),
      }),
  }
}

/** Servers leave sections empty. */
export const sectionsOf = (combos: readonly (FileCombo | null)[] | null | undefined): FileCombo[] =>
  (combos ?? []).flatMap((combo) => (combo ? [{ ...combo, fileFields: combo.fileFields ?? [] }] : []))
