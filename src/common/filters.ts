import { formatDate, getRealTime } from './date'

type Seconds = number | string | null | undefined

/** Mode 1: month, day, hour and minute, in Chinese. */
export function formatTime(seconds: Seconds, mode?: number): string {
  if (!seconds) return ''
  return mode === 1 ? formatDate('mm月dd日HH:MM', Number(seconds) * 1000) : getRealTime(seconds)
}
