/*
 * Checks the geometry of the picture blocks: tap zones, the shape of slides, icons cut into pages
 * and the place of floating buttons.
 */
import { describe, expect, test } from 'vitest'
import { inside, startPlace } from './floating'
import { pagesOf } from './icons'
import { rateOf, zoneBox } from './slides'

test.each([
  [{ point: { x: 0.25, y: 0.5 }, width: 0.5, height: 0.125 }, '25% 50% 50% 12.5%'],
  [{ point: { x: '0.1', y: 0 }, width: '1', height: 1 }, '10% 0% 100% 100%'],
  [undefined, '0% 0% 0% 0%'],
])('tap zone %o', (position, box) => {
  const { left, top, width, height } = zoneBox({ position })
  expect([left, top, width, height].join(' ')).toBe(box)
})

// A slide without a usable size is passed over: the second one decides, with 750 / 300 = 2.5, and
// the third no longer counts.
test.each([
  [[{}, { imgWidth: '750', imgHeight: 300 }, { imgWidth: 1, imgHeight: 1 }], 2.5],
  [[{ imgWidth: 750, imgHeight: 0 }, {}], undefined],
  [[], undefined],
])('shape of the slides %o', (slides, rate) => expect(rateOf(slides)).toBe(rate))

describe('icons on pages', () => {
  // Each entry equals its own index, so the last one, 12, also tells where it must be found.
  const list = Array.from({ length: 13 }, (_, index) => index)
  test.each([
    // entries in a row, rows, sizes of the pages, the page of the last entry and its cell
    [5, 2, [10, 3], 1, 2],
    ['4', '1', [4, 4, 4, 1], 3, 0],
    [undefined, 0, [10, 3], 1, 2],
    [20, 1, [13], 0, 12],
  ])('%s by %s', (row, col, sizes, page, cell) => {
    const pages = pagesOf(list, row, col)
    expect(pages.map(({ entries }) => entries.length)).toEqual(sizes)
    expect(pages[page]!.entries[cell]).toBe(12)
    // `first` counts over the whole list: with pages of ten the last entry is cell 2 of a page
    // that begins at 10.
    expect(pages[page]!.first + cell).toBe(12)
  })
})

describe('floating buttons', () => {
  const area = { width: 375, height: 600 }
  const stack = { width: 40, height: 40 }
  test.each([
    // corner, distance, room for what stands at the bottom, left, top
    [1, 100, 60, 10, 100],
    ['2', 100, 0, 325, 10],
    [3, '100.9px', 0, 10, 500],
    [3, 100, 60, 10, 440],
    [4, 0, 0, 325, 550],
    [undefined, 100, 0, 10, 10],
  ])('at corner %s, %s away', (corner, distance, free, left, top) => {
    // `startPlace` may return a point outside the area, and `inside` pulls it back: corner 4
    // begins at left 375 and ends at 375 - 10 - 40 = 325. At the bottom, distance and room add up:
    // 600 - 100 - 60 = 440.
    expect(inside(startPlace(corner, distance, area, free), stack, area, 10)).toEqual({ left, top })
  })
})
