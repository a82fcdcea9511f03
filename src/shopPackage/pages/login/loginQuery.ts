import { home, landOn } from '@/components/account/afterSignIn'
import { replace } from '@/platform/pages'

/** What the login page may be opened with. */
export interface LoginQuery {
  /** The page to come back to, with its query. */
  reUrl?: string
  /** A shared red packet that is opened after the sign-in. */
  paperId?: string
  /** Not empty: the sign-in belongs to an order that waits for its confirmation. */
  isCustom?: string
}

/** Opens the order that waits for the user, or else the page that sent them. */
export const landOnOrder = ({ isCustom }: LoginQuery, reUrl = home) =>
  isCustom ? replace('/shopPackage/pages/order/order-confirm/index') : landOn(reUrl)
