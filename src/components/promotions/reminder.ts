import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { attempt, concelTemplateInfo, sendTemplateInfo } from '@/utils/api'
import { toLogin } from '@/utils/loginGuard'

/**
 * Has the user reminded of goods when their activity begins, or no longer. Gives whether the goods are to be read
 * again: also when no answer came, or the user had done it on another phone.
 */
export async function setReminder(
  goods: { activityId: string; spuId: string },
  on: boolean,
): Promise<boolean> {
  if (!getUser().id) {
    await toLogin()
    return false
  }
  const done = await attempt((on ? sendTemplateInfo : concelTemplateInfo)(goods))
  if (done) showToast(t(on ? 'reminder.set' : 'reminder.cancelled'))
  return true
}
