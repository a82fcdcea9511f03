import { reactive } from 'vue'
import { getUser } from '@/app/session'
import { AppStore } from '@/app/store'
import { log } from '@/platform/log'
import { usePage, type Page } from '@/platform/pages'
import { getStorage, removeStorage, setStorage } from '@/platform/storage'
import { shareGivePoint } from '@/utils/api'

/** What sharing the page sends; a page fills it when it loads. */
export interface ShareData {
  title: string
  path: string
  imageUrl: string
  /** Sharing credits the user's reward points. */
  givePoint: boolean
}

export type SharePayload = Omit<ShareData, 'givePoint'>

interface PageShare {
  share: ShareData
  /** A page's own payload, in place of the one built from its settings. */
  own?: OwnPayload
  /** What WeChat's moments get. */
  moments?: OwnPayload
}

type OwnPayload = () => SharePayload | Promise<SharePayload>

const shares = new WeakMap<Page, PageShare>()

function shareOf(page: Page): PageShare {
  const known = shares.get(page)
  if (known) return known
  const fresh: PageShare = {
    share: reactive({ title: '', path: '/pages/index/index', imageUrl: '', givePoint: false }),
  }
  shares.set(page, fresh)
  return fresh
}

/** The share settings of the page that the calling component belongs to. */
export const useShare = (): ShareData => shareOf(usePage()).share

/** Lets a page build its share payload itself. */
export const onShare = (own: OwnPayload) => void (shareOf(usePage()).own = own)

/** Has the page offered to WeChat's moments as well, where the phone can reach them. */
export const onShareToMoments = (own: OwnPayload) => void (shareOf(usePage()).moments = own)

/** Builds what the given page sends to the moments; nothing where it doesn't go there. */
export const momentsPayload = (page: Page) => shares.get(page)?.moments

export const hasOwnShare = (page: Page) => Boolean(shares.get(page)?.own)

const joined = (path: string, query: string) => path + (path.includes('?') ? '&' : '?') + query

/** What sharing the given page to a chat sends. Credits the reward points when the page asks for them. */
export async function sharePayload(page: Page): Promise<SharePayload> {
  const { share, own } = shareOf(page)
  if (share.givePoint) void shareGivePoint()
  if (own) return own()
  let { path } = share
  const { userCode } = getUser()
  if (userCode) path = joined(path, `sharer_user_code=${userCode}`)
  if (!path.includes('shopId=') && AppStore.shop_mode === 2) {
    const { current_shop_id, shop_name, page_type } = AppStore
    path = joined(path, `shopId=${current_shop_id}&shopName=${shop_name}&pageType=${page_type}`)
  }
  const title = share.title || getStorage<string>('shareParamsTitle') || ''
  log.debug('分享链接:', path)
  return { title, path, imageUrl: share.imageUrl }
}

/** A title left for the next share belongs to the page that was open then. */
export const forgetShareTitle = () => removeStorage('shareParamsTitle')

/**
 * Keeps the sharer's code of a shared link for the sign-up pages: whichever page the friend registers from later, the
 * new user is tied to who sent the link. A link without a code leaves the former.
 */
export async function saveSharerUserCode(options?: { sharer_user_code?: string }): Promise<string> {
  const code = options?.sharer_user_code ?? ''
  if (code) setStorage('sharer_user_code', code)
  return code
}
