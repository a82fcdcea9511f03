import { formatDate, timeOf } from '@/common/date'
import { serverTime } from '@/platform/clock'

/** When somebody shall come: "2027-01-05", "14:30:00". */
export interface Visit {
  date: string
  time: string
}

const minute = 60 * 1000
const hour = 60 * minute
/** An order may take its time: what was far enough away when it was proposed or chosen still is for so long. */
const patience = 15 * minute

/** Workers need an hour to come. */
export function earliestVisit(): Visit {
  const at = Math.ceil((serverTime() + hour) / (5 * minute)) * 5 * minute
  return { date: formatDate('YYYY-mm-dd', at), time: formatDate('HH:MM:SS', at) }
}

export const isTooEarly = ({ date, time }: Visit) =>
  timeOf(`${date} ${time}`) < serverTime() + hour - patience
