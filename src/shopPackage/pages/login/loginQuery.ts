import { readUrl } from '@/platform/pages'

/** What the login page may be opened with. */
export interface LoginQuery {
  /** The page to come back to, with its query. */
  reUrl?: string
  /** A shared red packet that is opened after the sign-in. */
  paperId?: string
  /** Not empty: the sign-in belongs to an order that waits for its confirmation. */
  isCustom?: string
}

/** The page that the sign-in leads to, whether or not the user has to register first. */
export function goalOf({ reUrl, paperId, isCustom }: LoginQuery): string | undefined {
  if (paperId) return readUrl('/shopPackage/pages/redPacket/sendRedpacket', { paperId }).url
  return isCustom ? '/shopPackage/pages/order/order-confirm/index' : reUrl
}
