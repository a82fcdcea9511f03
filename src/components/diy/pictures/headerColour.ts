import { watch } from 'vue'
import { AppStore, setSwiperChangeBgColor } from '@/app/store'
import { whileShown } from '@/platform/pages'

/** Lends the home header a colour as long as the block stands on a page in front; "undefined" lends none. */
export function useHeaderColour(colour: () => string | undefined) {
  whileShown(() => {
    let lent: string | undefined
    const takeBack = () => {
      if (lent && lent === AppStore.swiper_change_bg_color) setSwiperChangeBgColor('')
    }
    const stop = watch(
      colour,
      (next) => {
        if (next === undefined) takeBack()
        else setSwiperChangeBgColor(next)
        lent = next
      },
      { immediate: true },
    )
    return () => {
      stop()
      takeBack()
    }
  })
}
