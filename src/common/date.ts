import { shallowRef } from 'vue'
import { settings } from '@/app/config'
import { phoneTime, serverTime } from '@/platform/clock'
import { onForeground } from '@/platform/device'

// Servers write what the tenant's clocks show, and take the client's times and days for the same. So everything here
// goes by those clocks, wherever the phone lies. A time that they show is counted as if it were one of Greenwich.

export type DateLike = Date | number | string

const day = 86_400_000
/** Clocks are put forward and back on a quarter of an hour. */
const quarter = 15 * 60_000
const known = new Map<number, number>()
let clock: Intl.DateTimeFormat | undefined

/** Milliseconds by which the tenant's clocks are ahead of Greenwich at a moment. */
function aheadAt(moment: number): number {
  const start = Math.floor(moment / quarter) * quarter
  if (Number.isNaN(start)) return NaN
  let ahead = known.get(start)
  if (ahead === undefined) {
    clock ??= new Intl.DateTimeFormat('en-US', {
      timeZone: settings.timeZone,
      hourCycle: 'h23',
      year: 'numeric',
      month: 'numeric',
      day: 'numeric',
      hour: 'numeric',
      minute: 'numeric',
      second: 'numeric',
    })
    const [month, date, year, hour, minute, second] = clock.format(start).match(/\d+/g)!.map(Number)
    ahead = Date.UTC(year!, month! - 1, date, hour, minute, second) - start
    known.set(start, ahead)
  }
  return ahead
}

/** What the clocks show at a moment. */
function shownAt(date: DateLike): Date {
  const moment = timeOf(date)
  return new Date(moment + aheadAt(moment))
}

/** When the clocks show it: the first time if they do so twice. What they leave out lies as far behind the gap. */
function momentOf(shown: number): number {
  const before = aheadAt(shown - day)
  return shown - ([before, aheadAt(shown + day)].find((ahead) => aheadAt(shown - ahead) === ahead) ?? before)
}

/** "2024-03-05 09:07:03", also with slashes, without leading zeros, or with less than that behind the month. */
const written =
  /^\d{4}[-/](0?[1-9]|1[0-2])([-/](0?[1-9]|[12]\d|3[01])([ T]+\d\d?:\d\d?(:\d\d?(\.\d+)?)?)?)? *$/

/** The moment in milliseconds, NaN for no date. */
export function timeOf(date: DateLike): number {
  if (typeof date !== 'string' || !written.test(date)) return new Date(date).getTime()
  const [year, month, dayOfMonth = 1, hour = 0, minute = 0, second = 0] = date.match(/\d+/g)!.map(Number)
  return momentOf(Date.UTC(year!, month! - 1, dayOfMonth, hour, minute, second))
}

/** Midnight at the shop so many days from a date's, or a time of that day: so many minutes later by its clock. */
export function midnight(date: DateLike, days = 0, minutes = 0): number {
  const shown = shownAt(date)
  return momentOf(
    Date.UTC(shown.getUTCFullYear(), shown.getUTCMonth(), shown.getUTCDate() + days, 0, minutes),
  )
}

/** 0 for Sunday to 6. */
export const weekdayOf = (date: DateLike) => shownAt(date).getUTCDay()

export const hourOf = (date: DateLike) => shownAt(date).getUTCHours()

function write(pattern: string, shown: Date): string {
  const parts = {
    Y: shown.getUTCFullYear(),
    m: shown.getUTCMonth() + 1,
    d: shown.getUTCDate(),
    H: shown.getUTCHours(),
    M: shown.getUTCMinutes(),
    S: shown.getUTCSeconds(),
  }
  return Object.entries(parts).reduce(
    (text, [letter, value]) =>
      text.replace(new RegExp(`${letter}+`), (run) => String(value).padStart(run.length, '0')),
    pattern,
  )
}

/**
 * Puts the parts of a date in place of the first run of each of the letters Y m d H M S: year, month, day, hours, minutes,
 * seconds. A run of several letters is filled up with zeros. Empty for no date.
 */
export const formatDate = (pattern: string, date: DateLike) =>
  Number.isNaN(timeOf(date)) ? '' : write(pattern, shownAt(date))

/** The same by the phone's own clock: for what people say to each other, wherever they are. */
export const formatHere = (pattern: string, moment: number) =>
  write(pattern, new Date(moment - new Date(moment).getTimezoneOffset() * 60_000))

/** A day at the shop, today if none is given, as calendars and pickers take it: by the phone's own parts. */
export function calendarDay(date: DateLike = today()): Date {
  const [year, month, dayOfMonth] = formatDate('Y-m-d', date).split('-').map(Number)
  return new Date(year!, month! - 1, dayOfMonth)
}

/** The day that was chosen in a calendar: "2024-03-05". */
export const chosenDay = (date: Date) => formatHere('YYYY-mm-dd', date.getTime())

/** Milliseconds from now until a time of the server's; 0 for none. */
export const getOutTime = (date: DateLike | null | undefined) => timeOf(date ?? '') - serverTime() || 0

/** The server's times are Unix seconds, in some records milliseconds. */
export const getRealTime = (time: number | string, inSeconds = true) =>
  formatDate('YYYY-mm-dd HH:MM:SS', Number(time) * (inSeconds ? 1000 : 1))

export const backDate = (seconds: number | string) => formatDate('YYYY-mm-dd', Number(seconds) * 1000)

/** Steps when a day begins, at the shop or where the phone lies: what is computed from today is computed anew then. */
const days = shallowRef(0)

/** Lets the days begin, also for whoever has slept through midnight. */
export function followDays() {
  let next: ReturnType<typeof setTimeout> | undefined
  function begin() {
    days.value++
    clearTimeout(next)
    const here = phoneTime()
    const left = [midnight(serverTime(), 1) - serverTime(), new Date(here).setHours(24, 0, 0, 0) - here]
    next = setTimeout(begin, Math.min(...left))
  }
  begin()
  onForeground(begin, () => {})
}

/** Today at the shop: "2024-03-05". */
export const today = () => (days.value, formatDate('YYYY-mm-dd', serverTime()))

/** The current month as a number: 202403 for March 2024. */
export const monthNow = () => Number(formatDate('YYYYmm', today()))

/** Today as a number: 20240305 for 5 March 2024. */
export const dateNow = () => Number(formatDate('YYYYmmdd', today()))

/** The phone's time, for whatever says in words how many days ago people have written to each other. */
export const timeHere = () => (days.value, phoneTime())
