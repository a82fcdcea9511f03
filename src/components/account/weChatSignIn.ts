import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { frontPage } from '@/platform/pages'
import { authorisePhoneNumber } from '@/platform/weChat'
import { loginByPhoneMa, type SignedInUser } from '@/utils/api'
import { signedInUser } from './requests'

/**
 * The user whose number WeChat gives; nothing when they declined, have left the page, or couldn't be signed in, which they
 * are told.
 */
export async function userByWeChat(): Promise<SignedInUser | undefined> {
  const page = frontPage()
  const detail = await authorisePhoneNumber().catch(() => null)
  if (frontPage() !== page) return
  if (detail === null) showToast(t('codelogin.noNumber'))
  return detail?.encryptedData ? signedInUser(loginByPhoneMa(detail)) : undefined
}
