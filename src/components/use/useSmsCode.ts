import { computed } from 'vue'
import { useCountDown } from './useCountDown'
import { useSubmitGuard } from './useSubmitGuard'

/**
 * The button that sends a code by SMS or mail. `request` gives something true once the server has sent it; then the
 * button rests for `rest` seconds. After a refusal it can be pressed again at once.
 */
export function useSmsCode(request: () => Promise<unknown>, rest = 60) {
  const { left, start, stop } = useCountDown()
  const { busy, submit } = useSubmitGuard(async () => {
    if (!left.value && (await request())) start(rest * 1000)
  })
  return {
    /** Seconds until the next code can be asked for, 0 when it can. */
    seconds: computed(() => Math.ceil(left.value / 1000)),
    locked: computed(() => busy.value || left.value > 0),
    send: () => submit(),
    reset: stop,
  }
}
