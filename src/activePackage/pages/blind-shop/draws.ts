import type { BlindBuyOption } from '@/utils/api'

/** A list that came as JSON; nothing for anything else. */
function listOf<T>(json: string | null | undefined): T[] {
  try {
    const value: unknown = JSON.parse(json ?? '')
    return Array.isArray(value) ? (value as T[]) : []
  } catch {
    return []
  }
}

/** The ways to buy draws, as the main prize carries them. */
export const optionsOf = (json: string | null | undefined) => listOf<BlindBuyOption>(json)

/** A prize's picture, where it may have several. */
export const firstPicture = (pictures: string | null | undefined): string =>
  (pictures?.includes('[') ? listOf<string>(pictures)[0] : pictures) ?? ''

/** What the shop hands to the page of the results: the sectors of its wheel, the main prize first. */
export const wheelRecord = 'raffleTurnableList'

export interface ShownPrize {
  name: string
  imgUrls: string
}
