import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { messagingRuns, syncUserInfo } from '@/common/messaging'
import { getStorage, removeStorage } from '@/platform/storage'
import { attempt, inBackground } from '@/utils/api'
import { renewIdentity } from '../account/communityUser'
import { startMessaging } from './session'

async function start() {
  if (appConfig.useJavaCommunity) {
    await renewIdentity()
    // Without it messaging would sign the user in under another name.
    if (!getStorage('commUser')) return
  } else removeStorage('commUser')
  if (!messagingRuns() && (await attempt(startMessaging()))) syncUserInfo()
}

/** Home and whatever else asks meanwhile share one start. */
let running: { id: string; work: Promise<unknown> } | undefined

/** Renews the user's community identity and starts messaging with it; nobody has asked for it. */
export async function startCommunity(): Promise<void> {
  const { id } = getUser()
  if (!id) return
  if (running?.id !== id) {
    const mine = { id, work: inBackground(start) }
    running = mine
    void mine.work.finally(() => running === mine && (running = undefined))
  }
  await running.work
}
