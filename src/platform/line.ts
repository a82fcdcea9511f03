import { watch } from 'vue'
import { isOnline, onForeground } from './device'
import { stack } from './pages/stack'

/**
 * ms. A phone in a lift calls itself online, and single answers get lost on any line: what failed is asked for so often
 * by itself. After that it waits for a sign that the line is another.
 */
const pauses = [1500, 5000, 20_000]
/** What was asked for so often on one line is probably gone: other pages don't ask for it again. */
const most = 6

let tries = new WeakMap<object, number>()
const waiting = new Map<object, () => unknown>()

function ask(lost: object, work: () => unknown) {
  if (waiting.get(lost) !== work) return
  waiting.delete(lost)
  tries.set(lost, (tries.get(lost) ?? 0) + 1)
  work()
}

function askForAll() {
  const all = [...waiting]
  // What gets lost once more waits again.
  for (const [lost, work] of all) if ((tries.get(lost) ?? 0) < most) ask(lost, work)
}

function beginAnew() {
  tries = new WeakMap()
  askForAll()
}

addEventListener('online', beginAnew)
onForeground(beginAnew, () => {})
// The page that is shown now may have its own gaps.
watch(stack, askForAll)

/**
 * Does work once, when something that got `lost` on the way may come: after a moment, when the phone is online again or
 * taken up again, or when another page is shown. The latest work for it counts.
 */
export function whenLineReturns(lost: object, work: () => unknown) {
  waiting.set(lost, work)
  if (!isOnline()) return
  const pause = pauses[tries.get(lost) ?? 0]
  if (pause) setTimeout(() => ask(lost, work), pause)
}
