import { onScopeDispose } from 'vue'
import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { isSessionRefused } from '@/utils/api'
import { storeAnswerFile } from '@/utils/api/exam'
import { isObject } from '@/utils/isObject'

const reasonOf = (failure: unknown) => String((isObject(failure) ? failure.errMsg : failure) ?? '')

/**
 * Stores the files of answers. One that didn't arrive is sent again until the user gives it up: a photo or a recording
 * may be nowhere else.
 */
export function useAnswerFiles() {
  let gone = false
  onScopeDispose(() => (gone = true))

  /** Gives the address, nothing for a file that was given up. */
  async function store(path: string): Promise<string | undefined> {
    let reason = ''
    try {
      const { link } = await storeAnswerFile(path, t('userInfo.Uploading'))
      if (link) return link
    } catch (failure) {
      if (failure instanceof Error) throw failure
      if (isSessionRefused(failure)) return undefined
      reason = reasonOf(failure)
    }
    if (gone) return undefined
    const { cancel } = await showModal({
      title: t('shopDetail.Tips'),
      content: `上传失败${reason}`,
      confirmText: t('exam.sendAgain'),
      cancelText: t('exam.giveUp'),
    })
    return cancel || gone ? undefined : store(path)
  }
  return store
}
