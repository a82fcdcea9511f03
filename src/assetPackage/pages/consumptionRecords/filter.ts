import { formatDate, today } from '@/common/date'
import { dateText, dayNow, monthOf, stepMonth } from '@/components/calendarMonth'

/** What the records are narrowed to; empty fields aren't asked for. */
export interface RecordFilter {
  priceDown: string
  priceUp: string
  startDate: string
  endDate: string
  selectedOptions: readonly number[]
  /** The last months that the dates stand for; empty when the user chose them. */
  timeStatus: '' | '1' | '2'
}

export const noDates = { startDate: '', endDate: '', timeStatus: '' } as const
export const noFilter: RecordFilter = { ...noDates, priceDown: '', priceUp: '', selectedOptions: [] }

/** From the same day of an earlier month until today. A day that month lacks runs on into the next one. */
export function lastMonths(months: '1' | '2'): Pick<RecordFilter, 'startDate' | 'endDate' | 'timeStatus'> {
  const start = dateText(stepMonth(monthOf(), -months), dayNow())
  return { startDate: formatDate('YYYY-mm-dd', start), endDate: today(), timeStatus: months }
}

export const askedOf = ({ priceDown, priceUp, startDate, endDate, selectedOptions }: RecordFilter) => ({
  ...(priceDown && priceUp && { priceRange: [priceDown, priceUp] }),
  ...(startDate && endDate && { timesRange: [startDate, endDate] }),
  ...(selectedOptions.length && { orderTypes: selectedOptions }),
})
