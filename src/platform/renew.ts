const key = 'renewedAt'
/** ms; a file that is missing for good must not make the client start over and over. */
const rest = 60_000

/**
 * A browser doesn't ask again for a piece of code that once failed to arrive; only a new document does. So the client
 * starts again at the same address, as soon as the site can be reached.
 */
export async function renewDocument({ asked = false } = {}): Promise<void> {
  if (!asked && Date.now() - Number(sessionStorage.getItem(key)) < rest) return
  const reached = await fetch(location.pathname, { method: 'HEAD', cache: 'no-store' }).then(
    ({ ok }) => ok,
    () => false,
  )
  if (!reached) return
  sessionStorage.setItem(key, String(Date.now()))
  location.reload()
}
