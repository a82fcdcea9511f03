import { getUser, type UserInfo } from '@/app/session'
import { setStorage } from '@/platform/storage'
import { attempt, inBackground, syncCommunityUser, userInfoGet } from '@/utils/api'

/** Tells the community service about the signed-in user, and keeps its record under `key`. */
export async function communityUser(user: UserInfo, key: 'commUser' | 'communityUser' = 'commUser') {
  const reply = await inBackground(() =>
    syncCommunityUser({
      cUserId: user.id,
      nickname: user.nickName,
      avatar: user.headimgUrl,
      phone: user.phone,
      ...(key === 'communityUser' && { gender: user.sex }),
    }),
  )
  // The answer may come after the user has signed out, or in as another.
  if (reply?.data && getUser().id === user.id) setStorage(key, reply.data)
}

/** Tells the community service about the user as the mall knows them now. */
export async function renewIdentity(): Promise<void> {
  const reply = await attempt(userInfoGet())
  if (reply?.data?.id) await communityUser(reply.data)
}
