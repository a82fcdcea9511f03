const key = 'renewedAt'
/** ms; a file that is missing for good must not make the client start over and over. */
const rest = 60_000

/** Whether the site that the client came from can be reached. */
export const siteAnswers = () =>
  fetch(location.pathname, { method: 'HEAD', cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )

/**
 * A browser doesn't ask again for a piece of code that once failed to arrive; only a new document does. So the client
 * starts again at the same address, as soon as the site can be reached. What the open pages hold is lost by that.
 */
export async function renewDocument({ asked = false } = {}): Promise<void> {
  if (!asked && Date.now() - Number(sessionStorage.getItem(key)) < rest) return
  if (!(await siteAnswers())) return
  sessionStorage.setItem(key, String(Date.now()))
  location.reload()
}

/** Begins a new run at once, at the same address or at another page: nothing of this one may go on. */
export function startAgain(url?: string) {
  if (url) history.replaceState(history.state, '', `#${url}`)
  location.reload()
}
