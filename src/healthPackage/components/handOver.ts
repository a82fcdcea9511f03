import { sectionsOf } from '@/components/health/fields'
import { getStorage, replaceStorage } from '@/platform/storage'
import type { CollectTemplate, FileCombo, FileField, HealthFile } from '@/utils/api/health'

/** A section as it is handed on. */
interface HandedSection {
  name?: string | null
  fileItems: FileField[]
}

/** What is to be reported of a file's day. */
interface HandedDiary {
  id: string
  fileId: string
  name?: string | null
  templateCode: string
  sonCombos: HandedSection[]
}

const pack = (combos: HealthFile['fileCombos']): HandedSection[] =>
  sectionsOf(combos).map(({ name, fileFields }) => ({ name, fileItems: fileFields ?? [] }))
const unpack = (sections: HandedSection[]): FileCombo[] =>
  sections.map(({ name, fileItems }) => ({ name, fileFields: fileItems }))

const baseFields = [
  'id',
  'userId',
  'nickname',
  'fileName',
  'shopId',
  'realName',
  'sex',
  'age',
  'phone',
  'birthday',
  'height',
  'weight',
  'remark',
  'avatar',
  'self',
] as const

/** Leaves a file for the page that edits it. */
export function handOverFile(file: HealthFile) {
  const base = baseFields.map((name) => [name, file[name]])
  replaceStorage('userForm', { ...Object.fromEntries(base), templateCode: null })
  replaceStorage('sonCombos', pack(file.fileCombos))
}

/**
 * The file that was left. Another tab may have left its own since: nothing is given then, or what is entered about one
 * person would land in the file of another. The same goes for the diary.
 */
export function handedFile(id?: string): HealthFile | undefined {
  const file = getStorage<HealthFile | null>('userForm')
  if (!file || (id && file.id !== id)) return undefined
  return { ...file, fileCombos: unpack(getStorage<HandedSection[]>('sonCombos') || []) }
}

export function handOverDiary(fileId: string, template: CollectTemplate) {
  const { id, reportId, templateName, templateCode, fileCombos } = template
  replaceStorage('edit_report', {
    id,
    fileId,
    reportId,
    name: templateName,
    disabled: false,
    sonCombos: pack(fileCombos),
    templateCode,
    userForm: {},
    headImg: '',
  })
}

export function handedDiary(fileId?: string, template?: string) {
  const diary = getStorage<HandedDiary | null>('edit_report')
  if (!diary || (fileId && diary.fileId !== fileId) || (template && diary.id !== template)) return undefined
  return { ...diary, fileCombos: unpack(diary.sonCombos) }
}
