/*
 * Checks that progress is cut to whole percents and stays within 0 to 100, with or without a next
 * level.
 */
import { expect, test } from 'vitest'
import { growthPercent } from './growth'

// 29 of 100 needs multiplying before dividing: 29 / 100 * 100 falls just below 29 and would be cut
// to 28.
test.each([
  [{ current: 120, nextLevelGrowth: 500 }, 24],
  [{ current: '12.9', nextLevelGrowth: '100' }, 12],
  [{ current: 29, nextLevelGrowth: 100 }, 29],
  [{ current: 700, nextLevelGrowth: 500 }, 100],
  [{ current: 700, nextLevelGrowth: 0 }, 100],
  [{}, 0],
])('a growth of %j is %i percent of the way', (growth, percent) =>
  expect(growthPercent(growth)).toBe(percent),
)
