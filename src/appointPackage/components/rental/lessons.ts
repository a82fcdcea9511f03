import { lesson } from '@/components/rental/rentals'
import { serverTime } from '@/platform/clock'
import { isPast, type Slot } from '../slots'

export type LessonState = 'free' | 'taken' | 'rest' | 'over'

export function stateOf(slot: Slot, now = serverTime()): LessonState {
  // Nothing can name a slot without an id.
  const isFull = slot.left === 0 || !slot.id
  if (isPast(slot, now)) return slot.restsFrom ? 'rest' : isFull ? 'taken' : 'over'
  return isFull ? 'taken' : slot.restsFrom ? 'rest' : 'free'
}

export interface LessonRun {
  /** What is booked. */
  slots: Slot[]
  /** When it begins the lessons are over: it may be somebody else's. */
  end: Slot
}

/** The lessons that begin with one of a day's slots. What isn't free is stepped over: they end later by as much. */
function runFrom(slots: Slot[], at: number, length: number, isFree: (slot: Slot) => boolean) {
  const run: Slot[] = []
  let left = length
  for (const [index, slot] of slots.entries()) {
    if (index < at) continue
    if (left <= 0) return left ? undefined : { slots: isFree(slot) ? [...run, slot] : run, end: slot }
    if (!isFree(slot)) continue
    run.push(slot)
    left -= (slots[index + 1]?.start ?? Infinity) - slot.start
  }
}

/**
 * The slots of one or two lessons, from the tapped one on. They keep the one at which they end as well, if it is free.
 * Where the day is over before, they begin earlier: as late as they fit, but never with the day.
 */
export function lessonRun(
  slots: Slot[],
  tapped: Slot,
  lessons: number,
  isFree: (slot: Slot) => boolean,
): LessonRun | undefined {
  let at = slots.indexOf(tapped)
  do {
    const run = isFree(slots[at]!) ? runFrom(slots, at, lessons * lesson, isFree) : undefined
    if (run) return run
  } while (--at > 0)
}
