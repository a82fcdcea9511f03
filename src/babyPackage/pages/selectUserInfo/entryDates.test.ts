/*
 * Checks how an entry's months become the period that is sent, and that a turned period gives a
 * fault in its place.
 */
import { expect, test } from 'vitest'
import { entryDate, periodOf } from './entryDates'

test.each([
  ['2020-05', '2020-04', undefined],
  ['2020-05', '2020-05', ['2020-05-01', '2020-05-01']],
  // Of one record, not changed: its day doesn't count.
  ['2020-05-20', '2020-05', ['2020-05-01', '2020-05-01']],
  ['2020-05', '至今', ['2020-05-01', '']],
  ['', '2019-01', ['', '2019-01-01']],
  ['', '', ['', '']],
])('an entry from "%s" to "%s"', (bgDate, endDate, sent) => {
  const { period, fault } = periodOf({ bgDate, endDate })
  // A refused entry has no period, so the left side is undefined, just as the first row expects.
  expect(period && [period.bgDate, period.endDate]).toEqual(sent)
  expect(fault).toBe(sent ? undefined : '结束日期不能小于开始日期')
})

test('a date without its time', () => {
  expect([entryDate('2020-05-20 00:00:00'), entryDate('2020-05-20'), entryDate(null)]).toEqual([
    '2020-05-20',
    '2020-05-20',
    '',
  ])
})
