import { expect, test, vi } from 'vitest'
import { orderNew } from '@/utils/api'
import { useGoodsPayment } from './useGoodsPayment'

const pay = vi.hoisted(() => vi.fn())
vi.mock('@/components/payment/usePayment', () => ({ usePayment: () => ({ pay }) }))
vi.mock('@/utils/api', () => ({
  attempt: <T>(call: Promise<T>) => call,
  goodsGet: (id: string) => Promise.resolve({ data: { id, name: id, priceUp: 59, skus: [{ id: 's' }] } }),
  orderNew: vi.fn(({ skus }: { skus: { spuId: string }[] }) =>
    Promise.resolve({ data: { id: '1', orderNo: `order of ${skus[0]!.spuId}` } }),
  ),
}))

test('a cancelled payment goes on with its order, and other goods get their own', async () => {
  let id = 'tea'
  const form = useGoodsPayment(() => id)
  pay.mockResolvedValueOnce('unpaid').mockResolvedValue('paid')
  expect([await form.pay(), await form.pay()]).toEqual([false, true])
  expect(orderNew).toHaveBeenCalledTimes(1)
  id = 'cup'
  await form.readGoods()
  await form.pay()
  expect(pay.mock.calls.map(([{ outTradeNo }]) => outTradeNo as string)).toEqual([
    'order of tea',
    'order of tea',
    'order of cup',
  ])
})
