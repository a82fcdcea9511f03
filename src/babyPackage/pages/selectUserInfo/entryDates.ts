/** Stands for the last month of an entry that still holds. */
export const untilNow = '至今'

/** The day of an entry. Servers add a time to it. */
export const entryDate = (date?: string | null) => (date ?? '').split(' ')[0]!

/** A month travels as its first day; nothing means until now. */
const sentMonth = (date: string) => (!date || date === untilNow ? '' : `${date.slice(0, 7)}-01`)

/** What is sent of an entry's months, or what is wrong with them. */
export function periodOf({ bgDate, endDate }: { bgDate: string; endDate: string }) {
  const period = { bgDate: sentMonth(bgDate), endDate: sentMonth(endDate) }
  const isTurned = period.bgDate && period.endDate && period.endDate < period.bgDate
  return isTurned ? { fault: '结束日期不能小于开始日期' } : { period }
}
