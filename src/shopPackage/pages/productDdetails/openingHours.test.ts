/*
 * Checks isOpen with split hours and with a range over midnight, where 00:05 counts because it is
 * before the end. Both ends of a range are inclusive.
 */
import { expect, test } from 'vitest'
import { timeOf } from '@/common/date'
import { isOpen } from './openingHours'

const day = '09:00-14:00,17:00-21:00'
const night = '18:00-02:30'

test.each([
  [day, '08:59', false],
  [day, '09:00', true],
  [day, '15:30', false],
  [day, '17:00', true],
  [day, '21:00', true],
  [day, '21:01', false],
  [night, '17:59', false],
  [night, '23:10', true],
  [night, '00:05', true],
  [night, '02:30', true],
  [night, '02:31', false],
])('within %s at %s: %s', (takeOutTime, time, open) => {
  expect(isOpen({ bookTime: takeOutTime, takeOutTime }, timeOf(`2026-03-05 ${time}`))).toBe(open)
})

// Either setting missing or empty is enough, even at 03:00, outside the given hours.
test('a shop that names no hours is open', () => {
  const at = timeOf('2026-03-05 03:00:00')
  expect(isOpen({ takeOutTime: day }, at)).toBe(true)
  expect(isOpen({ bookTime: day, takeOutTime: '' }, at)).toBe(true)
  expect(isOpen(undefined, at)).toBe(true)
})
