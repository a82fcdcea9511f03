/** A one-shot promise with its resolver; a second release has no effect. */
function signal(): [Promise<void>, () => void] {
  let release = () => {}
  const released = new Promise<void>((resolve) => (release = resolve))
  return [released, release]
}

/** Released once the language, the shop mode and the theme are settled, whatever their outcome. */
export const [$onLaunched, $isResolve] = signal()

/** Released when the application first comes to the foreground. */
export const [$onAppShowed, $appShowIsResolve] = signal()
