import { getMode, setCartCount } from '@/app/launch'
import { forgetUser, setSession } from '@/app/session'
import { signOutOfMessaging } from '@/common/messaging'
import { relaunch } from '@/platform/pages'
import { attempt, isSessionRefused, logout } from '@/utils/api'

/** Leaves nothing of the user on the phone. */
export function forgetAccount(): void {
  // Takes as long as the messaging service does, and needs nothing of what is stored.
  void signOutOfMessaging()
  forgetUser()
  setCartCount(0)
}

/** Opens a page as a guest finds it. */
export async function startAsGuest(url = '/pages/index/index'): Promise<void> {
  await getMode()
  // Not a mere change of tabs: the pages that wait behind them still show the former user's records.
  await relaunch(url)
}

/**
 * Signs the user out and opens a fresh start. A refused sign-out changes nothing, unless the session had ended by itself:
 * then the user is as good as out, and the login page opens.
 */
export async function signOut(exitUrl: string): Promise<void> {
  let ended = false
  const call = logout().catch((failure: unknown) => {
    ended = isSessionRefused(failure)
    throw failure
  })
  const reply = await attempt(call)
  if (reply || ended) forgetAccount()
  if (!reply) return
  if (reply.data?.thirdSession) setSession(reply.data.thirdSession)
  await startAsGuest(exitUrl || undefined)
}
