import { lesson } from '@/components/rental/rentals'
import { serverTime } from '@/platform/http'
import { isPast, type Slot } from '../slots'

export type LessonState = 'free' | 'taken' | 'rest' | 'over'

export function stateOf(slot: Slot, now = serverTime()): LessonState {
  const isFull = slot.left === 0
  if (isPast(slot, now)) return slot.restsFrom ? 'rest' : isFull ? 'taken' : 'over'
  return isFull ? 'taken' : slot.restsFrom ? 'rest' : 'free'
}

/** The lessons that begin with one of a day's slots. What isn't free is stepped over: they end later by as much. */
function runFrom(slots: Slot[], at: number, length: number, isFree: (slot: Slot) => boolean) {
  const run = [slots[at]!]
  let spent = 0
  for (const [index, slot] of slots.entries()) {
    if (index <= at || !isFree(slot)) continue
    spent += slot.start - slots[index - 1]!.start
    run.push(slot)
    if (spent >= length) return spent === length ? run : undefined
  }
}

/**
 * The slots of one or two lessons, from the tapped one on. The last of them is when they end. Where the day is over
 * before, they begin earlier: as late as they fit, but never with the day.
 */
export function lessonRun(
  slots: Slot[],
  tapped: Slot,
  lessons: number,
  isFree: (slot: Slot) => boolean,
): Slot[] | undefined {
  let at = slots.indexOf(tapped)
  do {
    const run = isFree(slots[at]!) ? runFrom(slots, at, lessons * lesson, isFree) : undefined
    if (run) return run
  } while (--at > 0)
}
