import { appConfig } from '@/app/config'
import { getUser, type UserInfo } from '@/app/session'
import { init, messagingRuns, syncUserInfo } from '@/common/messaging'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { attempt, syncCommunityUser, userInfoGet } from '@/utils/api'

/** The community identity, kept as "commUser". */
export interface CommUser {
  cuid?: string
  cuserId?: string
  nickname?: string
  avatar?: string
}

async function renewIdentity() {
  const reply = await attempt(userInfoGet<UserInfo | undefined>())
  const user = reply?.data
  if (!user?.id) return
  const synced = await attempt(
    syncCommunityUser<CommUser | undefined>({
      cUserId: user.id,
      nickname: user.nickName,
      phone: user.phone,
      avatar: user.headimgUrl,
    }),
  )
  if (synced?.data) setStorage('commUser', synced.data)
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
