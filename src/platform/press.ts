/** ms; after a release its click comes within it, or none does. */
const clickWithin = 400

let pressed = false
let timer: ReturnType<typeof setTimeout> | undefined
let waiting: (() => void)[] = []

function end() {
  clearTimeout(timer)
  pressed = false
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
  },
  true,
)
addEventListener('pointerup', endIn(clickWithin), true)
addEventListener('pointercancel', endIn(0), true)
addEventListener('click', endIn(0), true)

/**
 * Does what moves other things of the page: at once, or when the press that goes on is over. A tap counts only if press
 * and release meet the same thing.
 */
export const afterPress = (work: () => void) => (pressed ? void waiting.push(work) : work())
