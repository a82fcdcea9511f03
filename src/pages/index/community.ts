import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { messagingRuns, syncUserInfo } from '@/common/messaging'
import { renewIdentity } from '@/components/account/communityUser'
import { startMessaging } from '@/components/messaging/session'
import { getStorage, removeStorage } from '@/platform/storage'
import { attempt } from '@/utils/api'

/** Renews the user's community identity and starts messaging with it. */
export async function startCommunity(): Promise<void> {
  if (!getUser().id) return
  if (appConfig.useJavaCommunity) {
    await renewIdentity()
    // Without it messaging would sign the user in under another name.
    if (!getStorage('commUser')) return
  } else removeStorage('commUser')
  if (!messagingRuns() && (await attempt(startMessaging()))) syncUserInfo()
}
