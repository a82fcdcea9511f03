import { appConfig } from '@/app/config'
import { getUser, type UserInfo } from '@/app/session'
import { communityUser } from '@/components/account/communityUser'
import { init, messagingRuns, syncUserInfo } from '@/common/messaging'
import { getStorage, removeStorage } from '@/platform/storage'
import { attempt, userInfoGet } from '@/utils/api'

async function renewIdentity() {
  const reply = await attempt(userInfoGet<UserInfo | undefined>())
  if (reply?.data?.id) await communityUser(reply.data)
}

/** Renews the user's community identity and starts messaging with it. */
export async function startCommunity(): Promise<void> {
  if (!getUser().id) return
  if (appConfig.useJavaCommunity) {
    await renewIdentity()
    // Without it messaging would sign the user in under another name.
    if (!getStorage('commUser')) return
  } else removeStorage('commUser')
  if (!messagingRuns() && (await init())) syncUserInfo()
}
