import { readonly, ref } from 'vue'
import { whileShown } from '@/platform/pages'

/** The time in milliseconds, a step a second while the page is shown: one timer for any number of count-downs. */
export function useClock() {
  const now = ref(Date.now())
  whileShown(() => {
    const tick = () => void (now.value = Date.now())
    tick()
    const timer = setInterval(tick, 1000)
    return () => clearInterval(timer)
  })
  return readonly(now)
}
