import { getMode, setCartCount } from '@/app/launch'
import { forgetUser, setSession } from '@/app/session'
import { setStoreValue } from '@/app/store'
import { signOutOfMessaging } from '@/common/messaging'
import { relaunch } from '@/platform/pages'
import { removeStorage } from '@/platform/storage'
import { attempt, logout } from '@/utils/api'

/** What this phone keeps of a user beside the session, and the next user must not find. */
const personal = ['class', 'nearTeacher', 'commUser', 'pellowTemporaryData']

/** Signs the user out and opens a fresh start. A refused sign-out changes nothing. */
export async function signOut(exitUrl: string): Promise<void> {
  const reply = await attempt(logout<{ thirdSession?: string } | null>())
  if (!reply) return

  await signOutOfMessaging()
  forgetUser()
  personal.forEach(removeStorage)
  setStoreValue('selectClass', {})
  setStoreValue('classList', [])
  setCartCount(0)
  if (reply.data?.thirdSession) setSession(reply.data.thirdSession)

  await getMode()
  // Not a mere change of tabs: the pages that wait behind them still show the former user's records.
  await relaunch(exitUrl || '/pages/index/index')
}
