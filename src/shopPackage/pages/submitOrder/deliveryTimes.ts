import { t } from '@/app/translator'
import { dateFormat } from '@/common/date'
import { listOf, type TakeOutSettings } from '@/utils/api'

/** The choice for what the shop brings as soon as it can. */
export const atOnce = 'now'

interface Choice {
  text: string
  /** A moment in ms, or `atOnce`. */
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

const weekday = (day: Date) => t('takeaway.weekdays').split(',')[day.getDay()]!

/**
 * The days on which a shop takes orders, each with its times later than `earliest`, when food that is ordered now would
 * be there.
 */
export function deliveryDays(settings: TakeOutSettings, now: number, earliest: number): DeliveryDay[] {
  const today = new Date(now)
  const times = slots(settings)
  const open = listOf(settings.weeks).map(Number)
  return Array.from({ length: Math.max(1, Number(settings.bookMaxDay) || 1) }, (_, ahead) => {
    const at = (minutes: number) =>
      new Date(today.getFullYear(), today.getMonth(), today.getDate() + ahead, 0, minutes)
    const day = at(0)
    const isOpen = !ahead || open.includes(day.getDay() || 7)
    const children = isOpen
      ? times
          .map(at)
          .filter((time) => time.getTime() > earliest)
          .map((time) => ({ text: dateFormat('HH:MM', time), value: String(time.getTime()) }))
      : []
    if (!ahead) children.unshift({ text: t('takeaway.atOnce'), value: atOnce })
    const name = t('takeaway.days').split(',')[ahead] ?? dateFormat('mm-dd', day)
    return {
      text: `${name} ${weekday(day)}`,
      value: String(ahead),
      disabled: !children.length,
      // A wheel without a choice would break the picker.
      children: children.length ? children : [{ text: t('takeaway.noTime'), value: '' }],
    }
  })
}
