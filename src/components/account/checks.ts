import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'

/** Whether something that a form needs is there; the user is told when it isn't. */
export function demand(given: unknown, text: string, duration = 3000): boolean {
  if (!given) showToast({ title: text, duration })
  return Boolean(given)
}

const reminder = [
  'appointPackageComfirmOrder.Pleasetick',
  'codelogin.agree',
  'codelogin.UserAgreement',
  'codelogin.and',
  'codelogin.PrivacyPolicy',
]

/** `demand` for the box of the agreements. */
export const hasAgreed = (ticked: boolean) => demand(ticked, reminder.map((key) => t(key)).join(''))
