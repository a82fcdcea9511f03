/** ms; after a release its click comes within it, or none does. */
const clickWithin = 400

let pressed = false
let refused = false
let timer: ReturnType<typeof setTimeout> | undefined
let waiting: (() => void)[] = []

function end() {
  clearTimeout(timer)
  pressed = refused = false
  const all = waiting
  waiting = []
  all.forEach((work) => work())
}

/** What the click itself sets off comes first. */
const endIn = (delay: number) => () => {
  clearTimeout(timer)
  timer = setTimeout(end, delay)
}

addEventListener(
  'pointerdown',
  () => {
    clearTimeout(timer)
    pressed = true
    refused = false
  },
  true,
)
addEventListener('pointerup', endIn(clickWithin), true)
addEventListener('pointercancel', endIn(0), true)
addEventListener(
  'click',
  (event) => {
    endIn(0)()
    if (!refused) return
    event.stopImmediatePropagation()
    event.preventDefault()
  },
  true,
)

/**
 * Does what moves other things of the page: at once, or when the press that goes on is over. A tap counts only if press
 * and release meet the same thing.
 */
export const afterPress = (work: () => void) => (pressed ? void waiting.push(work) : work())

/** Takes its click from the press that goes on, if one does: it was meant for what has just changed. */
export const refusePress = () => void (refused = pressed)
