import { expect, test } from 'vitest'
import { besideWhite } from './colour'

test.each([
  ['#e53f3c', '#e53f3c'],
  ['#ff6a00', '#ff6a00'],
  ['rgb(28, 187, 180)', 'rgb(28, 187, 180)'],
  ['#ffd21f', 'rgb(205,169,25)'],
  ['#fff', 'rgb(172,172,172)'],
  ['teal', 'teal'],
])('%s is read beside white as %s', (colour, shown) => expect(besideWhite(colour)).toBe(shown))
