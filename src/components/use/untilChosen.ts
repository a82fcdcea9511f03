import { computed, shallowRef } from 'vue'

/** A choice that stands at what `first` gives, this month say, and follows it until the user makes one. */
export function untilChosen<T>(first: () => T) {
  const chosen = shallowRef<T>()
  return computed<T>({
    get: () => chosen.value ?? first(),
    set: (choice) => (chosen.value = choice),
  })
}
