import { reactive } from 'vue'
import { globalData } from '@/app/globalData'
import { setStoreValue } from '@/app/store'
import { systemInfo } from '@/platform/device'
import { attempt, themeMobileGet } from '@/utils/api'
import { missedAtLaunch } from './missed'

/** Heights of the status bar and of a page's own navigation bar, in px. */
export const bars = reactive({ StatusBar: 0, CustomBar: 45 })

export function measureBars() {
  const info = systemInfo()
  globalData.systemInfo = info
  bars.StatusBar = info.statusBarHeight
  bars.CustomBar = info.statusBarHeight + (info.platform === 'android' ? 50 : 45)
  setStoreValue('CustomBar', bars.CustomBar)
}

/** Reads the bar heights and the tenant's theme. A failed request leaves the theme as it was. */
export async function setGlobalStyle(): Promise<void> {
  measureBars()
  const reply = await attempt(themeMobileGet())
  if (!reply) return missedAtLaunch(setGlobalStyle)
  const theme = reply.data
  globalData.theme.themeColor = theme ? (theme.themeColor ?? null) : 'red'
  globalData.theme.backgroundColor = theme ? (theme.backgroundColor ?? null) : 'gradual-scarlet'
  if (!theme) return
  setStoreValue('active_color', theme.activityColor || '#e53f3c')
  setStoreValue('color1', theme.firstColor || '#000000')
  setStoreValue('color2', theme.secondColor || '#333333')
  setStoreValue('color3', theme.thirdColor || '#525252')
  setStoreValue('theme_color', theme.themeColorValue || '#e53f3c')
  setStoreValue('background_color', theme.backgroundColorValue || '#ffffff')
}
