import { t } from '@/app/translator'
import { isSignedIn } from '@/components/askLogin'

/** True for a signed-in user; a guest is asked to sign in first. */
export const isMember = () =>
  isSignedIn({ content: t('showModal.firstLogin'), confirmText: t('showModal.goLogin') })
