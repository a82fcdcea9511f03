import { readonly, ref } from 'vue'

/** Lets an action run once at a time: further taps do nothing until it has ended, well or not. */
export function useSubmitGuard<Args extends unknown[], Result>(action: (...args: Args) => Promise<Result>) {
  const busy = ref(false)
  async function submit(...args: Args): Promise<Result | undefined> {
    if (busy.value) return undefined
    busy.value = true
    try {
      return await action(...args)
    } finally {
      busy.value = false
    }
  }
  return { busy: readonly(busy), submit }
}
