import { t } from '@/app/translator'
import { formatHere, timeOf } from '@/common/date'
import { phoneTime } from '@/platform/clock'

const minute = 60_000
const hour = 60 * minute

const dayOf = (time: number) => formatHere('YYYY-mm-dd', time)

/** How long ago a moment was, as short as a list has room for. */
export function caculateTimeago(time: number, now = phoneTime()): string {
  const passed = now - time
  if (passed < minute) return t('contacts.justNow')
  if (passed < hour) return t('contacts.minutesAgo', { num: Math.floor(passed / minute) })
  const day = dayOf(time)
  const today = dayOf(now)
  if (day === today) return t('contacts.hoursAgo', { num: Math.floor(passed / hour) })
  if (Math.round((timeOf(today) - timeOf(day)) / (24 * hour)) === 1) return t('contacts.yesterday')
  return day.slice(0, 4) === today.slice(0, 4) ? day.slice(5) : day
}
