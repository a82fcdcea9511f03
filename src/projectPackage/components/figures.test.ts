/*
 * Pins down how typed amounts, percentages and divisions of an income are read, including what
 * counts as no number.
 */
import { describe, expect, test } from 'vitest'
import { isDivided, ratioIn, yuanIn } from './figures'

describe('yuan', () => {
  test.each([
    ['50000', '50000'],
    ['1000.0000', '1000.00'],
    ['12.50', '12.50'],
    ['1,000', undefined],
    ['0,5', '0.5'],
    ['100', '100'],
    ['', undefined],
    ['1.234', undefined],
    ['六万', undefined],
  ])('%s', (typed, yuan) => expect(yuanIn(typed)).toBe(yuan))
})

describe('ratios', () => {
  // `toBe` compares with `Object.is`, so an expected NaN matches.
  test.each([
    ['0.1', 0.1],
    ['.5', 0.5],
    ['3。25', 3.25],
    ['20.', 20],
    ['', NaN],
    ['-1', NaN],
    ['5%', NaN],
  ])('%s', (typed, ratio) => expect(ratioIn(typed)).toBe(ratio))
})

describe('an income is divided', () => {
  // An empty field counts as 0, yet the sum must be above 0; 70.1 and 30 make 100.1, which is too
  // much.
  test.each([
    [['60', '10', '30'], true],
    [['33.1', '33.6', '33.3'], true],
    [['60', ''], true],
    [['70.1', '0', '30'], false],
    [['0', ''], false],
    [['50', '一半'], false],
    [[], false],
  ])('%j', (ratios, isWhole) => expect(isDivided(ratios)).toBe(isWhole))
})
