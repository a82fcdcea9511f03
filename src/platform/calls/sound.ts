import { isIos } from '../device'

let context: AudioContext | undefined

/** Rests until it is resumed; whoever does so suspends it again. */
export const soundContext = () => (context ??= new AudioContext())

/** iPhones let sound come by itself, as with a call, only from a context that a tap has started once. */
export function wakeSound() {
  if (!isIos() || context) return
  const wake = () =>
    void soundContext()
      .resume()
      .then(() => context?.suspend())
      .catch(() => {})
  addEventListener('click', wake, { capture: true, once: true })
}
