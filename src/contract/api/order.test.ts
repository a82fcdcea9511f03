/*
 * Checks, with real storage and a mocked request, what orderSub passes as fifth argument.
 */
import { expect, test, vi } from 'vitest'
import { setStorage } from '@/platform/storage'
import { request } from '@/utils/api/request'
import { orderSub } from './order'

vi.mock('@/utils/api/request', () => ({ request: vi.fn(async () => ({ code: 0 })) }))

test('who brought the user goes with the order', () => {
  setStorage('headGroup', 'H1')
  void orderSub({})
  // No pick-up point was stored, and that reads as an empty string.
  expect(vi.mocked(request).mock.calls[0]![4]).toEqual({ h: 'H1', s: '' })
})
