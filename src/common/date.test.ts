/*
 * Checks that dates go by the tenant's clocks and not by the phone's. Texts are turned into
 * moments and back in several zones, among them the days on which clocks change; further tests
 * cover unreadable dates, calendar days and the start of a new day. Tests that import the module
 * directly expect the default clocks, eight hours ahead of Greenwich.
 */
import { expect, test, vi } from 'vitest'
import { computed } from 'vue'
import {
  calendarDay,
  chosenDay,
  followDays,
  formatDate,
  formatHere,
  midnight,
  timeHere,
  timeOf,
  today,
} from './date'

/** The tests run on a phone in New York. */
async function datesIn(zone: string) {
  vi.stubEnv('VITE_TIME_ZONE', zone)
  // The date module keeps its formatter and the offsets it has worked out, so without a fresh
  // import a zone would be answered with the offsets of the one before.
  vi.resetModules()
  return import('./date')
}

test.each([
  ['', '2027-01-05 10:00:00', '2027-01-05T02:00:00Z'],
  ['', '2027/1/5', '2027-01-04T16:00:00Z'],
  ['', '2027-03-14T02:30:00', '2027-03-13T18:30:00Z'],
  ['Asia/Kolkata', '2027-01-05 10:00', '2027-01-05T04:30:00Z'],
  ['America/New_York', '2027-01-05 10:00:00', '2027-01-05T15:00:00Z'],
  ['America/New_York', '2027-07-05 10:00:00', '2027-07-05T14:00:00Z'],
  // The days on which clocks are put forward and back.
  ['America/New_York', '2027-03-14 01:59:00', '2027-03-14T06:59:00Z'],
  ['America/New_York', '2027-03-14 03:00:00', '2027-03-14T07:00:00Z'],
  ['America/New_York', '2027-11-07 00:30:00', '2027-11-07T04:30:00Z'],
  ['America/New_York', '2027-11-07 01:30:00', '2027-11-07T05:30:00Z'],
  ['America/New_York', '2027-11-07 02:00:00', '2027-11-07T07:00:00Z'],
])('with the clocks of "%s", %s is %s', async (zone, text, moment) => {
  const dates = await datesIn(zone)
  expect(new Date(dates.timeOf(text)).toISOString()).toBe(moment.replace('Z', '.000Z'))
  expect(dates.formatDate('YYYY-mm-dd HH:MM:SS', Date.parse(moment))).toBe(
    dates.formatDate('YYYY-mm-dd HH:MM:SS', text),
  )
  expect(dates.formatDate('Y/m/d', text)).toBe(text.slice(0, 10).replaceAll('-', '/').replaceAll('/0', '/'))
})

test('a day that begins at one o’clock is that day', async () => {
  const dates = await datesIn('Africa/Cairo')
  // Midnight is skipped here: neither offset, 2 or 3 hours, fits 00:00, so the earlier one is used
  // and gives 22:00 Greenwich, which the clocks show as 01:00.
  expect(dates.formatDate('YYYY-mm-dd HH:MM', '2027-04-30')).toBe('2027-04-30 01:00')
  // The minutes belong to the clock time. Added to the day's first moment, 01:00, nine hours would
  // end at 10:00.
  expect(dates.formatDate('dd HH:MM', dates.midnight('2027-04-29 20:00', 1, 9 * 60))).toBe('30 09:00')
})

test.each(['', 'never', '0000-00-00 00:00:00', '2027-13-01', NaN, 1e17])('"%s" is no date', (date) => {
  expect(timeOf(date)).toBeNaN()
  expect(midnight(date)).toBeNaN()
  expect(formatDate('YYYY', date)).toBe('')
})

test('a calendar takes and gives the days of the shop', () => {
  const late = Date.parse('2027-01-05T23:30:00+08:00')
  expect(chosenDay(calendarDay(late))).toBe('2027-01-05')
  // Read as Greenwich midnight, this text would be the 4th on a phone in New York.
  expect(calendarDay('2027-01-05').getDate()).toBe(5)
})

test('what is computed from today is computed anew when a day begins, there and here', () => {
  vi.useFakeTimers({ now: Date.parse('2027-01-05T10:00:00Z') })
  followDays()
  const shop = computed(today)
  const here = computed(() => formatHere('mm-dd', timeHere()))
  const seen = () => [shop.value, here.value]
  expect(seen()).toEqual(['2027-01-05', '01-05'])
  // From 10:00 to 16:00 Greenwich, midnight at the shop; 13 hours later it is 05:00, midnight in
  // New York.
  vi.advanceTimersByTime(6 * 3_600_000)
  expect(seen()).toEqual(['2027-01-06', '01-05'])
  vi.advanceTimersByTime(13 * 3_600_000)
  expect(seen()).toEqual(['2027-01-06', '01-06'])
  // Timers stand still while a phone sleeps.
  vi.setSystemTime('2027-01-09T10:00:00Z')
  document.dispatchEvent(new Event('visibilitychange'))
  expect(seen()).toEqual(['2027-01-09', '01-09'])
  vi.useRealTimers()
})
