import { defineAsyncComponent, h, shallowRef, type Component } from 'vue'
import { codeForTap } from '@/platform/lateCode'
import { whenLineReturns } from '@/platform/line'
import { renewIfLost } from '@/platform/renew'
import LoadMore from './LoadMore.vue'

/**
 * A part whose code comes when it is first drawn, and is asked for until it does. With `told` a line stands there
 * meanwhile, as at the end of a list: for what a user would miss.
 */
export function latePart<T extends Component>(load: () => Promise<{ default: T }>, { told = false } = {}): T {
  /** Asks again, once it has failed. */
  const again = shallowRef<() => void>()
  const retry = () => codeForTap(load).then(again.value)
  const line = () => h(LoadMore, { status: again.value ? 'failed' : 'loading', onRetry: retry })
  return defineAsyncComponent<T>({
    loader: load,
    // The line takes none of the part's attributes.
    ...(told && { loadingComponent: { inheritAttrs: false, render: line } }),
    onError(_, ask) {
      again.value = () => {
        again.value = undefined
        ask()
      }
      whenLineReturns(load, () => again.value?.())
      void renewIfLost()
    },
  })
}
