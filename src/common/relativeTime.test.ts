/*
 * Checks the wording of `relativeTime` around its limits against a fixed `now`.
 */
import { expect, test } from 'vitest'
import { timeOf } from './date'
import { relativeTime } from './relativeTime'

const now = timeOf('2026-06-15 12:00:00')

// The hour and day limits are exclusive: exactly 60 minutes still reads in minutes, one second
// more gives 1小时前.
test.each([
  ['', ''],
  ['2026-06-15 11:59:30', '刚刚'],
  ['2026-06-15 12:03:00', '刚刚'],
  ['2026-06-15 11:00:01', '59分钟前'],
  ['2026-06-15 11:00:00', '60分钟前'],
  ['2026-06-15 10:59:59', '1小时前'],
  ['2026-06-14 12:00:00', '24小时前'],
  ['2026-06-12 12:00:00', '06-12'],
  ['2025-05-11 12:00:00', '1年前'],
])('%s reads "%s"', (time, text) => expect(relativeTime(time, now)).toBe(text))
