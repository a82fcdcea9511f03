import { setStoreValue } from '@/app/store'
import { onUnload, usePage, whileShown, type Page } from '@/platform/pages'

/** The pages that guests may look around in at the moment. */
const open = new Set<Page>()

/**
 * Called in the setup of a page that is for guests too: while it is shown, what it loads by itself never leads to the
 * login page. With `untilClosed` that holds for the pages opened above it as well.
 */
export function forGuests({ untilClosed = false } = {}) {
  const page = usePage()
  const enter = () => {
    open.add(page)
    setStoreValue('isLogin', false)
  }
  const leave = () => {
    open.delete(page)
    setStoreValue('isLogin', !open.size)
  }
  if (untilClosed) {
    enter()
    onUnload(leave)
  } else
    whileShown(() => {
      enter()
      return leave
    })
}
