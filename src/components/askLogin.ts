import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { showModal } from '@/platform/dialogs'
import { toLogin } from '@/utils/loginGuard'

/**
 * True for a signed-in user. A guest who is about to buy is asked to sign in first, and comes back to the page
 * afterwards.
 */
export function isSignedInToBuy(title = t('userInfo.Tips')): boolean {
  if (getUser().id) return true
  void showModal({
    title,
    content: t('goodsDetail.pleaseLogInFirst'),
    confirmText: t('goodsDetail.goToLogin'),
    once: true,
  }).then(({ confirm }) => void (confirm && toLogin()))
  return false
}
