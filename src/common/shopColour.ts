import { setPageWindow } from '@/platform/pages'
import { getStorage } from '@/platform/storage'

/** The colours of a shop. An empty text stands for a colour not chosen. */
export interface ColourScheme {
  top?: string
  top_nav_font?: string
  bottom_nav_font?: string
  other?: string
  member_card?: string
  agent_card?: string
  personal_card?: string
  button?: string
  title_font?: string
  price_font?: string
  linerColor?: string
  round_font?: string
}

export const scheme = () =>
  (getStorage<{ color_config?: ColourScheme } | null>('shopData') || undefined)?.color_config || undefined

/** Colours the page's navigation bar. */
export function setTop() {
  const colours = scheme()
  if (!colours) return
  setPageWindow({
    navigationBarTextStyle: /^#(000){1,2}$/.test(colours.top_nav_font || '#ffffff') ? 'black' : 'white',
    navigationBarBackgroundColor: colours.top || '#000000',
  })
}
