import { currentCause, stillInFront } from '@/platform/cause'
import { back, canGoBack, replace, usePage, type QueryValues } from '@/platform/pages'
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
 * For a page that says a word and then goes. `leave` runs after `ms`, unless the user has left the page by then.
 */
export function useLeaveLater() {
  const page = usePage()
  return async (ms: number, leave: () => Promise<unknown>) => {
    await new Promise((resolve) => setTimeout(resolve, ms))
    if (usePage() === page) await leave()
  }
}
