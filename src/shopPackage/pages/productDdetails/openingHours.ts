import { formatDate } from '@/common/date'
import type { TakeOutSettings } from '@/utils/api'

const minutes = (time: string | undefined) => {
  const [hours, rest] = (time ?? '').split(':').map(Number)
  return Number(hours) * 60 + Number(rest ?? 0)
}

/** Whether a shop delivers at this time of day. One that names no hours always does. */
export function isOpen(settings: TakeOutSettings | null | undefined, now: number): boolean {
  const { bookTime, takeOutTime } = settings ?? {}
  if (!bookTime || !takeOutTime) return true
  const time = minutes(formatDate('HH:MM', now))
  return takeOutTime.split(',').some((range) => {
    const [start, end] = range.split('-').map(minutes) as [number, number]
    // A range may pass midnight.
    return start <= end ? start <= time && time <= end : start <= time || time <= end
  })
}
