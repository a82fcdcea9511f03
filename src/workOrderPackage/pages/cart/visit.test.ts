/*
 * Checks on a faked clock how a proposed visit is rounded and how long it holds.
 */
import { afterEach, expect, test, vi } from 'vitest'
import { timeOf } from '@/common/date'
import { earliestVisit, isTooEarly } from './visit'

afterEach(() => void vi.useRealTimers())

test('the proposed time can be taken for a while', () => {
  vi.useFakeTimers({ now: timeOf('2027-01-05 22:58:40') })
  const proposed = earliestVisit()
  // An hour on is 23:58:40, which rounds up to midnight and so to the next date.
  expect(proposed).toEqual({ date: '2027-01-06', time: '00:00:00' })
  vi.setSystemTime(timeOf('2027-01-05 23:10:00'))
  expect(isTooEarly(proposed)).toBe(false)
  // The limit was 23:15, 45 minutes before the visit.
  vi.setSystemTime(timeOf('2027-01-05 23:20:00'))
  expect(isTooEarly(proposed)).toBe(true)
})
