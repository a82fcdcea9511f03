import { formatDate, midnight, type DateLike } from '@/common/date'
import { serverTime } from '@/platform/clock'

/** Days from the first one of the last period to the birth. */
export const pregnancyDays = 280

/** The midnight at which a day begins, or one so many days from it; NaN for no day. */
export const dayOf = (date: DateLike, shift = 0) => midnight(date, shift)

/** As the archives write a day: "2025/01/08". */
export const dayText = (day: DateLike) => formatDate('YYYY/mm/dd', day)

export const dueDate = (lastPeriod: string) => dayText(dayOf(lastPeriod, pregnancyDays))

/** The day of ovulation and the days around it on which a child can be conceived. */
export function fertileDays(lastPeriod: string, cycle: number) {
  const text = (shift: number) => formatDate('Y/m/d', dayOf(lastPeriod, cycle - 14 + shift))
  return { ovulation: text(0), easyPregnancy: `${text(-5)}--${text(4)}` }
}

/** What is wrong with the day on which a child is expected; nothing if it can be. */
export function dueDateFault(date: string, now = serverTime()): string | undefined {
  const due = dayOf(date)
  if (due < now) return '预产期应大于当前时间'
  if (due > dayOf(now, pregnancyDays)) return '预产期应在当前时间40周内'
}

/** What is wrong with a child's birthday. Archives are kept for three years. */
export function birthdayFault(date: string, now = serverTime()): string | undefined {
  const birth = dayOf(date)
  const oldest = `${Number(formatDate('Y', now)) - 3}${formatDate('/mm/dd', now)}`
  if (dayText(birth) <= oldest) return '孩子档案不可超过3年'
  if (birth > now) return '孩子生日不可大于当前时间'
}

const lengths = (first: number, last: number) =>
  Array.from({ length: last - first + 1 }, (_, at) => ({ value: first + at, text: `${first + at}天` }))

export const periodLengths = lengths(1, 8)
export const cycleLengths = lengths(24, 31)
