import { getMode, setCartCount } from '@/app/launch'
import { forgetUser, setSession } from '@/app/session'
import { signOutOfMessaging } from '@/common/messaging'
import { relaunch } from '@/platform/pages'
import { attempt, logout } from '@/utils/api'

/** Signs the user out and opens a fresh start. A refused sign-out changes nothing. */
export async function signOut(exitUrl: string): Promise<void> {
  const reply = await attempt(logout<{ thirdSession?: string } | null>())
  if (!reply) return

  await signOutOfMessaging()
  forgetUser()
  setCartCount(0)
  if (reply.data?.thirdSession) setSession(reply.data.thirdSession)

  await getMode()
  // Not a mere change of tabs: the pages that wait behind them still show the former user's records.
  await relaunch(exitUrl || '/pages/index/index')
}
