import { useLeaveLater, backOr } from '@/components/use/useLeaveLater'
import { showToast } from '@/platform/dialogs'
import { pageBeneath } from '@/platform/pages'

/** For a page above the list of sheets. Whoever goes back before the answer finds the list renewed all the same. */
export function useAfterChange() {
  const { refresh } = pageBeneath()?.methods ?? {}
  const refreshList = () => void (typeof refresh === 'function' && refresh())
  const leaveLater = useLeaveLater()

  /** Says a word, has the list read again and goes back to it. */
  function afterChange(word: string) {
    showToast({ title: word, icon: 'success' })
    // The list renews while the word is read, also for a user who doesn't wait for it.
    refreshList()
    return leaveLater(1000, () => backOr('/commPackage/pages/inquiryAdmin/index'))
  }
  return { afterChange, refreshList }
}
