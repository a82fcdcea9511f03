import { serverTime } from '@/platform/http'

/**
 * Puts the parts of a date, in local time, in place of the first run of each of the letters Y m d H M S; a run of
 * several letters is filled up with zeros.
 */
export function dateFormat(pattern: string, date: Date): string {
  const parts = {
    Y: date.getFullYear(),
    m: date.getMonth() + 1,
    d: date.getDate(),
    H: date.getHours(),
    M: date.getMinutes(),
    S: date.getSeconds(),
  }
  return Object.entries(parts).reduce(
    (text, [letter, value]) =>
      text.replace(new RegExp(`${letter}+`), (run) => String(value).padStart(run.length, '0')),
    pattern,
  )
}

export type DateLike = Date | number | string

/** Some phones can't read the servers' "2024-03-05 09:07:03", and take a day alone for one in Greenwich. */
const readable = (date: DateLike) =>
  typeof date === 'string' ? date.replace(/^(\d{4})-(\d\d?)-(\d\d?)(?= |$)/, '$1/$2/$3') : date

/** The moment in milliseconds, NaN for no date. */
export const timeOf = (date: DateLike) => new Date(readable(date)).getTime()

/** Milliseconds from now until a time of the server's; 0 for none. */
export const getOutTime = (date: DateLike | null | undefined) => timeOf(date ?? '') - serverTime() || 0

/** The date in the pattern's form: YYYY, mm (month), dd, HH, MM (minutes) and SS are filled in; empty for no date. */
export function formatDate(pattern: string, date: DateLike): string {
  const day = new Date(readable(date))
  return Number.isNaN(day.getTime()) ? '' : dateFormat(pattern, day)
}

/** The server's times are Unix seconds, in some records milliseconds. */
export const getRealTime = (time: number | string, inSeconds = true) =>
  formatDate('YYYY-mm-dd HH:MM:SS', Number(time) * (inSeconds ? 1000 : 1))

export const backDate = (seconds: number | string) => formatDate('YYYY-mm-dd', Number(seconds) * 1000)

/** The current month as a number: 202403 for March 2024. */
export const monthNow = () => Number(formatDate('YYYYmm', Date.now()))

/** Today as a number: 20240305 for 5 March 2024. */
export const dateNow = () => Number(formatDate('YYYYmmdd', Date.now()))
