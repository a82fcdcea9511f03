import { appConfig } from '@/app/config'
import { globalData } from '@/app/globalData'
import { getUser } from '@/app/session'
import { setLocale } from '@/app/translator'
import { isAndroid, onForeground } from '@/platform/device'
import { push } from '@/platform/pages'
import { checkForUpdate } from '@/platform/update'
import { getStorage } from '@/platform/storage'
import { shoppingCartCount } from './cart'
import { getLanguageConfig } from './language'
import { getMode } from './mode'
import { getSystemSettings, getThirdPayIdentity } from './settings'
import { $appShowIsResolve, $isResolve } from './signals'
import { setGlobalStyle } from './style'

export { bindGroupLeader, setCartCount, shoppingCartCount } from './cart'
export { getLanguage, getLanguageConfig, storedLanguages, type LanguageEntry } from './language'
export { getMode, type ModeOptions } from './mode'
export { getSystemSettings, getThirdPayIdentity } from './settings'
export { $appShowIsResolve, $isResolve, $onAppShowed, $onLaunched } from './signals'
export { bars, setGlobalStyle } from './style'

const tenantWithOwnSignIn = '1579317766736056320'

/** Settles what the first pages need, and starts what they don't wait for. */
export async function onLaunch(): Promise<void> {
  if (appConfig.tenantId === tenantWithOwnSignIn && !getUser().id)
    void push('/shopPackage/pages/login/pellow-loginComponent/pellow-login')
  globalData.tenantId = appConfig.tenantId
  await getLanguageConfig()

  void Promise.all([getMode(), setGlobalStyle()])
    .then(() => setLocale(getStorage<string>('lang') || 'zh-CN'))
    .finally($isResolve)

  if (getUser().id) void shoppingCartCount()
  void getThirdPayIdentity()
  void checkForUpdate(appConfig.appUpdateUrl, __APP_VERSION__)
  void getSystemSettings()
  if (isAndroid()) void import('@/platform/permissions').then(({ checkPermiss }) => checkPermiss())
}

/** The application comes to the foreground: the first time right after the launch, then after each absence. */
export function followForeground() {
  $appShowIsResolve()
  onForeground(
    () => console.debug('app shown'),
    () => {},
  )
}
