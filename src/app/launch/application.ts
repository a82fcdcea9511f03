import { watchEffect, type App } from 'vue'
import { AppStore } from '@/app/store'
import { t } from '@/app/translator'
import { besideWhite, inkOf } from '@/common/colour'
import { phoneElement } from '@/platform/device'
import { globalData } from '@/app/globalData'
import { bars } from './style'

declare module 'vue' {
  interface ComponentCustomProperties {
    $t: typeof t
    /** The symbol that stands before prices. */
    $currency: string
    /** Height of the status bar in px. */
    StatusBar: number
  }
}

/** Gives every template the texts under `$t`, the currency and the height of the status bar. */
export function installApplication(app: App) {
  const members = app.config.globalProperties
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
    style.setProperty('--first-color', AppStore.color1)
    style.setProperty('--second-color', AppStore.color2)
    style.setProperty('--third-color', AppStore.color3)
    style.setProperty('--accent-color', AppStore.color4)
  })
}
