import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { showModal, type ModalOptions } from '@/platform/dialogs'
import { toLogin } from '@/utils/loginGuard'

/** True for a signed-in user. A guest is asked to sign in first, and comes back to the page afterwards. */
export function isSignedIn(question: Pick<ModalOptions, 'title' | 'content' | 'confirmText'>): boolean {
  if (getUser().id) return true
  void showModal({ ...question, once: true }).then(({ confirm }) => void (confirm && toLogin()))
  return false
}

/** The same for a guest who is about to buy. */
export const isSignedInToBuy = (title = t('userInfo.Tips')) =>
  isSignedIn({
    title,
    content: t('goodsDetail.pleaseLogInFirst'),
    confirmText: t('goodsDetail.goToLogin'),
  })
