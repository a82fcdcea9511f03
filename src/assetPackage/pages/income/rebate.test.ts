/*
 * Checks both rebate figures against the same inputs.
 */
import { expect, test } from 'vitest'
import { reachedOf, remainingOf } from './rebate'

// 2999.5 of 3000 is 99.98 percent, which rounds to 100 though 0.50 yuan remain.
test.each([
  [{ current: 2999.5, required: 3000 }, '0.50', 100],
  [{ current: '2500', required: '3000' }, '500.00', 83],
  [{ current: 3200, required: 3000 }, '0', 100],
  [{ current: 12 }, '0', 100],
  [{}, '0', 0],
])('of %j %s yuan remain, and %i percent are reached', (rebate, remaining, reached) => {
  expect(remainingOf(rebate)).toBe(remaining)
  expect(reachedOf(rebate)).toBe(reached)
})
