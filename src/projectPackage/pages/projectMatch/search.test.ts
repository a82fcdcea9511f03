/*
 * Checks the days that `daysOf` counts back from a fixed moment.
 */
import { expect, test } from 'vitest'
import { timeOf } from '@/common/date'
import { daysOf } from './search'

/**
 * The hour matters: 182.5 days before 13:00 is 01:00 on 4 September, while a morning hour would
 * reach the 3rd.
 */
const now = timeOf('2027-03-05 13:00')

test.each([
  [undefined, '', ''],
  [1, '2026-12-4', '2027-3-5'],
  [2, '2026-9-4', '2027-3-5'],
  [3, '2026-3-5', '2027-3-5'],
  [4, '2026-3-5', '2027-3-5'],
])('choice %s reaches from "%s" to "%s"', (choice, bg_date, end_date) =>
  expect(daysOf(choice, now)).toEqual({ bg_date, end_date }),
)
