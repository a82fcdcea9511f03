import { showToast } from '@/platform/dialogs'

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

/** Runs the function on the first call of a burst, which ends after `wait` ms without a call. */
export function Debounce<A extends unknown[]>(run: (...args: A) => unknown, wait?: number | null) {
  const quiet = wait || 2000
  let timer: ReturnType<typeof setTimeout> | undefined
  return (...args: A) => {
    showToast('提交中...')
    const first = timer === undefined
    clearTimeout(timer)
    timer = setTimeout(() => (timer = undefined), quiet)
    if (first) run(...args)
  }
}
