import { appConfig } from '@/app/config'
import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { setLocale } from '@/app/translator'
import { tenantHas } from '@/app/tenants'
import { followDays } from '@/common/date'
import { onTimeDoubted } from '@/platform/clock'
import { isAndroid, onExit, onForeground } from '@/platform/device'
import { withHttpTimeout } from '@/platform/http'
import { whenCalm } from '@/platform/idle'
import { codeAtLast } from '@/platform/lateCode'
import { log } from '@/platform/log'
import { push, urlOfHash } from '@/platform/pages'
import { checkForUpdate } from '@/platform/update'
import { getStorage } from '@/platform/storage'
import { getTenantConfig, inBackground } from '@/utils/api'
import { shoppingCartCount } from './cart'
import { prefetchHomePage } from './homePage'
import { getLanguageConfig } from './language'
import { getMode } from './mode'
import { getSystemSettings, getThirdPayIdentity } from './settings'
import { $appShowIsResolve, $isResolve } from './signals'
import { setGlobalStyle } from './style'

export { bindGroupLeader, renewCartCount, setCartCount, shoppingCartCount } from './cart'
export { changeLanguage, storedLanguages } from './language'
export { catchUp, missedAtLaunch } from './missed'
export { getMode } from './mode'
export { getSystemSettings } from './settings'
export { $onAppShowed, $onLaunched } from './signals'
export { bars } from './style'

/** Whether home is the first page to be seen, or comes right after the start pictures. */
const leadsHome = (url: string) => !url || /^\/pages\/(index|init)\//.test(url)

/** ms; the first pages don't wait longer for what start-up settles. */
const patience = 8000

/** Makes start-up's own calls. What they miss is made up for as soon as the servers answer a page. */
const soon = <T>(ask: () => T): T => withHttpTimeout(patience, ask)

/** Settles what the first pages need, and starts what they don't wait for. */
export async function onLaunch(): Promise<void> {
  // What a link carries beside the page is not for the console.
  log.debug('app launched', urlOfHash().split('?')[0])
  // Who comes to sign in or to register is where they should be.
  if (tenantHas('pregnancyEdition') && !getUser().id && !urlOfHash().startsWith('/shopPackage/pages/login/'))
    void push('/shopPackage/pages/login/pellow-loginComponent/pellow-login')
  globalData.tenantId = appConfig.tenantId
  onTimeDoubted(() => inBackground(() => getTenantConfig({ userId: getUser().id ?? '' })))
  // What comes later, the position of a user who is being asked for it, say, reaches the store all the same.
  setTimeout($isResolve, patience)
  await soon(getLanguageConfig)
  // That tenant's home shows another page for each user.
  if (!tenantHas('pregnancyEdition') && leadsHome(urlOfHash())) prefetchHomePage()

  void soon(() => Promise.all([getMode(), setGlobalStyle()]))
    .then(() => setLocale(getStorage<string>('lang') || 'zh-CN'))
    // What the pages do then is theirs, not start-up's.
    .finally(() => setTimeout($isResolve))

  if (getUser().id) void soon(shoppingCartCount)
  void soon(getThirdPayIdentity)
  void soon(() => checkForUpdate(appConfig.appUpdateUrl, __APP_VERSION__))
  void soon(getSystemSettings)
  // What asks for a permission before that explains itself.
  if (isAndroid()) whenCalm(followPermissions)
  whenCalm(followDays)
}

async function followPermissions() {
  const { checkPermiss } = await codeAtLast(() => import('@/platform/permissions/tips'))
  onExit(checkPermiss())
}

/** The application comes to the foreground: the first time right after the launch, then after each absence. */
export function followForeground() {
  const shown = () => {
    log.debug('app shown')
    $appShowIsResolve()
  }
  shown()
  onForeground(shown, () => {})
}
