import { getUser } from '@/app/session'
import { messagingRuns } from '@/common/messaging'
import { whenCalm } from '@/platform/idle'
import { finishOpen } from './payment/unfinished'

/** Starts the chats and calls of a user who doesn't come by home, where they begin otherwise. */
export async function joinCommunity() {
  if (!getUser().id || messagingRuns()) return
  const community = await import('./messaging/community').catch(() => undefined)
  await community?.startCommunity()
}

/** What nobody waits for, after the launch and after a sign-in. */
export function catchUp() {
  whenCalm(joinCommunity)
  return finishOpen()
}
