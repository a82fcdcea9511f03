import { shallowRef } from 'vue'
import { onForeground } from './device'

/** The phone's own clock, as its user has set it: for a span of time, for an id, for what people say to each other. */
export const phoneTime = () => Date.now()

/** ms that the server is ahead of the phone, as far as it has told. */
const ahead = shallowRef(0)

/**
 * The server's time in ms: a phone's clock may be set as its user likes. Whatever is computed from it is computed anew once
 * the server has told better.
 */
export function serverTime(): number {
  if (!isTimeTold()) askAgain()
  return Date.now() + ahead.value
}

/** Another figure once the phone's clock has been set; on some phones also once they have slept. */
const setting = () => Date.now() - performance.now()
/** ms; clocks that are kept right by the network are moved by less. */
const tolerance = 2000
const isSetting = (former: number | undefined) =>
  former !== undefined && Math.abs(setting() - former) < tolerance

let toldAt: number | undefined

/** Whether the server has told its time since the phone's clock was last set: until then nothing may expire by it. */
export const isTimeTold = () => isSetting(toldAt)

/** ms between two questions. None is needed at first: start-up asks by itself. */
const patience = 10_000
let asked = 0
let ask: () => unknown = () => {}

/** `question` asks the server for anything that no cache can answer. It is put whenever the time isn't known. */
export function onTimeDoubted(question: () => unknown) {
  ask = question
  onForeground(serverTime, () => {})
}

function askAgain() {
  const now = performance.now()
  if (now - asked < patience) return
  asked = now
  // Apart from the computed value that may be asking.
  setTimeout(() => ask())
}

/** Questions on their way that no cache can answer. Start-up's own is the first. */
let underWay: number | undefined

/**
 * Begins with a question to the server, and gives the function that takes the `date` of its answer: null if it tells none,
 * nothing if no answer came.
 */
export function hearTime(mayBeStored: boolean) {
  const from = Date.now()
  const before = setting()
  if (!mayBeStored) underWay = (underWay ?? 0) + 1
  return (date?: string | null) => {
    if (!mayBeStored) underWay!--
    if (date === undefined) return
    const isExact = !mayBeStored && isSetting(before)
    const told = Date.parse(date ?? '')
    // A server that tells no time leaves us the phone's.
    if (!Number.isNaN(told)) {
      // It was written, cut to the second, between question and answer; or earlier, if it comes from a cache.
      const least = told - Date.now()
      const most = isExact ? told + 1000 - from : Infinity
      if (ahead.value < least || ahead.value > most) ahead.value = isExact ? (least + most) / 2 : least
    }
    if (isExact) {
      toldAt = before
      asked = -patience
    } else if (!isTimeTold() && underWay === 0) {
      // An answer has come, so the line is back: the question that got lost is put again.
      asked = -patience
      askAgain()
    }
  }
}
