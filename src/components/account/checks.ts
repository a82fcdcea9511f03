import { t } from '@/app/translator'
import { hideToast, showToast } from '@/platform/dialogs'

/** Whether something that a form needs is there; the user is told when it isn't, until it is. */
export function demand(given: unknown, text: string, duration = 3000): boolean {
  if (given) hideToast()
  else showToast({ title: text, duration })
  return Boolean(given)
}

/** Texts that make one: where words are parted, by the blanks that the texts themselves lack. */
export const joined = (...texts: string[]) =>
  texts.reduce((text, next) => text + (/\w$/.test(text) && /^\w/.test(next) ? ' ' : '') + next)

const reminder = [
  'appointPackageComfirmOrder.Pleasetick',
  'codelogin.agree',
  'codelogin.UserAgreement',
  'codelogin.and',
  'codelogin.PrivacyPolicy',
]

/** `demand` for the box of the agreements. */
export const hasAgreed = (ticked: boolean) => demand(ticked, joined(...reminder.map((key) => t(key))))
