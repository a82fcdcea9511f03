import { shoppingCartCount } from '@/app/launch'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { keepSignedIn, syncUerInfo } from '@/components/account/afterSignIn'
import { joined } from '@/components/account/checks'
import { showModal } from '@/platform/dialogs'
import { inBackground, login } from '@/utils/api'
import { getUserInfo } from '@/utils/globalFun'

/** Says what has been done, "注册" say. Either button leads on. */
export const congratulate = (typeName: string) =>
  showModal({
    title: t('shopDetail.Tips'),
    content: joined(t('loginRegister.Congratulations'), typeName, t('loginRegister.success')),
    confirmText: t('goodsDetail.determines'),
    cancelText: t('shareComponent.cancel'),
  })

/**
 * Signs a new user of the pregnancy edition in with the password just chosen. Nothing waits for it: the session of the
 * registration serves until then.
 */
export async function loginSub(form: { phone: string; password: string }, registerSync = false) {
  const { phone, password } = form
  const user = (await inBackground(() => login({ password, phone })))?.data
  // The answer may come after the user has signed out, or in as another.
  if (!user || getUser().id !== user.id) return
  keepSignedIn(user)
  void getUserInfo()
  if (registerSync) void syncUerInfo(user)
  void shoppingCartCount()
}
