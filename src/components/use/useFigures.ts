import { readonly, ref } from 'vue'

type Take = <T>(answer: Promise<T>, use: (answer: NonNullable<T>) => void) => void

/**
 * The figures of a page, which several calls bring side by side: each is used as soon as it is there, unless the page
 * has asked anew meanwhile. What fails leaves the former figures, and `failed` lets the page offer another try. An answer
 * without any leaves them too: nobody is told 0 for it.
 */
export function useFigures(ask: (take: Take) => void) {
  const failed = ref(false)
  let turn = 0
  function load() {
    const mine = ++turn
    failed.value = false
    ask((answer, use) => {
      answer.then(
        (found) => {
          if (mine === turn && found !== undefined && found !== null) use(found)
        },
        (failure: unknown) => {
          if (mine === turn) failed.value = true
          // Refusals have been shown by the call; only a fault of the client goes on.
          if (failure instanceof Error) throw failure
        },
      )
    })
  }
  return { load, failed: readonly(failed) }
}
