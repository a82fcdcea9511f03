/*
 * Turns a wheel of eight four times, each row starting at the angle the row before reached.
 */
import { expect, test } from 'vitest'
import { nextAngle } from './turnPlate'

test.each([
  [0, 2, 3150, 270],
  [3150, 5, 5895, 135],
  [5895, 0, 9000, 0],
  [9000, 0, 12240, 0],
])('from %i to the sector %i of eight', (angle, sector, next, rest) => {
  expect([nextAngle(angle, sector, 8), next % 360]).toEqual([next, rest])
})
