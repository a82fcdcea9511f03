import { onScopeDispose, ref, watch } from 'vue'
import { holdBackKey } from '@/platform/backKey'
import { keepFocus } from '@/platform/focus'
import { whileShown } from '@/platform/pages'

/** The second tap of those who tap twice to open a layer falls beside it. */
const doubleTap = 300

/** While something is open and its page is in front, the back key closes it. */
export function useBackKey(isOpen: () => boolean, close: () => void) {
  const inFront = ref(false)
  whileShown(() => {
    inFront.value = true
    return () => (inFront.value = false)
  })

  let releaseKey: (() => void) | undefined
  const release = () => {
    releaseKey?.()
    releaseKey = undefined
  }
  watch(
    () => isOpen() && inFront.value,
    (holds) => {
      release()
      if (holds)
        releaseKey = holdBackKey(() => {
          close()
        })
    },
    { immediate: true },
  )
  onScopeDispose(release)
}

/**
 * For whatever lies over its page: while it is open and the page is in front, the back key closes it; when it closes,
 * the focus returns to where it was. `tapBeside` closes it for a tap on what it covers.
 */
export function useOpenLayer(isOpen: () => boolean, close: () => void) {
  useBackKey(isOpen, close)

  let openedAt = 0
  let returnFocus: (() => void) | undefined
  const giveBack = () => {
    returnFocus?.()
    returnFocus = undefined
  }
  watch(
    isOpen,
    (open) => {
      if (!open) return giveBack()
      openedAt = performance.now()
      returnFocus = keepFocus()
    },
    { immediate: true },
  )
  // Some layers are open for as long as they are drawn.
  onScopeDispose(giveBack)

  return { tapBeside: () => void (performance.now() - openedAt > doubleTap && close()) }
}
