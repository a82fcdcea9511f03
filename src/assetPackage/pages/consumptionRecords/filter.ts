import { formatDate } from '@/common/date'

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

export const dayText = (date: Date) => formatDate('YYYY-mm-dd', date)

/** From the same day of an earlier month until today. A day that month lacks runs on into the next one. */
export function lastMonths(months: '1' | '2'): Pick<RecordFilter, 'startDate' | 'endDate' | 'timeStatus'> {
  const today = new Date()
  const start = new Date(today.getFullYear(), today.getMonth() - Number(months), today.getDate())
  return { startDate: dayText(start), endDate: dayText(today), timeStatus: months }
}

export const askedOf = ({ priceDown, priceUp, startDate, endDate, selectedOptions }: RecordFilter) => ({
  ...(priceDown && priceUp && { priceRange: [priceDown, priceUp] }),
  ...(startDate && endDate && { timesRange: [startDate, endDate] }),
  ...(selectedOptions.length && { orderTypes: selectedOptions }),
})
