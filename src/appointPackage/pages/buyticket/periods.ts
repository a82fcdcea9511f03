import { serverTime } from '@/platform/clock'
import type { DayPlan, Slot } from '../../components/slots'

/** A part of a day for which tickets are sold. */
export interface Period {
  title: string
  /** "09:00-11:00": when its first and its last slot begin. */
  time: string
  left: number
  schedulingId: string
}

const titles = ['早上', '下午', '晚上']

const periodOf = (title: string, slots: Slot[], now: number): Period => {
  const from = slots[0]!.from
  // Nobody can come any more once the last visit is over.
  const isOver = slots.at(-1)!.end * 1000 <= now
  return {
    title,
    time: slots.length > 1 ? `${from}-${slots.at(-1)!.from}` : from,
    left: isOver ? 0 : slots.reduce((sum, { capacity, taken }) => sum + capacity - taken, 0),
    schedulingId: slots.map(({ id }) => id).join(','),
  }
}

export const periodsOf = (day: DayPlan | undefined, now = serverTime()): Period[] =>
  titles.flatMap((title, at) => {
    const slots = day?.slots.filter(({ dayPart }) => dayPart === at + 1) ?? []
    return slots.length ? periodOf(title, slots, now) : []
  })
