import { onMounted, onUnmounted, ref, type Ref } from 'vue'

/** Turns true when the element first comes near the screen: for players, maps and the like, which load late. */
export function useSeen(element: Readonly<Ref<Element | null>>, margin = 200) {
  const seen = ref(false)
  let watcher: IntersectionObserver | undefined
  onMounted(() => {
    if (!element.value) return
    watcher = new IntersectionObserver(
      (entries) => {
        if (!entries.some(({ isIntersecting }) => isIntersecting)) return
        seen.value = true
        watcher?.disconnect()
      },
      { rootMargin: `${margin}px` },
    )
    watcher.observe(element.value)
  })
  onUnmounted(() => watcher?.disconnect())
  return seen
}
