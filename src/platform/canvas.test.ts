/*
 * Checks how `breakLines` wraps, cuts and drops text; the measure counts each character as 1, so a
 * width is a number of characters.
 */
import { expect, test } from 'vitest'
import { breakLines } from './canvas'

test.each([
  ['短句', 4, 1, ['短句']],
  ['一二三四五六', 4, 1, ['一二三…']],
  ['一二三四五六', 4, 2, ['一二三四', '五六']],
  ['pour over kettle', 10, 3, ['pour over', 'kettle']],
  ['extraordinarily', 6, 3, ['extrao', 'rdinar', 'ily']],
  ['宽', 0.5, 2, ['宽']],
  ['', 4, 1, []],
])('%s in %f x %i', (text, width, lineNum, lines) => {
  expect(breakLines(text, width, lineNum, (part) => [...part].length)).toEqual(lines)
})
