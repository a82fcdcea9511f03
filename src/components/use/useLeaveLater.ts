import { currentCause, stillInFront } from '@/platform/cause'
import { afterSeen } from '@/platform/device'
import { showToast } from '@/platform/dialogs'
import { back, canGoBack, frontPage, replace, usePage, type QueryValues } from '@/platform/pages'
import { attempt } from '@/utils/api'

/**
 * Back to where the user came from. After a reload or a link nothing lies beneath: then `route` takes the page's place.
 * Right after a server call it counts only while the user is still on the page that made the call.
 */
export async function backOr(route: string, query: QueryValues = {}, steps = 1): Promise<unknown> {
  if (!stillInFront(currentCause())) return
  return attempt<unknown>(canGoBack() ? back(steps) : replace(route, query))
}

/**
 * For a page that says a word and then goes. `leave` runs once the word has been seen for `ms`, unless the user has left the
 * page by then.
 */
export function useLeaveLater() {
  const page = usePage()
  return async (ms: number, leave: () => Promise<unknown>) => {
    await new Promise<void>((resolve) => afterSeen(ms, resolve))
    if (frontPage() === page) await leave()
  }
}

/** For a form that has arrived: says so, and goes back to the page that shows it. */
export function useDone(home: string, { ms = 1500, query }: { ms?: number; query?: QueryValues } = {}) {
  const leaveLater = useLeaveLater()
  return (word: string) => {
    showToast({ title: word, icon: 'success', duration: ms })
    return leaveLater(ms, () => backOr(home, query))
  }
}
