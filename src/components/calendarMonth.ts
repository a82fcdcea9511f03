/** A month by its year and its number from 1 to 12. */
export interface Month {
  year: number
  month: number
}

const two = (value: number) => String(value).padStart(2, '0')

export const monthOf = (date: Date): Month => ({ year: date.getFullYear(), month: date.getMonth() + 1 })

export const daysOf = ({ year, month }: Month) => new Date(year, month, 0).getDate()

/** Columns before the 1st in weeks that begin on Sunday, or on the weekday given (1 for Monday). */
export const leadOf = ({ year, month }: Month, firstDay = 0) =>
  (new Date(year, month - 1, 1).getDay() + 7 - firstDay) % 7

export const stepMonth = ({ year, month }: Month, steps: number): Month =>
  monthOf(new Date(year, month - 1 + steps, 1))

export const dateText = ({ year, month }: Month, day: number) => `${year}-${two(month)}-${two(day)}`

/** The first and the last day, as the servers take a month's range. */
export const rangeOf = (month: Month): [first: string, last: string] => {
  const begin = `${month.year}-${month.month}-`
  return [`${begin}01`, `${begin}${daysOf(month)}`]
}

/** Records of days end with the month: with some missing at its beginning, the last stands under the last day. */
export const recordOf = <T>(records: readonly T[], month: Month, day: number): T | undefined =>
  records[day - 1 - Math.max(0, daysOf(month) - records.length)]
