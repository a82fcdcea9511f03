import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { log } from '@/platform/log'

/** The messaging client as the rest of the application sees it. */
export interface MessagingClient {
  runs: () => boolean
  /** Signs the stored user in; resolves once the client is ready. */
  init: () => Promise<unknown>
  /** Updates the profile; an empty value is taken from the community user, else from the stored user. */
  syncUserInfo: (nickname?: string, avatar?: string) => unknown
  logout: () => Promise<unknown>
}

let client: MessagingClient | undefined

export const registerMessaging = (messaging: MessagingClient) => void (client = messaging)

export const messagingRuns = () => client?.runs() ?? false

/** Starts messaging for the signed-in user and gives whether it is ready. A guest is left where they are. */
export async function init(): Promise<boolean> {
  if (!client || !getUser().id) return false
  await client.init()
  return true
}

export const syncUserInfo = (nickname = '', avatar = '') => client?.syncUserInfo(nickname, avatar)

/** Ends the signed-in user's messaging, also one that is only starting. Its failure keeps nobody from signing out. */
export async function signOutOfMessaging(): Promise<void> {
  globalData.userInfo = null
  await client?.logout().catch((failure: unknown) => log.warn('messaging sign-out failed', failure))
}
