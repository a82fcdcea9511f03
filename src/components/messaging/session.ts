import { shallowRef } from 'vue'
import { appConfig } from '@/app/config'
import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { registerMessaging } from '@/common/messaging'
import { phoneTime } from '@/platform/clock'
import { log } from '@/platform/log'
import { openMessaging, userSignature, type ChatRefusal, type Messaging } from '@/platform/messaging'
import { offerHandle } from '@/platform/pages'
import { getStorage } from '@/platform/storage'
import { renewIdentity } from '../account/communityUser'
import { awaitCalls, endCalls } from '../calls'
import { keepUnsent } from './unsent'

interface CommUser {
  cuid?: string
  nickname?: string | null
  avatar?: string | null
}

const commUser = () => getStorage<CommUser | null>('commUser') || undefined

/** Sign-in and sign-out take turns: a sign-out that nobody waits for may not fall on the next user's sign-in. */
let turns: Promise<unknown> = Promise.resolve()

function inTurn<T>(work: () => Promise<T>): Promise<T> {
  const mine = turns.then(work)
  turns = mine.catch(() => {})
  return mine
}

/** The service itself: made once, however many users sign in with it. */
let service: Promise<Messaging> | undefined

/** The current user's sign-in, running or done. */
let signedIn: Promise<Messaging> | undefined

/** The last session that ended by itself, and whether whoever shows something live may start a new one unasked. */
export const lostSession = shallowRef<{ startsAnew: boolean }>()

/** A session that ends sooner would only end again. */
const shortest = 60_000

function load(): Promise<Messaging> {
  const loading = openMessaging(appConfig.SDKAPPID)
  loading.then(
    (opened) => {
      keepUnsent(opened)
      awaitCalls(opened)
      opened.on('ended', ({ isExpired }) => {
        forget()
        void endCalls()
        lostSession.value = { startsAnew: isExpired && phoneTime() - startedAt > shortest }
      })
    },
    () => (service = undefined),
  )
  return loading
}

let startedAt = 0

function forget() {
  signedIn = undefined
  globalData.userInfo = null
}

const notSignedIn: ChatRefusal = { code: -1, message: '' }

async function signIn(isWanted: () => boolean): Promise<Messaging> {
  if (appConfig.useJavaCommunity && !commUser()) await renewIdentity()
  // Under the mall's id the service would take the user for somebody else.
  const userID = appConfig.useJavaCommunity ? commUser()?.cuid : (commUser()?.cuid ?? getUser().id)
  if (!userID || !isWanted()) throw notSignedIn
  const userSig = userSignature(userID, { appId: appConfig.SDKAPPID, secretKey: appConfig.SECRETKEY })
  const opened = await (service ??= load())
  await opened.signIn({ userID, userSig })
  if (!isWanted()) throw notSignedIn
  startedAt = phoneTime()
  globalData.SDKAppID = appConfig.SDKAPPID
  globalData.userInfo = { userID, userSig }
  return opened
}

/**
 * The messaging service, with the stored user signed in. The first who asks starts the sign-in; after a failed one the
 * next who asks tries again.
 */
export function startMessaging(): Promise<Messaging> {
  if (signedIn) return signedIn
  const mine: Promise<Messaging> = inTurn(() => signIn(() => signedIn === mine))
  signedIn = mine
  mine.catch(() => {
    if (signedIn === mine) signedIn = undefined
  })
  return mine
}

/** Also after a sign-in that failed, and a session that ended by itself: the service may know the user all the same. */
async function stopMessaging(): Promise<void> {
  forget()
  if (!service) return
  await inTurn(async () => {
    // While the service still carries what has to be said.
    await endCalls()
    await (await service)?.signOut()
  })
}

/** Writes the user's name and picture into their messaging profile. */
export async function syncUserInfo(nickname = '', avatar = ''): Promise<void> {
  const user = getUser()
  const own = commUser()
  const nick = nickname || (own ? own.nickname : user.nickName) || ''
  const face = avatar || (own ? own.avatar : user.headimgUrl) || ''
  try {
    await (await signedIn)?.updateOwnProfile({ nick, avatar: face })
  } catch (failure) {
    log.warn('messaging profile not updated', failure)
  }
}

registerMessaging({
  runs: () => Boolean(signedIn),
  init: startMessaging,
  syncUserInfo,
  logout: stopMessaging,
})

if (__SANDBOX__) offerHandle({ startMessaging })
