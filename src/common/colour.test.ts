/*
 * Checks that only colours above a lightness limit are darkened.
 */
import { expect, test } from 'vitest'
import { besideWhite, inkOf } from './colour'

// White has lightness 1, so its channels become 255 × 0.3^(1/2.2), about 148.
test.each([
  ['#e53f3c', '#e53f3c'],
  ['#a5673f', '#a5673f'],
  ['rgb(28, 187, 180)', 'rgb(25,165,159)'],
  ['#ffd21f', 'rgb(176,145,21)'],
  ['#fff', 'rgb(148,148,148)'],
  ['teal', 'teal'],
])('%s is read beside white as %s', (colour, shown) => expect(besideWhite(colour)).toBe(shown))

test('texts on a tinted ground are darker, unless the theme is dark itself', () => {
  expect(inkOf('#ffd21f')).toBe('rgb(124,102,15)')
  expect(inkOf('#14161a')).toBe('#14161a')
})
