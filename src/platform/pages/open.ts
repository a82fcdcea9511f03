import { currentCause, stillInFront } from '../cause'
import { push as pushPage, replace as replacePage } from './stack'
import type { OpenedPage } from './types'
import type { QueryValues } from './url'

/**
 * A page opens others as long as it stands in front: what an answer leads to isn't shown to a user who has gone back
 * before it came. It fails with a text then, as a call does of which the user knows.
 */
const asItsPage =
  (open: typeof pushPage) =>
  (url: string, query?: QueryValues): Promise<OpenedPage> =>
    stillInFront(currentCause()) ? open(url, query) : Promise.reject('page left')

/** Puts a page above the front page. */
export const push = asItsPage(pushPage)

/** Puts a page in the front page's place. */
export const replace = asItsPage(replacePage)
