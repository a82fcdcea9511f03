import { expect, test, vi } from 'vitest'
import { getPaymentTypes } from '@/utils/api'
import { offeredWays } from './paymentTypes'

vi.mock('@/utils/api', async (original) => ({
  ...(await original<typeof import('@/utils/api')>()),
  getPaymentTypes: vi.fn(),
}))

test('ways that come without an id can be told from each other; credit is an enterprise’s', async () => {
  const ways = [
    ['1', 'APP'],
    ['15', 'APP_WX'],
    ['15', 'APP_ZFB'],
    ['3', 'MWEB'],
    ['10', 'MWEB'],
  ].map(([paymentTypeValue, tradeType]) => ({ paymentTypeValue, tradeType }))
  vi.mocked(getPaymentTypes).mockResolvedValue({ code: 0, data: ways as never })
  const offered = await offeredWays({}, 3)
  expect(offered).toMatchObject(ways.slice(0, 3))
  expect(new Set(offered!.map(({ id }) => id)).size).toBe(3)
})
