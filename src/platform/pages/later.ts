import { onMounted, onUnmounted, shallowRef, watch, type Component, type ShallowRef } from 'vue'
import { frameDrawn, whenIdle } from '../idle'
import { codeForTap } from '../lateCode'
import { whenLineReturns } from '../line'
import { firstPageStands } from './stack'

/** ms; what the first page of a run shows comes before what it may need. */
const headStart = 1500
const touches = ['pointerdown', 'wheel', 'keydown']

let stood: Promise<void> | undefined

/** Resolves when the first screen has had its time, or the user goes on already. */
const firstScreenStood = () =>
  (stood ??= firstPageStands().then(
    () =>
      new Promise((resolve) => {
        setTimeout(() => whenIdle(resolve), headStart)
        for (const touch of touches) addEventListener(touch, () => resolve(), { once: true, capture: true })
      }),
  ))

/**
 * A part of a page that isn't seen at first: its sheets, or what stands further down. Its code comes after the first
 * screen, or at once when the part is wanted. Until then there is nothing to draw.
 */
export function later<T extends Component>(
  load: () => Promise<{ default: T }>,
  isWanted: () => unknown = () => false,
): Readonly<ShallowRef<T | undefined>> {
  const part = shallowRef<T>()
  let closed = false
  onUnmounted(() => (closed = true))

  const take = (module: { default: T }) => void (part.value = module.default)
  const needed = () => !part.value && !closed

  async function fetchAhead(): Promise<void> {
    if (needed()) await load().then(take, () => whenLineReturns(load, fetchAhead))
  }

  function bring() {
    if (!needed() || !isWanted()) return
    codeForTap(load).then(take, () => addEventListener('click', bring, { once: true }))
  }

  watch(() => Boolean(isWanted()), bring, { immediate: true })
  onMounted(() => firstScreenStood().then(frameDrawn).then(fetchAhead))
  return part
}
