import { ref } from 'vue'
import { bindGroupLeader, getMode, setCartCount, shoppingCartCount } from '@/app/launch'
import { isPersonal } from '@/app/launch/guests'
import { routeList } from '@/app/pageSource'
import { formerOwner, getUser, setSession, setUser, type UserInfo } from '@/app/session'
import { AppStore, setStoreValue } from '@/app/store'
import { signOutOfMessaging } from '@/common/messaging'
import { catchUp } from '@/components/catchUp'
import { whenIdle } from '@/platform/idle'
import { log } from '@/platform/log'
import { frontPage, onUnload, readUrl, relaunch } from '@/platform/pages'
import { getStorage } from '@/platform/storage'
import { attempt, getSysconfig, inBackground, type SignedInUser } from '@/utils/api'
import { registerForProjects } from '@/utils/api/projectUser'
import { getUserInfo } from '@/utils/globalFun'
import { communityUser } from './communityUser'

/** What a sign-in answers with. */

export const home = '/pages/index/index'

/** Before the last sign-in the client was somebody else's, whose session had run out or who had signed out. */
let takesOver = false

/** Keeps the session, then the user, of a sign-in. Comes before any other call: each of them reads both. */
export function keepSignedIn(user: SignedInUser) {
  const { id } = getUser()
  const former = formerOwner()
  takesOver = Boolean(former) && former !== user.id
  // Whose session had merely run out never signed out.
  if (id !== user.id) {
    void signOutOfMessaging()
    setCartCount(0)
    setStoreValue('knowsFirm', false)
  }
  setSession(user.thirdSession ?? '')
  setUser(user)
  whenIdle(catchUp)
}

/** Whether the tenant's project service hears of each sign-in; false until the setting has come. */
export function useRegisterSync() {
  const registerSync = ref(false)
  void attempt(getSysconfig<{ registerSync?: boolean } | null>({ key: 'investment' })).then(
    (reply) => (registerSync.value = Boolean(reply?.data?.registerSync)),
  )
  return registerSync
}

/** Tells the project service about the user. Nothing waits for it. */
export async function syncUerInfo(user: UserInfo) {
  const { id: user_id, nickName: user_name, realName: real_name, headimgUrl: headimage, phone } = user
  const reply = await inBackground(() =>
    registerForProjects({ user_name, real_name, headimage, phone, user_id }),
  )
  log.debug(reply ? '同步成功' : '同步失败')
}

/**
 * Opens the page that sent the user to sign in, with the values of `query` added to its own; home when there is none,
 * none by that name, or when it shows what was another user's. The address is a page's query value, so it comes decoded.
 */
export async function landOn(reUrl?: string, query: Record<string, string> = {}): Promise<void> {
  const { url, route } = readUrl(reUrl || home, query)
  const isLogin = route.startsWith('shopPackage/pages/login/')
  const isOthers = takesOver && isPersonal(readUrl(reUrl || home))
  if (isLogin || isOthers || !(await attempt(relaunch(url)))) await relaunch(home)
}

/**
 * The same for somebody who has just registered. Who came for nothing in particular, by a tab or the login page itself, is
 * first asked about themselves.
 */
export function landNew(reUrl = home, profile = '/shopPackage/pages/user/user-info/index'): Promise<unknown> {
  const asked = routeList.find(({ path }) => path === `/${readUrl(reUrl).route}`)
  return asked && !asked.meta.isTabBar ? landOn(reUrl) : relaunch(profile)
}

interface SignInWay {
  /** The project service is told about the user. */
  registerSync?: boolean
  /** The community service is told, and its record kept under this name. */
  community?: Parameters<typeof communityUser>[1] | false
  /** False where the landing doesn't wait for the user's enterprise. */
  waitForUser?: boolean
  /** Binds the group leader whose code brought the user here. */
  bindLeader?: boolean
  /** Opens the page that the user lands on. */
  land: () => Promise<unknown>
}

/**
 * What follows every sign-in, up to the page that the user lands on. Who has left the login page by then stays where
 * they are.
 */
export async function finishSignIn(user: SignedInUser, way: SignInWay): Promise<void> {
  const { registerSync, community, waitForUser = true, bindLeader, land } = way
  let left = false
  onUnload(() => (left = true), frontPage())
  keepSignedIn(user)
  if (registerSync) void syncUerInfo(user)
  if (community) void communityUser(user, community)
  const reloaded = getUserInfo()
  if (waitForUser) await reloaded
  void shoppingCartCount()
  await getMode({ refreshDefaultShop: false, modeTemp: AppStore.shop_mode })
  if (bindLeader) void bindGroupLeader()
  if (!left) await land()
}

/** The code of the friend whose link brought the user here. */
export const sharerCode = () => getStorage<string>('sharer_user_code')
