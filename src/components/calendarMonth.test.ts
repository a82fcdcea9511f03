/*
 * Checks the month arithmetic behind a calendar on months picked for their edges: leap and common
 * Februaries, first days at either end of a week, and the turn of the year.
 */
import { expect, test } from 'vitest'
import { dateText, daysOf, leadOf, rangeOf, recordOf, stepMonth } from './calendarMonth'

test.each([
  // month, days, columns before the 1st, range
  [{ year: 2024, month: 2 }, 29, 4, ['2024-2-01', '2024-2-29']],
  [{ year: 2023, month: 2 }, 28, 3, ['2023-2-01', '2023-2-28']],
  [{ year: 2024, month: 9 }, 30, 0, ['2024-9-01', '2024-9-30']],
  [{ year: 2024, month: 12 }, 31, 0, ['2024-12-01', '2024-12-31']],
])('%o', (month, days, lead, range) => {
  expect([daysOf(month), leadOf(month), rangeOf(month)]).toEqual([days, lead, range])
})

// Sunday is weekday 0, so September 2024 gives (0 + 7 - 1) % 7 = 6; the added 7 keeps the result
// from going negative.
test.each([
  ['a Monday', { year: 2024, month: 4 }, 0],
  ['a Sunday', { year: 2024, month: 9 }, 6],
])('in weeks from Monday, a month that begins on %s', (_, month, lead) => {
  expect(leadOf(month, 1)).toBe(lead)
})

test('months pass the turn of the year, and dates have two digits', () => {
  expect(stepMonth({ year: 2024, month: 1 }, -1)).toEqual({ year: 2023, month: 12 })
  expect(stepMonth({ year: 2024, month: 12 }, 1)).toEqual({ year: 2025, month: 1 })
  expect(dateText({ year: 2024, month: 3 }, 5)).toBe('2024-03-05')
})

test('a short list of records ends with the last day', () => {
  const february = { year: 2023, month: 2 }
  const whole = Array.from({ length: 28 }, (_, at) => at + 1)
  expect([1, 15, 28].map((day) => recordOf(whole, february, day))).toEqual([1, 15, 28])
  // Two records in 28 days leave 26 missing, so day 27 reads index 27 - 1 - 26 = 0 and day 26
  // falls on -1, which holds nothing.
  expect([26, 27, 28].map((day) => recordOf(['a', 'b'], february, day))).toEqual([undefined, 'a', 'b'])
})
