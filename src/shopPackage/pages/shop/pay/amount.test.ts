/*
 * Pins which typed amounts can be paid: "0.00" is `wrong` rather than `little`, because it has no
 * digit from 1 to 9.
 */
import { expect, test } from 'vitest'
import { amountFault } from './amount'

test.each([
  ['0.01', undefined],
  ['88', undefined],
  ['88.', undefined],
  ['.5', undefined],
  ['0.001', 'little'],
  ['0.0099', 'little'],
  ['12.345', 'wrong'],
  ['1.000', 'wrong'],
  ['0', 'wrong'],
  ['0.00', 'wrong'],
  ['-5', 'wrong'],
  ['1e3', 'wrong'],
  ['1,000', 'wrong'],
  ['.', 'wrong'],
  ['', 'wrong'],
])('an amount of "%s"', (typed, fault) => expect(amountFault(typed)).toBe(fault))
