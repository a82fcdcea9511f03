import { computed, shallowRef } from 'vue'
import { serverTime } from '@/platform/clock'
import { whileShown } from '@/platform/pages'

/**
 * The server's time in milliseconds, a step a second while the page is shown: one timer for any number of count-downs.
 * Chats take the phone's, `phoneTime`.
 */
export function useClock(time: () => number = serverTime) {
  const step = shallowRef(0)
  whileShown(() => {
    step.value++
    const timer = setInterval(() => step.value++, 1000)
    return () => clearInterval(timer)
  })
  return computed(() => (step.value, time()))
}
