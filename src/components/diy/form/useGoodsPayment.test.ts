import { beforeEach, expect, test, vi } from 'vitest'
import { orderNew } from '@/utils/api'
import { useGoodsPayment } from './useGoodsPayment'

const pay = vi.hoisted(() => vi.fn())
const record = vi.hoisted(() => ({ isPay: '0', status: '0', outTime: 60 }))
vi.mock('@/components/payment/usePayment', () => ({ usePayment: () => ({ pay }) }))
vi.mock('@/utils/api', () => ({
  attempt: <T>(call: Promise<T>) => call,
  creating: (_: string, call: unknown) => call,
  inBackground: <T>(work: () => Promise<T>) => work(),
  goodsGet: (id: string) => Promise.resolve({ data: { id, name: id, priceUp: 59, skus: [{ id: 's' }] } }),
  orderNew: vi.fn(({ skus }: { skus: { spuId: string }[] }) => {
    const { spuId } = skus[0]!
    return Promise.resolve({ data: { id: spuId, orderNo: `order of ${spuId}` } })
  }),
  orderNoPayGet: () => Promise.resolve({ data: record }),
}))

beforeEach(() => {
  vi.clearAllMocks()
  localStorage.clear()
})

test('a cancelled payment goes on with its order, also after a reload, and other goods get their own', async () => {
  let id = 'tea'
  pay.mockResolvedValueOnce('unpaid').mockResolvedValue('paid')
  expect(await useGoodsPayment(() => id).pay()).toBe(false)
  const form = useGoodsPayment(() => id)
  expect(await form.pay()).toBe(true)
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

test('what was paid without the payer being told is not paid again; the same for once more is', async () => {
  const { pay: submit } = useGoodsPayment(() => 'tea')
  pay.mockResolvedValueOnce('left').mockResolvedValue('paid')
  expect(await submit()).toBe(false)
  record.isPay = '1'
  expect(await submit()).toBe(true)
  expect(pay).toHaveBeenCalledTimes(1)
  expect(await submit()).toBe(true)
  expect(orderNew).toHaveBeenCalledTimes(2)
})
