import { ref, watch, type Ref } from 'vue'
import { usePage } from '@/platform/pages'

/** Turns true when the element first comes near the screen: for players, maps and the like, which load late. */
export function useSeen(element: Readonly<Ref<Element | null>>, margin = 200) {
  const page = usePage()
  const seen = ref(false)
  watch(
    element,
    (target, _, onCleanup) => {
      if (!target || seen.value) return
      const watcher = new IntersectionObserver(
        (entries) => {
          if (!entries.some(({ isIntersecting }) => isIntersecting)) return
          seen.value = true
          watcher.disconnect()
        },
        { root: page.scroller.value, rootMargin: `${margin}px` },
      )
      watcher.observe(target)
      onCleanup(() => watcher.disconnect())
    },
    { flush: 'post' },
  )
  return seen
}
