import { inject, type InjectionKey } from 'vue'
import type { UserInfo } from '@/app/session'
import type { QueryValues } from '@/platform/pages'
import type { DiyLink, PageGlobal } from '@/utils/api'
import type { LinkAuthor } from '@/utils/links'
import type { PagePlace } from './place'
import type { CardRecord } from './search/MemberCard.vue'

/** The page that a block stands on, as `DiyGroup` tells all its blocks of it. */
export interface BlockHost {
  /** The description's settings for the page as a whole. */
  readonly global: PageGlobal
  /** Who has decorated it. */
  readonly by: LinkAuthor
  /** Opens a link of the block's settings, as one of theirs. */
  openLink: (link: DiyLink | string | null | undefined, query?: QueryValues) => void
  /** The page sells wholesale. */
  readonly batch: boolean
  /** px: the room between the page's header and its tab bar. A height of 0 isn't known. */
  readonly pageHeight: number | string
  readonly topbarHeight: number | string
  readonly bottomHeight: number | string
  /** Start item of an in-page bottom navigation. */
  readonly tabIndex: number

  /** Missing on pages that show nothing of their user; a guest has no `id`. */
  readonly user?: UserInfo
  readonly userCard: CardRecord
  readonly couponList: unknown[]
  /** Changes whenever the user's orders are to be counted again. */
  readonly orderTurn: number

  /** Where the page lists shops and clerks: found or chosen by one block, followed by all. */
  readonly place: PagePlace
  takePlace: (place: PagePlace) => void

  /** Counts how often the page has reached its bottom. */
  readonly lowerCount: number | string
  /** Whether the page ends with the block of these settings: only a list that stands there grows at the bottom. */
  isLast: (value: object) => boolean

  /** The user wants to act as themselves instead of for their enterprise, or the other way round. */
  changeIdentity: () => void
  /** A custom form has done all that it is for; the next visit finds it empty. */
  endForm: (form: object) => void
}

export const blockHost: InjectionKey<BlockHost> = Symbol('block host')

/** The page that the calling block stands on. Its fields change while it stands: read them where they are needed. */
export const useBlockHost = (): BlockHost => inject(blockHost)!
