import { showToast } from '@/platform/dialogs'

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
