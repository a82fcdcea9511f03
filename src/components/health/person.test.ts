/*
 * Checks `ageOf` around a birthday: 20260314 − 19900315 = 359999 gives 35, one day later 360000
 * gives 36.
 */
import { expect, test } from 'vitest'
import { ageOf } from './person'

test.each([
  ['1990-03-15', '2026-03-14', 35],
  ['1990-03-15', '2026-03-15', 36],
  ['2025-12-20', '2026-06-01', 0],
  ['', '2026-06-01', 0],
])('who was born on "%s" is, on %s, %i years old', (birthday, now, age) => {
  expect(ageOf(birthday, now)).toBe(age)
})
