import { setPageWindow } from '@/platform/pages'
import { getStorage } from '@/platform/storage'

/** The colours of a shop. An empty text stands for a colour not chosen. */
interface ColourScheme {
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

const scheme = () =>
  (getStorage<{ color_config?: ColourScheme } | null>('shopData') || undefined)?.color_config || undefined

/** Without a scheme, or where it lacks the field, there is no colour; the fallback is for one left empty. */
const colour =
  (field: keyof ColourScheme) =>
  (fallback?: string): string | undefined => {
    const chosen = scheme()?.[field]
    return chosen === '' ? fallback : chosen
  }

/** Colours the page's navigation bar. */
export function setTop() {
  const colours = scheme()
  if (!colours) return
  setPageWindow({
    navigationBarTextStyle: /^#(000){1,2}$/.test(colours.top_nav_font || '#ffffff') ? 'black' : 'white',
    navigationBarBackgroundColor: colours.top || '#000000',
  })
}

export const setTabbar = () => colour('bottom_nav_font')('#ff0000')
export const setColorpiece = colour('other')
export const setTitle = colour('title_font')
export const setPrice = colour('price_font')
export const setSurplusTxt = colour('round_font')

/** The gradient of the user's card: the agent's or the personal one, followed by the member's when asked for. */
export function setSelf(isAgent: number, withMember: number): string[] | undefined {
  const colours = scheme()
  if (!colours) return
  const gradient = (card: string | undefined) => (card || '#5886ff,#329cfa').split(',')
  const own = gradient(isAgent === 1 ? colours.agent_card : colours.personal_card)
  const both = withMember !== 0 && (isAgent === 0 || isAgent === 1)
  return both ? [...own, ...gradient(colours.member_card)] : own
}

export const setColorBtn = (fallback?: string) => scheme()?.button || fallback || '#1677FF'

export const linerColor = (fallback: string) => (scheme()?.linerColor || fallback).split(',')

/** Reads "a=1;b=2" into a record. */
export const codeStringDevede = (text: string): Record<string, string | undefined> =>
  Object.fromEntries(text.split(';').map((pair) => pair.split('=', 2) as [string, string | undefined]))

export const shopColourHelpers = {
  setTop,
  setTabbar,
  setColorpiece,
  setSelf,
  setColorBtn,
  setTitle,
  setPrice,
  linerColor,
  codeStringDevede,
  setSurplusTxt,
}
