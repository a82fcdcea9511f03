import { onUnmounted, ref, type ShallowRef } from 'vue'
import { getStorage, setStorage } from '@/platform/storage'
import type { PageComponent } from '@/utils/api'

/** Shared by all decorated pages: 1 or 0 after a window was shown, -1 after the user closed one. */
const stateKey = 'index_popwindow_count'
const delay = 500

export function usePopWindow(page: ShallowRef<PageComponent | null>, allowed: () => boolean) {
  const open = ref(false)
  let timer: ReturnType<typeof setTimeout> | undefined

  function decide() {
    const { imageUrl, count } = page.value?.global.popWindow ?? {}
    if (!imageUrl || !allowed()) return
    if (count === 1 && getStorage<number>(stateKey) === -1) return
    if (count !== 0 && count !== 1) return
    open.value = true
    setStorage(stateKey, count)
  }

  /** Opens the window of the description just taken, if its rule says so. */
  function offer() {
    clearTimeout(timer)
    timer = setTimeout(decide, delay)
  }

  function close() {
    open.value = false
    setStorage(stateKey, -1)
  }

  onUnmounted(() => clearTimeout(timer))
  return { open, offer, close }
}
