import { t } from '@/app/translator'
import { showLoading, showToast } from '@/platform/dialogs'
import { previewImage } from '@/platform/media'
import { saveFile } from '@/platform/saveFile'
import type { WorkProgramme } from '@/utils/api'
import { img } from '@/utils/links'

const endingIn = (address: string) =>
  (/\.(\w*[a-z]\w*)$/i.exec(address) ?? /\.(\w+)[?#]/.exec(address))?.[1] ?? ''

/** The title as a file's name, which tells the phone by its ending how to open it. */
export function fileName({ title, wordUrl }: Pick<WorkProgramme, 'title' | 'wordUrl'>): string {
  const ending = endingIn(wordUrl ?? '')
  const name = title || '方案文件'
  return !ending || name.toLowerCase().endsWith(`.${ending.toLowerCase()}`) ? name : `${name}.${ending}`
}

/** Shows a picture; any other file is the user's to keep or to open elsewhere. */
export async function openProgrammeFile(programme: WorkProgramme) {
  const address = img(programme.wordUrl)
  if (!address) return showToast(t('hiring.noFile'))
  if (/^(jpe?g|png)$/i.test(endingIn(address))) return previewImage([address])
  const hideMask = showLoading(t('hiring.fetchingFile'), true)
  try {
    await saveFile(address, fileName(programme))
  } catch (failure) {
    if (failure instanceof Error) throw failure
    showToast(t('hiring.fileNotOpened'))
  } finally {
    hideMask()
  }
}
