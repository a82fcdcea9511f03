import { formatDate } from '@/common/date'
import { serverTime } from '@/platform/clock'

/** Days back that a choice of the creation time reaches. */
const reach: Record<number, number> = { 1: 91.25, 2: 182.5, 3: 365, 4: 365 }

/** As the project service reads it: without leading zeros. */
const dayText = (moment: number) => formatDate('Y-m-d', moment)

/** The days of a choice: 1 three months, 2 half a year, 3 and 4 a year; empty texts without one. */
export function daysOf(choice: number | undefined, now = serverTime()) {
  const days = reach[choice ?? 0]
  if (!days) return { bg_date: '', end_date: '' }
  return { bg_date: dayText(now - days * 86_400_000), end_date: dayText(now) }
}
