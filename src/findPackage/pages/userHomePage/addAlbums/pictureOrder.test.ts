/*
 * Checks where a dragged picture lands among five, after its position is confined to the rows.
 */
import { expect, test } from 'vitest'
import { inRows, placeOf, reordered } from './pictureOrder'

// At (0, 50) the fifth ranks 0.1 × 50 = 5, between the first's 0.01 and the second's 12.01.
test.each([
  ['the first far down', 0, { x: 200, y: 150 }, 'bcdea'],
  ['the fifth to the left', 4, { x: 0, y: 50 }, 'aebcd'],
  ['the fifth into the corner', 4, { x: 0, y: 0 }, 'eabcd'],
  ['the fifth to the upper edge, on the right', 4, { x: 240, y: 0 }, 'abecd'],
  ['one back into its place', 2, placeOf(2), 'abcde'],
])('%s', (_, moved, to, order) => {
  expect(reordered([...'abcde'], moved, inRows(to)).join('')).toBe(order)
})
