import { useLeaveLater, backOr } from '@/components/use/useLeaveLater'
import { showToast } from '@/platform/dialogs'
import { pageBeneath } from '@/platform/pages'

/** Has the list beneath read again. */
export function refreshBeneath() {
  const refresh = pageBeneath()?.methods.refresh
  if (typeof refresh === 'function') refresh()
}

/** Says a word, has the list beneath read again and goes back to it. */
export function useAfterChange() {
  const leaveLater = useLeaveLater()
  return (word: string) => {
    showToast({ title: word, icon: 'success' })
    // The list renews while the word is read, also for a user who doesn't wait for it.
    refreshBeneath()
    return leaveLater(1000, () => backOr('/commPackage/pages/inquiryAdmin/index'))
  }
}
