import { serverTime } from '@/platform/clock'
import { timeOf } from './date'

const minute = 60_000
const hour = 60 * minute
const day = 24 * hour

/** How long ago something was written, from the servers' time text; days ago it is the month and the day. */
export function relativeTime(time: string | null | undefined, now = serverTime()): string {
  if (!time) return ''
  const passed = now - timeOf(time)
  if (passed > 365 * day) return `${Math.floor(passed / (365 * day))}年前`
  if (passed > day) return time.split(' ')[0]!.slice(5)
  if (passed > hour) return `${Math.floor(passed / hour)}小时前`
  // The phone's clock may be behind the server's.
  return passed < minute ? '刚刚' : `${Math.floor(passed / minute)}分钟前`
}
