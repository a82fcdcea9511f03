import { shallowRef, watch, type Ref } from 'vue'
import { useSeen } from '@/components/use/useSeen'
import { inBackground } from '@/utils/api'

/**
 * What the list of projects doesn't tell of a card: it is asked for when the card comes near the screen. `asked` turns
 * true with the answer, or when there is none.
 */
export function useCardFigures<T>(card: Readonly<Ref<Element | null>>, load: () => Promise<T>) {
  const figures = shallowRef<T>()
  const asked = shallowRef(false)
  const isSeen = useSeen(card)
  watch(isSeen, async () => {
    figures.value = await inBackground(load)
    asked.value = true
  })
  return { figures, asked }
}
