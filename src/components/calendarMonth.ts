import { formatDate, midnight, today, weekdayOf, type DateLike } from '@/common/date'

/** A month by its year and its number from 1 to 12. */
export interface Month {
  year: number
  month: number
}

const two = (value: number) => String(value).padStart(2, '0')

/** The month of a date, or of today. */
export function monthOf(date: DateLike = today()): Month {
  const [year, month] = formatDate('Y-m', date).split('-').map(Number)
  return { year: year!, month: month! }
}

/** The number of today in its month. */
export const dayNow = () => Number(formatDate('d', today()))

export const daysOf = (month: Month) =>
  Number(formatDate('d', midnight(dateText(stepMonth(month, 1), 1), -1)))

/** Columns before the 1st in weeks that begin on Sunday, or on the weekday given (1 for Monday). */
export const leadOf = (month: Month, firstDay = 0) => (weekdayOf(dateText(month, 1)) + 7 - firstDay) % 7

export function stepMonth({ year, month }: Month, steps: number): Month {
  const all = year * 12 + month - 1 + steps
  return { year: Math.floor(all / 12), month: (all % 12) + 1 }
}

export const dateText = ({ year, month }: Month, day: number) => `${year}-${two(month)}-${two(day)}`

/** The first and the last day, as the servers take a month's range. */
export const rangeOf = (month: Month): [first: string, last: string] => {
  const begin = `${month.year}-${month.month}-`
  return [`${begin}01`, `${begin}${daysOf(month)}`]
}

/** Records of days end with the month: with some missing at its beginning, the last stands under the last day. */
export const recordOf = <T>(records: readonly T[], month: Month, day: number): T | undefined =>
  records[day - 1 - Math.max(0, daysOf(month) - records.length)]
