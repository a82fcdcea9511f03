/*
 * Checks how stage numbers are worded, around the tens and at 100.
 */
import { expect, test } from 'vitest'
import { chineseNumber } from './deliveries'

test.each([
  [7, '七'],
  [10, '十'],
  [15, '十五'],
  [20, '二十'],
  [23, '二十三'],
  [99, '九十九'],
  [100, '一零零'],
])('stage %i', (stage, text) => {
  expect(chineseNumber(stage)).toBe(text)
})
