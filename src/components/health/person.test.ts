import { expect, test } from 'vitest'
import { ageOf } from './person'

test.each([
  ['1990-03-15', '2026-03-14T12:00', 35],
  ['1990-03-15', '2026-03-15T00:00', 36],
  ['2025-12-20', '2026-06-01T12:00', 0],
  ['', '2026-06-01T12:00', 0],
])('who was born on "%s" is, at %s, %i years old', (birthday, now, age) => {
  expect(ageOf(birthday, new Date(now))).toBe(age)
})
