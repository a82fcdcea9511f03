import { getUser } from '@/app/session'
import { messagingRuns } from '@/common/messaging'
import { whenCalm } from '@/platform/idle'
import { codeAtLast } from '@/platform/lateCode'
import { finishOpen } from './payment/unfinished'

/** Starts the chats and calls of a user who doesn't come by home, where they begin otherwise. */
export async function joinCommunity() {
  if (!getUser().id || messagingRuns()) return
  const { startCommunity } = await codeAtLast(() => import('./messaging/community'))
  await startCommunity()
}

/** What nobody waits for, after the launch and after a sign-in. */
export function catchUp() {
  whenCalm(joinCommunity)
  return finishOpen()
}
