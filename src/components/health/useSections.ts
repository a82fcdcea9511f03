/*
 * Keeps the sections of a form and, apart from them, what the user enters. `begin` has to come
 * first: it fills both from the server's records. `missing` and `write` then pair each field with
 * its answer by section and place alone, so the two must keep the same order.
 */
import { listOf } from '@/utils/api'
import { ref, shallowRef } from 'vue'
import type { FileCombo, FileField } from '@/utils/api/health'
import { isMissing, readField, sectionsOf, writeField, type FieldAnswer, type OptionWriter } from './fields'

export interface PlacedField {
  field: FileField
  section: number
  place: number
}

/** The sections of a health file with what is filled in, an answer for each field at its place. */
export function useSections() {
  // Replaced only as a whole, hence shallow; `answers` is deep, since single entries are changed
  // in place.
  const sections = shallowRef<FileCombo[]>([])
  const answers = ref<FieldAnswer[][]>([])

  function begin(combos: readonly (FileCombo | null)[] | null | undefined) {
    sections.value = sectionsOf(combos)
    answers.value = sections.value.map(({ fileFields }) => listOf(fileFields).map(readField))
  }

  // A place without an answer counts as an empty text.
  const answerTo = (section: number, field: number) => answers.value[section]?.[field] ?? ''

  /** By section, what has to be filled and isn't. */
  const missing = (): PlacedField[][] =>
    sections.value.map(({ fileFields }, section) =>
      listOf(fileFields)
        .map((field, place) => ({ field, section, place }))
        .filter(({ field, place }) => isMissing(field, answerTo(section, place))),
    )

  // Builds new records and leaves `sections` untouched, so it can run again after a failed
  // sending. A section whose `fileFields` is null keeps it.
  const write = (writeOption: OptionWriter): FileCombo[] =>
    sections.value.map((section, at) => ({
      ...section,
      fileFields:
        section.fileFields &&
        listOf(section.fileFields).map((field, place) => writeField(field, answerTo(at, place), writeOption)),
    }))

  return { sections, answers, begin, missing, write }
}

export type Sections = ReturnType<typeof useSections>
