import { expect, test } from 'vitest'
import { daysOf } from './search'

const now = new Date(2027, 2, 5, 13).getTime()

test.each([
  [undefined, '', ''],
  [1, '2026-12-4', '2027-3-5'],
  [2, '2026-9-4', '2027-3-5'],
  [3, '2026-3-5', '2027-3-5'],
  [4, '2026-3-5', '2027-3-5'],
])('choice %s reaches from "%s" to "%s"', (choice, bg_date, end_date) =>
  expect(daysOf(choice, now)).toEqual({ bg_date, end_date }),
)
