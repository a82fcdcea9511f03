import { onUnmounted, ref, watch, type Ref } from 'vue'
import { whenLineReturns } from '@/platform/line'
import { attempt, inBackground, isRefused, isSessionRefused } from '@/utils/api'

/** Whether nobody knows what the server would have said. */
export const isLost = (failure: unknown) => !isRefused(failure) && !isSessionRefused(failure)

/**
 * For what a part of a page shows: `read` asks for it and rejects as its calls do. Where an answer gets lost it is asked
 * again without a word, when the line may be back; what a server refuses is not. Gives the function that reads, and
 * whether the last answer is `lost`.
 */
export function untilAnswered(read: () => Promise<unknown>): {
  read: () => Promise<void>
  lost: Ref<boolean>
} {
  const lost = ref(false)
  let turn = 0
  onUnmounted(() => turn++)

  async function ask() {
    const mine = ++turn
    await attempt(
      read().then(
        () => void (mine === turn && (lost.value = false)),
        (failure: unknown) => {
          lost.value = mine === turn && isLost(failure)
          if (lost.value) whenLineReturns(ask, () => mine === turn && inBackground(ask))
          throw failure
        },
      ),
    )
  }
  return { read: ask, lost }
}

/**
 * For what says itself that it has failed, with a way to ask again: nobody needs to tap that when the line is back.
 */
export function whileFailed(isFailed: () => boolean, ask: () => Promise<unknown>) {
  watch(isFailed, (failed, _, onCleanup) => {
    let over = !failed
    onCleanup(() => (over = true))
    const wait = () => over || whenLineReturns(ask, again)
    async function again() {
      if (!over) await inBackground(ask)
      wait()
    }
    wait()
  })
}
