import type { PosterConfig } from '@/platform/canvas'

/** An item of the share menu: the poster, or a mini-program card for a chat. */
export interface ShareMenuItem {
  /** Address of the icon. */
  img: string
  text: string
  share:
    | 'poster'
    | {
        provider: string
        scene: string
        type: number
        miniProgram: { id: string; path: string; webUrl: string; type: number }
      }
}

/** What a detail page shares. */
export interface ShareParams {
  title?: string
  desc?: string
  imgUrl?: string
  /** The shareable link; the poster's QR code carries it. */
  url?: string
  /** Id of the shared record. */
  scene?: string | number
  /** Route without a leading "/". */
  page?: string
  /** Its query with the "?". */
  urlSearchParams?: string
  /** Without a layout there is no poster. */
  posterConfig?: PosterConfig | null
  menus?: ShareMenuItem[]
  /** The tenant's share address; the share menu sets it. */
  href?: string
}
