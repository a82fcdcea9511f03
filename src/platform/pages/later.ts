import { onMounted, onUnmounted, shallowRef, watch, type Component, type Ref, type ShallowRef } from 'vue'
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
 * screen, or at once when one of its sheets is to open. Where it doesn't come the sheet counts as closed: it opens over
 * nothing that the user does next, and another tap asks anew.
 */
export function later<T extends Component>(
  load: () => Promise<{ default: T }>,
  sheets: Ref<boolean>[] = [],
): Readonly<ShallowRef<T | undefined>> {
  const part = shallowRef<T>()
  let closed = false
  onUnmounted(() => (closed = true))

  const take = (module: { default: T }) => void (part.value = module.default)
  const needed = () => !part.value && !closed

  async function fetchAhead(): Promise<void> {
    if (needed()) await load().then(take, () => whenLineReturns(load, fetchAhead))
  }

  const isAsked = () => sheets.some(({ value }) => value)
  const close = () => sheets.forEach((sheet) => (sheet.value = false))
  watch(isAsked, (asked) => void (asked && needed() && codeForTap(load).then(take, close)))
  onMounted(() => firstScreenStood().then(frameDrawn).then(fetchAhead))
  return part
}
