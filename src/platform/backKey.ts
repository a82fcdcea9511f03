/**
 * What the phone's back key and the browser's back button mean right now. Open sheets and dialogs, and pages that
 * handle the key themselves, hold it; the last to hold it is asked first.
 */
export type BackHandler = () => boolean | void

const holders: BackHandler[] = []
const watchers = new Set<() => void>()
const tell = () => watchers.forEach((watcher) => watcher())

/** Holds the back key until the returned function is called. A handler that gives false passes the key on. */
export function holdBackKey(handler: BackHandler): () => void {
  holders.push(handler)
  tell()
  return () => {
    const at = holders.indexOf(handler)
    if (at < 0) return
    holders.splice(at, 1)
    tell()
  }
}

export const backKeyHeld = () => holders.length > 0

/** True when somebody took the key. */
export const offerBackKey = () => [...holders].reverse().some((handler) => handler() !== false)

/** Gives the function that closes what is open now, as the key would, as far as it still is by then. */
export function closerOfOpen(): () => void {
  const open = [...holders].reverse()
  return () => open.forEach((handler) => void (holders.includes(handler) && handler()))
}

export const onBackKeyHeld = (watcher: () => void) => void watchers.add(watcher)
