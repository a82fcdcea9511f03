import { onMounted, onUnmounted, shallowRef, watch, type Component, type ShallowRef } from 'vue'
import { showLoading, showModal } from '../dialogs'
import { frameDrawn, whenIdle } from '../idle'
import { renewDocument, siteAnswers } from '../renew'
import { texts } from '../texts'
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

  const fetchPart = () =>
    load().then(
      (module) => {
        part.value = module.default
        return true
      },
      () => false,
    )

  async function bring() {
    if (part.value || closed || !isWanted()) return
    const endWait = showLoading()
    const came = await fetchPart()
    endWait()
    if (came || closed) return
    // A browser may not ask for the same code again.
    const answers = await siteAnswers()
    const { confirm } = await showModal(
      answers
        ? { content: texts.startAgain, confirmText: texts.restart }
        : { content: texts.pageNotLoaded, confirmText: texts.retry },
    )
    if (!confirm) addEventListener('click', bring, { once: true })
    else if (answers) await renewDocument({ asked: true })
    else await bring()
  }

  watch(() => Boolean(isWanted()), bring, { immediate: true })
  onMounted(() => firstScreenStood().then(frameDrawn).then(fetchPart))
  return part
}
