import { getUser, renewUser } from '@/app/session'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { showModal } from '@/platform/dialogs'
import { back, frontPage, replace } from '@/platform/pages'
import { attempt, getAgentApplyStatus, hasCode, userInfoGet } from '@/utils/api'

/** Says that an application is looked at, and leads its user away from the form. */
export async function leaveUnderReview(page = frontPage()) {
  await showModal({
    title: t('applyAgent.underreview'),
    content: t('applyAgent.Currentlyapplied'),
    showCancel: false,
    confirmText: t('applyAgent.Igotit'),
  })
  // Who came by a link has nothing beneath.
  if (frontPage() === page) await attempt(back())
}

/**
 * An earlier application to become an agent decides whether there can be another one. When there can't, the user is led
 * away. Gives nothing when the server didn't say.
 */
export async function canApplyAgain(): Promise<boolean | undefined> {
  const page = frontPage()
  const reply = await attempt(getAgentApplyStatus())
  if (!reply) return undefined
  if (frontPage() !== page) return false
  if (!reply.data || !hasCode(reply, 0)) return true

  const { status, remark } = reply.data
  const confirmText = t('applyAgent.Igotit')
  if (isCode(status, 1)) {
    const isAgent = () => isCode(getUser().disType, 3)
    if (!isAgent()) {
      // Approved since the user was read.
      const user = (await attempt(userInfoGet()))?.data
      if (!user) return undefined
      renewUser(user)
      if (frontPage() !== page) return false
    }
    if (isAgent()) {
      await attempt(replace('/pages/upgrade/upgrade'))
      return false
    }
  }
  if (isCode(status, 0)) {
    await leaveUnderReview(page)
    return false
  }
  if (isCode(status, 2)) {
    const title = t('applyAgent.Approvalfailed')
    const content = remark || t('applyAgent.resubmitapplication')
    await showModal({ title, content, showCancel: false, confirmText })
  }
  return true
}
