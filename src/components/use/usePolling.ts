import { readonly, ref } from 'vue'
import { whileShown } from '@/platform/pages'

/**
 * Asks again and again until `ask` gives true, as after a payment: the next question is put `every` ms after the last
 * answer, and only while the page is shown. A question that fails is put again.
 */
export function usePolling(ask: () => Promise<unknown>, every = 700) {
  const polling = ref(false)
  let shown = false
  let run = 0
  let asking = 0
  let timer: ReturnType<typeof setTimeout> | undefined

  async function next() {
    clearTimeout(timer)
    const mine = run
    if (!polling.value || !shown || asking === mine) return
    asking = mine
    try {
      const answer = await ask().catch((failure: unknown) => {
        if (failure instanceof Error) throw failure
      })
      if (mine === run && answer === true) stop()
    } finally {
      if (asking === mine) asking = 0
      if (mine === run && polling.value && shown) timer = setTimeout(next, every)
    }
  }

  function stop() {
    clearTimeout(timer)
    run++
    polling.value = false
  }

  function start() {
    stop()
    polling.value = true
    void next()
  }

  whileShown(() => {
    shown = true
    void next()
    return () => {
      shown = false
      clearTimeout(timer)
    }
  })

  return { polling: readonly(polling), start, stop }
}
