/** Runs the function at most once in `wait` ms; the calls between are dropped. */
export function throttle<A extends unknown[]>(run: (...args: A) => unknown, wait?: number | null) {
  const pause = wait ?? 1500
  let last = -Infinity
  return (...args: A) => {
    const now = performance.now()
    if (now - last <= pause) return
    last = now
    run(...args)
  }
}
