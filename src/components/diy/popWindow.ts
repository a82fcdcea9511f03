import { computed, onScopeDispose, ref, type ShallowRef } from 'vue'
import { getStorage, setStorage } from '@/platform/storage'
import type { PageComponent } from '@/utils/api'

/** Shared by all decorated pages: 1 or 0 after a window was shown, -1 after the user closed one. */
const stateKey = 'index_popwindow_count'
const delay = 500

export function usePopWindow(page: ShallowRef<PageComponent | null>, allowed: () => boolean) {
  const opened = ref(false)
  /** The rule of the description shown, if it has a window. */
  const rule = computed(() => {
    const { imageUrl, count } = page.value?.global.popWindow ?? {}
    return imageUrl && (count === 0 || count === 1) ? count : undefined
  })
  const open = computed(() => opened.value && rule.value !== undefined)
  let timer: ReturnType<typeof setTimeout> | undefined

  function decide() {
    if (rule.value === undefined || !allowed()) return
    if (rule.value === 1 && getStorage<number>(stateKey) === -1) return
    opened.value = true
    setStorage(stateKey, rule.value)
  }

  /** Opens the window of the description just taken, if its rule says so. */
  function offer() {
    clearTimeout(timer)
    timer = setTimeout(decide, delay)
  }

  function close() {
    opened.value = false
    setStorage(stateKey, -1)
  }

  onScopeDispose(() => clearTimeout(timer))
  return { open, offer, close }
}
