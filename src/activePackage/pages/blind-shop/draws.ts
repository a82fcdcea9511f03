import { listIn } from '@/common/parsed'
import type { BlindBuyOption } from '@/utils/api'

/** The ways to buy draws, as the main prize carries them. */
export const optionsOf = (json: string | null | undefined) => listIn<BlindBuyOption>(json)

/** A prize's picture, where it may have several. */
export const firstPicture = (pictures: string | null | undefined): string =>
  (/^\s*[[{]/.test(pictures ?? '') ? listIn<string>(pictures)[0] : pictures) ?? ''

/** Under this key the shop leaves the sectors of its wheel for the page of the results, the main prize first. */
export const wheelRecord = 'raffleTurnableList'

export interface ShownPrize {
  name: string
  imgUrls: string
}
