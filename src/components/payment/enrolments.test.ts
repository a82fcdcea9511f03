/*
 * Checks how long the people filled in for an order's places stay known, depending on what became
 * of its payment. Each case goes through the steps of a cashier on a fake clock: order, form,
 * payment, outcome.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest'
import type { EnrolRequest } from '@/utils/api'
import { confirmClock } from '@/utils/testing'
import { hasEnrolment, keepEnrolment, keepForPayment, keepWhilePayable } from './enrolments'
import { beginPayment, beginPurchase, noteArrived, noteRead, type Attempt } from './purchases'

beforeEach(() => {
  localStorage.clear()
  vi.useFakeTimers()
  confirmClock()
})
afterEach(() => void vi.useRealTimers())

test.each<[string, (attempt: Attempt) => void, boolean]>([
  ['that the server has refused to take money for', (attempt) => attempt.refused(), false],
  // It may take the money all the same.
  ['whose wallet has said "cancelled"', (attempt) => attempt.cancelled(), true],
  ['whose money is on its way', () => {}, true],
  ['whose buyers have read that they are paid', () => (noteArrived('N1'), noteRead('N1')), true],
])('people stay known for places %s: %#', (_, happen, isKept) => {
  beginPurchase({ wanted: 'places', isOwed: true }).placed({ orderId: '1', outTradeNo: 'N1' })
  keepEnrolment({ orderId: '1' } as EnrolRequest)
  keepForPayment('1')
  happen(beginPayment({ outTradeNo: 'N1' }))
  keepWhilePayable('1')
  // Two days lie past the one-day limit that keepWhilePayable may set again, but well within the
  // ledger's thirty.
  vi.advanceTimersByTime(2 * 24 * 60 * 60 * 1000)
  expect(hasEnrolment('1')).toBe(isKept)
})
