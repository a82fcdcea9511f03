import { getMode, setCartCount } from '@/app/launch'
import { forgetUser, setSession } from '@/app/session'
import { signOutOfMessaging } from '@/common/messaging'
import { relaunch } from '@/platform/pages'
import { attempt, logout } from '@/utils/api'

/** Leaves nothing of the user on the phone. */
export async function forgetAccount(): Promise<void> {
  await signOutOfMessaging()
  forgetUser()
  setCartCount(0)
}

/** Opens a page as a guest finds it. */
export async function startAsGuest(url = '/pages/index/index'): Promise<void> {
  await getMode()
  // Not a mere change of tabs: the pages that wait behind them still show the former user's records.
  await relaunch(url)
}

/** Signs the user out and opens a fresh start. A refused sign-out changes nothing. */
export async function signOut(exitUrl: string): Promise<void> {
  const reply = await attempt(logout<{ thirdSession?: string } | null>())
  if (!reply) return
  await forgetAccount()
  if (reply.data?.thirdSession) setSession(reply.data.thirdSession)
  await startAsGuest(exitUrl || undefined)
}
