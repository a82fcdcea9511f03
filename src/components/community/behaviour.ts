import { appConfig } from '@/app/config'
import { getUser } from '@/app/session'
import { renewIdentity } from '@/components/account/communityUser'
import { showToast } from '@/platform/dialogs'
import { getStorage } from '@/platform/storage'
import { attempt, checkFocus, focusUser, type CommUser } from '@/utils/api'

/** What users do to each other, to posts and to comments, in the community service's numbers. */
const kinds = {
  follow: { foreignType: 4, behaviourType: 1 },
  upvote: { foreignType: 1, behaviourType: 2 },
  dislike: { foreignType: 1, behaviourType: 6 },
  upvoteComment: { foreignType: 5, behaviourType: 2 },
} as const
export type Behaviour = keyof typeof kinds

/** The user's identity in the community; nothing for a guest, and where there is no such service. */
export const commUser = () => getStorage<CommUser | null>('commUser') || undefined

/** The same for who came here without passing home, which fetches it. */
export async function identity(): Promise<CommUser | undefined> {
  if (appConfig.useJavaCommunity && getUser().id && !commUser()) await renewIdentity()
  return commUser()
}

/** An id from an address is a text, whatever the service gave. */
export const isOwn = ({ cuid }: { cuid?: string | null }) =>
  Boolean(cuid) && String(cuid) === String(commUser()?.cuid)

const bodyOf = async (behaviour: Behaviour, foreignId: string) => ({
  cuid: (await identity())?.cuid,
  foreignId,
  ...kinds[behaviour],
})

/** Whether the user follows somebody; nothing when the service doesn't say. */
export const follows = async (cuid: string) => (await attempt(checkFocus(await bodyOf('follow', cuid))))?.data

const underWay = new Set<string>()

/** Does nothing while the same is on its way already. */
export async function once<T>(key: string, work: () => Promise<T>): Promise<T | undefined> {
  if (underWay.has(key)) return undefined
  underWay.add(key)
  try {
    return await work()
  } finally {
    underWay.delete(key)
  }
}

/**
 * Turns a behaviour over and gives how it stands now: nothing when the service has refused, or while an earlier tap has
 * no answer yet. Only then what is shown changes.
 */
export const toggle = (behaviour: Behaviour, foreignId: string, isOn: boolean) =>
  once(`${behaviour} ${foreignId}`, async () => {
    const body = { ...(await bodyOf(behaviour, foreignId)), scene: 1 }
    return (await attempt(focusUser(body, !isOn))) && !isOn
  })

/** Follows somebody or no longer does, and says so. */
export async function toggleFollow(cuid: string, isOn: boolean): Promise<boolean | undefined> {
  const isNow = await toggle('follow', cuid, isOn)
  if (isNow !== undefined) showToast(isNow ? '关注成功' : '取消成功')
  return isNow
}

/** A count after one more or one less. */
export const moved = (count: number | null | undefined, isMore: boolean) =>
  Math.max(0, Number(count ?? 0) + (isMore ? 1 : -1))
