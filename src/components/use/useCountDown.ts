import { readonly, ref } from 'vue'
import { phoneTime } from '@/platform/clock'
import { whileShown } from '@/platform/pages'

/**
 * Counts down to a moment, a step a second, and calls `done` once when it has come. It rests while the page isn't
 * shown and then goes on from the clock.
 */
export function useCountDown(done?: () => void) {
  /** Milliseconds. */
  const left = ref(0)
  let end = 0
  let shown = false
  let timer: ReturnType<typeof setTimeout> | undefined

  function tick() {
    clearTimeout(timer)
    if (!end) return
    left.value = Math.max(0, end - phoneTime())
    if (!left.value) {
      end = 0
      done?.()
    } else if (shown) timer = setTimeout(tick, left.value % 1000 || 1000)
  }

  whileShown(() => {
    shown = true
    tick()
    return () => {
      shown = false
      clearTimeout(timer)
    }
  })

  function stop() {
    clearTimeout(timer)
    end = 0
    left.value = 0
  }

  /** Starts anew. Without any time left it only stops: nothing has ended that ever ran. */
  function start(ms: number) {
    stop()
    if (!(ms > 0)) return
    end = phoneTime() + ms
    tick()
  }

  return { left: readonly(left), start, stop }
}
