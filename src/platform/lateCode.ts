import { currentCause, keepCause, stillInFront } from './cause'
import { showLoading, showToast } from './dialogs'
import { log } from './log'
import { whenLineReturns } from './line'
import { renewIfLost } from './renew'
import { texts } from './texts'

const lost = 'code:fail'

/**
 * Code that a piece of work needs on its way. A single answer that gets lost is asked for again; what doesn't come fails
 * with a text, as a call does.
 */
export const codeFor = <T>(load: () => Promise<T>): Promise<T> =>
  keepCause(() =>
    load()
      .catch(load)
      .catch((error: unknown) => {
        log.warn('code not loaded', error)
        throw lost
      }),
  )

/** Code that nobody waits for, and that is needed all the same: it is asked for until it comes. */
export const codeAtLast = <T>(load: () => Promise<T>): Promise<T> =>
  codeFor(load).catch(
    () => new Promise<T>((resolve) => whenLineReturns(load, () => resolve(codeAtLast(load)))),
  )

/** ms; nobody waits longer for an answer to a tap. */
const patience = 10_000

/**
 * Code that the user has asked for by a tap: after a moment a mask shows that it is on its way, and words say when it
 * doesn't come. Then this fails with a text, and the next tap asks anew. So it does for whoever has left the page.
 */
export async function codeForTap<T>(load: () => Promise<T>): Promise<T> {
  const cause = currentCause()
  const endWait = showLoading('', true)
  let timer: ReturnType<typeof setTimeout> | undefined
  const late = new Promise<never>((_, reject) => (timer = setTimeout(() => reject(lost), patience)))
  let code: T
  try {
    code = await Promise.race([codeFor(load), late])
  } catch (failure) {
    if (stillInFront(cause)) {
      showToast({ title: texts.notLoaded, duration: 3000 })
      void renewIfLost(String(load))
    }
    throw failure
  } finally {
    clearTimeout(timer)
    endWait()
  }
  if (!stillInFront(cause)) throw `${lost} page left`
  return code
}
