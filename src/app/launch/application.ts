import { watchEffect, type App } from 'vue'
import { AppStore, type StoreKey, type StoreState } from '@/app/store'
import { t } from '@/app/translator'
import { besideWhite, inkOf } from '@/common/colour'
import { phoneElement } from '@/platform/device'
import { globalData } from '@/app/globalData'
import { bars } from './style'

declare module 'vue' {
  // eslint-disable-next-line typescript/no-empty-object-type
  interface ComponentCustomProperties extends Readonly<StoreState> {
    $t: typeof t
    /** The symbol that stands before prices. */
    $currency: string
    /** Height of the status bar in px. */
    StatusBar: number
  }
}

/** Makes the store's fields readable in every template under their own names, and the texts under `$t`. */
export function installApplication(app: App) {
  const members = app.config.globalProperties
  for (const key of Object.keys(AppStore) as StoreKey[])
    Object.defineProperty(members, key, { get: () => AppStore[key], enumerable: true })
  Object.defineProperty(members, '$currency', { get: () => globalData.currencySymbol, enumerable: true })
  Object.defineProperty(members, 'StatusBar', { get: () => bars.StatusBar, enumerable: true })
  members.$t = t
}

/** The theme's colours as custom properties, for styles and for the UI kit. */
export function followTheme() {
  watchEffect(() => {
    const { style } = phoneElement()
    style.setProperty('--theme-color', besideWhite(AppStore.theme_color))
    style.setProperty('--active-color', besideWhite(AppStore.active_color))
    style.setProperty('--theme-ink', inkOf(AppStore.theme_color))
  })
}
