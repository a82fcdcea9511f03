import { currentCause, stillInFront } from '../cause'
import { push as pushPage, replace as replacePage } from './stack'
import { isComing } from './turns'
import type { OpenedPage } from './types'
import type { QueryValues } from './url'

/** When the user tapped for the page that was opened last. */
let latest = 0

/**
 * A page opens others as long as it stands in front: what an answer leads to isn't shown to a user who has gone back
 * before it came, or is on the way to what they have tapped since. It fails with a text then, as a call does of which the
 * user knows.
 */
const asItsPage =
  (open: typeof pushPage) =>
  (url: string, query?: QueryValues): Promise<OpenedPage> => {
    const cause = currentCause()
    if (!stillInFront(cause) || (isComing() && cause.at < latest)) return Promise.reject('page left')
    latest = cause.at
    return open(url, query)
  }

/** Puts a page above the front page. */
export const push = asItsPage(pushPage)

/** Puts a page in the front page's place. */
export const replace = asItsPage(replacePage)
