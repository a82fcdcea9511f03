import { showToast } from '@/platform/dialogs'
import { attempt } from '@/utils/api'

/**
 * Waits for a call that changes something, shows the service's own word on it and gives the reply. It gives nothing when
 * the call was refused or not answered, of which the call itself has told.
 */
export async function told<Reply extends { msg?: string }>(call: Promise<Reply>): Promise<Reply | undefined> {
  const reply = await attempt(call)
  if (reply?.msg) showToast(reply.msg)
  return reply
}
