import { onScopeDispose, ref, watchEffect } from 'vue'
import { t } from '@/app/translator'
import { usePolling } from '@/components/use/usePolling'
import { phoneTime } from '@/platform/clock'
import { showWaiting } from '@/platform/dialogs'
import { withHttpTimeout } from '@/platform/http'
import { whileShown, type Page } from '@/platform/pages'
import { inBackground } from '@/utils/api'
import { hasArrived, type Question } from './purchases'
import { followOpen, waitInFront } from './telling'

/** Questions that a page waits for. What isn't there by then comes late, or never. */
const patience = 20
const pause = 700
/** ms for an answer. The next question may get one. */
const longest = 10_000

export type Arrival = 'paid' | 'left' | 'unknown'

/**
 * A page's wait for the money. It asks until the server has it, the page is closed, or nothing speaks for it any more: the
 * order may be cancelled, or the session over.
 */
export function useArrival(page: Page) {
  let ask: Question
  let end: (how: Arrival) => void = () => {}
  let left = 0
  const { polling, start, stop } = usePolling(async () => {
    const mine = end
    const asked = phoneTime()
    const arrived = await inBackground(() => withHttpTimeout(longest, () => hasArrived(ask)))
    // A server that doesn't answer uses it up as fast.
    left -= Math.max(1, (phoneTime() - asked) / pause)
    if (arrived) mine('paid')
    else if (arrived === undefined || left <= 0) mine('unknown')
    else return false
    return true
  }, pause)

  const shown = ref(false)
  whileShown(() => {
    shown.value = true
    return () => void (shown.value = false)
  })
  watchEffect((onCleanup) => {
    if (polling.value && shown.value) onCleanup(showWaiting(t('pay.results')))
  })

  function drop() {
    stop()
    end('left')
  }
  let isOver = false
  onScopeDispose(() => {
    isOver = true
    drop()
    // What began here may be under way on a bank's page, too.
    followOpen()
  })

  const confirmed = (outTradeNo: string, question: Question) =>
    new Promise<Arrival>((resolve) => {
      if (isOver) return resolve('left')
      drop()
      const isHeard = waitInFront(outTradeNo, page)
      left = patience
      ask = question
      end = (how) => {
        isHeard()
        resolve(how)
      }
      start()
    })

  return { confirmed, drop, isClosed: () => isOver }
}
