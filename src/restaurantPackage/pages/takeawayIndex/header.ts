import { bars } from '@/app/launch'
import { AppStore } from '@/app/store'
import type { PageGlobal } from '@/utils/api'

/** Clients of one platform shop begin with a title, a picture or a field, as the page's designer chose. */
export const hasTitle = ({ navStyle, title, topNavImg }: PageGlobal) => {
  if (AppStore.shop_mode !== 1) return false
  const style = Number(navStyle)
  return style === 3 || (style === 1 && Boolean(title)) || (style === 2 && Boolean(title || topNavImg))
}

/** px: what stands above the page while it is scrolled. */
export const barHeight = (global: PageGlobal) => bars.StatusBar + (hasTitle(global) ? 40 : 0) + 48
