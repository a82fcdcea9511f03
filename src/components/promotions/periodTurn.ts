import { timeOf } from '@/common/date'
import { isCode } from '@/common/isCode'

interface Period {
  /** "0" not begun, "1" running, "2" over. */
  status?: string | number | null
  validBeginTime?: string | null
  validEndTime?: string | null
}

/** When a promotion begins or, once it runs, when it ends, in milliseconds. For `useTurn`. */
export function periodTurn({ status, validBeginTime, validEndTime }: Period = {}): number | undefined {
  const turn = isCode(status, 0) ? validBeginTime : isCode(status, 1) ? validEndTime : undefined
  return turn ? timeOf(turn) : undefined
}
