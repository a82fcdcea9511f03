import { scheme, setTop, type ColourScheme } from '@/common/shopColour'

/** Without a scheme, or where it lacks the field, there is no colour; the fallback is for one left empty. */
const colour =
  (field: keyof ColourScheme) =>
  (fallback?: string): string | undefined => {
    const chosen = scheme()?.[field]
    return chosen === '' ? fallback : chosen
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
