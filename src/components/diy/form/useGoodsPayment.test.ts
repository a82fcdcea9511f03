import { expect, test, vi } from 'vitest'
import { effectScope } from 'vue'
import { globalData } from '@/app/globalData'
import { payUtil } from '@/utils'
import { orderNew, postAllPurposePay } from '@/utils/api'
import { useGoodsPayment } from './useGoodsPayment'

vi.mock('@/components/use/usePolling', async () => {
  const { ref } = await import('vue')
  return { usePolling: () => ({ polling: ref(false), start: vi.fn() }) }
})
vi.mock('@/utils', () => ({ payUtil: vi.fn() }))
vi.mock('@/utils/api', () => ({
  attempt: <T>(call: Promise<T>) => call.catch(() => undefined),
  goodsGet: (id: string) => Promise.resolve({ data: { id, name: id, priceUp: 59, skus: [{ id: 's' }] } }),
  orderNew: vi.fn(({ skus }: { skus: { spuId: string }[] }) =>
    Promise.resolve({ data: { id: '1', orderNo: `order of ${skus[0]!.spuId}` } }),
  ),
  postAllPurposePay: vi.fn(() => Promise.resolve({ data: {} })),
}))

test('a cancelled payment goes on with its order, other goods get their own, and home stays as it is meanwhile', async () => {
  let id = 'tea'
  const marks: boolean[] = []
  vi.mocked(payUtil).mockImplementation(() => {
    marks.push(globalData.isUploading)
    return marks.length === 1 ? Promise.reject('cancelled') : Promise.resolve({ errMsg: 'requestPayment:ok' })
  })
  const { pay, readGoods } = effectScope().run(() => useGoodsPayment(() => id))!

  expect([await pay(), await pay()]).toEqual([false, true])
  expect(orderNew).toHaveBeenCalledTimes(1)
  id = 'cup'
  await readGoods()
  await pay()
  const paid = vi.mocked(postAllPurposePay).mock.calls.map(([request]) => request?.outTradeNo)
  expect(paid).toEqual(['order of tea', 'order of tea', 'order of cup'])
  expect(marks).toEqual([true, true, true])
  await vi.waitFor(() => expect(globalData.isUploading).toBe(false))
})
