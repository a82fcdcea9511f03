import { formatDate, timeOf } from '@/common/date'

/** When somebody shall come: "2027-01-05", "14:30:00". */
export interface Visit {
  date: string
  time: string
}

const hour = 60 * 60 * 1000
/** An order may take its time: what was far enough away when it was chosen still is for so long. */
const patience = 15 * 60 * 1000

/** Workers need an hour to come. */
export const earliestVisit = (): Visit => {
  const at = Date.now() + hour
  return { date: formatDate('YYYY-mm-dd', at), time: formatDate('HH:MM:SS', at) }
}

const startOf = ({ date, time }: Visit) => timeOf(`${date} ${time}`)

export const isTooEarly = (visit: Visit) => startOf(visit) < startOf(earliestVisit())
export const isOverdue = (visit: Visit) => startOf(visit) < Date.now() + hour - patience
