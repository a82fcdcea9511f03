import { appConfig } from '@/app/config'
import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { setLocale } from '@/app/translator'
import { tenantHas } from '@/app/tenants'
import { isAndroid, onExit, onForeground } from '@/platform/device'
import { push, urlOfHash } from '@/platform/pages'
import { checkForUpdate } from '@/platform/update'
import { getStorage } from '@/platform/storage'
import { shoppingCartCount } from './cart'
import { prefetchHomePage } from './homePage'
import { getLanguageConfig } from './language'
import { getMode } from './mode'
import { getSystemSettings, getThirdPayIdentity } from './settings'
import { $appShowIsResolve, $isResolve } from './signals'
import { setGlobalStyle } from './style'

export { bindGroupLeader, setCartCount, shoppingCartCount } from './cart'
export { getLanguage, getLanguageConfig, storedLanguages, type LanguageEntry } from './language'
export { catchUp, missedAtLaunch } from './missed'
export { getMode, type ModeOptions } from './mode'
export { getSystemSettings, getThirdPayIdentity } from './settings'
export { $appShowIsResolve, $isResolve, $onAppShowed, $onLaunched } from './signals'
export { bars, setGlobalStyle } from './style'

/** Whether home is the first page to be seen, or comes right after the start pictures. */
const leadsHome = (url: string) => !url || /^\/pages\/(index|init)\//.test(url)

/** Settles what the first pages need, and starts what they don't wait for. */
export async function onLaunch(): Promise<void> {
  // What a link carries beside the page is not for the console.
  console.debug('app launched', urlOfHash().split('?')[0])
  if (tenantHas('pregnancyEdition') && !getUser().id)
    void push('/shopPackage/pages/login/pellow-loginComponent/pellow-login')
  globalData.tenantId = appConfig.tenantId
  await getLanguageConfig()
  // That tenant's home shows another page for each user.
  if (!tenantHas('pregnancyEdition') && leadsHome(urlOfHash())) prefetchHomePage()

  void Promise.all([getMode(), setGlobalStyle()])
    .then(() => setLocale(getStorage<string>('lang') || 'zh-CN'))
    .finally($isResolve)

  if (getUser().id) void shoppingCartCount()
  void getThirdPayIdentity()
  void checkForUpdate(appConfig.appUpdateUrl, __APP_VERSION__)
  void getSystemSettings()
  if (isAndroid()) void import('@/platform/permissions').then(({ checkPermiss }) => onExit(checkPermiss()))
}

/** The application comes to the foreground: the first time right after the launch, then after each absence. */
export function followForeground() {
  const shown = () => {
    console.debug('app shown')
    $appShowIsResolve()
  }
  shown()
  onForeground(shown, () => {})
}
