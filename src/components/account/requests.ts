import { t } from '@/app/translator'
import { showToast } from '@/platform/dialogs'
import { frontPage, onUnload } from '@/platform/pages'
import { attempt, type ApiReply, type SignedInUser } from '@/utils/api'
import { hasCode } from '@/common/isCode'

/** Whether the server has sent the code that `call` asks for. The user is told. */
export async function codeSent(call: Promise<ApiReply>): Promise<boolean> {
  const reply = await attempt(call)
  if (!reply) return false
  const sent = hasCode(reply, 0)
  const title = sent ? t('codelogin.sentsuccessfully') : reply.msg
  if (title) showToast({ title, duration: 1500 })
  return sent
}

/**
 * The user whom a sign-in answers with; nothing when it was refused, which the user has been told, or when they have left
 * the page meanwhile. `refusal` stands in place of the server's word.
 */
export async function signedInUser(
  call: Promise<ApiReply<SignedInUser | null>>,
  refusal?: string,
): Promise<SignedInUser | undefined> {
  let left = false
  onUnload(() => (left = true), frontPage())
  const reply = await attempt(call)
  if (left || !reply) return
  const { data, msg } = reply
  const isAccepted = hasCode(reply, 0)
  // Without both the user would be a guest who is told that they are signed in.
  if (isAccepted && data?.id && data.thirdSession) return data
  showToast(refusal || (!isAccepted && msg) || '登录失败')
}
