import { computed, ref } from 'vue'
import { onReachBottom } from '@/platform/pages'

const step = 50

/** The part of a long list that is drawn: it grows as the page is read. */
export function useDrawnPart<T>(list: () => readonly T[]) {
  const drawn = ref(step)
  onReachBottom(() => {
    if (drawn.value < list().length) drawn.value += step
  })
  return computed(() => list().slice(0, drawn.value))
}
