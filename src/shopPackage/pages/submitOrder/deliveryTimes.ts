import { t } from '@/app/translator'
import { formatDate, midnight, weekdayOf } from '@/common/date'
import { listOf, type TakeOutSettings } from '@/utils/api'

/** The choice for what the shop brings as soon as it can. */
export const atOnce = 'now'

interface Choice {
  text: string
  /** A day's date; of a time its moment in ms, or `atOnce`. */
  value: string
}
export interface DeliveryDay extends Choice {
  disabled: boolean
  children: Choice[]
}

const steps: Record<string, number> = { 0: 15, 1: 30, 2: 60 }

const minutesOf = (time = '') => {
  const [hours, minutes] = time.split(':').map(Number)
  return (hours ?? 0) * 60 + (minutes ?? 0) || 0
}

/** Times of a day in minutes: a step after the shop begins, until it ends. */
function slots({ bookTime, bookInterval }: TakeOutSettings): number[] {
  const step = steps[String(bookInterval)] ?? 30
  return (bookTime ?? '').split(',').flatMap((range) => {
    const [start, end] = range.split(/[—-]/).map(minutesOf)
    if (start === undefined || end === undefined) return []
    // A range that passes midnight goes on the next day.
    const last = end > start ? end : 24 * 60 - 1
    return Array.from({ length: Math.floor((last - start) / step) }, (_, at) => start + (at + 1) * step)
  })
}

/**
 * The days on which a shop takes orders, each with its times later than `earliest`, when food that is ordered now would
 * be there.
 */
export function deliveryDays(settings: TakeOutSettings, now: number, earliest: number): DeliveryDay[] {
  const times = slots(settings)
  const open = listOf(settings.weeks).map(Number)
  return Array.from({ length: Math.max(1, Number(settings.bookMaxDay) || 1) }, (_, ahead) => {
    const day = midnight(now, ahead)
    const weekday = weekdayOf(day)
    const isOpen = !ahead || open.includes(weekday || 7)
    const children = isOpen
      ? times
          .map((minutes) => midnight(now, ahead, minutes))
          .filter((time) => time > earliest)
          .map((time) => ({ text: formatDate('HH:MM', time), value: String(time) }))
      : []
    if (!ahead) children.unshift({ text: t('takeaway.atOnce'), value: atOnce })
    const name = t('takeaway.days').split(',')[ahead] ?? formatDate('mm-dd', day)
    return {
      text: `${name} ${t('takeaway.weekdays').split(',')[weekday]}`,
      value: formatDate('YYYY-mm-dd', day),
      disabled: !children.length,
      // A wheel without a choice would break the picker.
      children: children.length ? children : [{ text: t('takeaway.noTime'), value: '' }],
    }
  })
}
