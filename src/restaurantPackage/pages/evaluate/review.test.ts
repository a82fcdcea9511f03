import { beforeEach, expect, test, vi } from 'vitest'
import { rateRider } from '@/components/takeaway/rider'
import { clearStorage, setStorage } from '@/platform/storage'
import { getfoodorder, postGoodsappraises, type TakeawayOrder } from '@/utils/api'
import { appraisalsOf, sendReview, type Review } from './review'

vi.mock('@/components/takeaway/rider', () => ({ rateRider: vi.fn() }))
vi.mock('@/utils/api', async (original) => ({
  ...(await original<typeof import('@/utils/api')>()),
  postGoodsappraises: vi.fn(),
  getfoodorder: vi.fn(),
}))

const order: TakeawayOrder = {
  id: '1',
  orderNo: 'WM1',
  shopId: '2',
  listOrderItem: [
    { spuId: 'a', skuId: 'a1', quantity: 1 },
    { spuId: 'a', skuId: 'a2', quantity: 2 },
  ],
}
const untouched: Review = {
  serviceScore: 5,
  tags: [],
  scores: {},
  content: '',
  picUrls: [],
  anonymous: false,
}

beforeEach(() => {
  clearStorage()
  vi.resetAllMocks()
  setStorage('user_info', { id: '9', nickName: '小满', headimgUrl: 'face' })
  vi.mocked(rateRider).mockResolvedValue(true)
  vi.mocked(postGoodsappraises).mockResolvedValue({ code: 0 } as never)
  vi.mocked(getfoodorder).mockResolvedValue({ code: 0, data: order })
})

test('each dish has an appraisal, with its user unless they want to stay unknown', () => {
  const common = { shopId: '2', orderId: '1', serviceScore: 5, content: '', picUrls: [], auditStatus: 1 }
  const user = { userId: '9', nickname: '小满', headimgUrl: 'face' }
  expect(appraisalsOf(order, { ...untouched, scores: { 1: 4 } })).toEqual([
    { ...common, ...user, spuId: 'a', skuId: 'a1', goodsScore: 0 },
    { ...common, ...user, spuId: 'a', skuId: 'a2', goodsScore: 4 },
  ])
  expect(appraisalsOf(order, { ...untouched, anonymous: true })[0]).toEqual({
    ...common,
    spuId: 'a',
    skuId: 'a1',
    goodsScore: 0,
  })
})

test('a review that is sent again rates the rider once', async () => {
  vi.mocked(postGoodsappraises).mockRejectedValueOnce('offline')
  const review: Review = { ...untouched, serviceScore: 1, tags: ['快速准时', '热情礼貌'] }
  expect(await sendReview(order, review)).toBeUndefined()
  expect(await sendReview(order, review)).toBe('sent')
  expect(vi.mocked(rateRider).mock.calls).toEqual([[order, 1, '快速准时,热情礼貌']])
})

test('a review whose answer got lost is there', async () => {
  vi.mocked(postGoodsappraises).mockRejectedValueOnce('offline')
  vi.mocked(getfoodorder).mockResolvedValue({ code: 0, data: { ...order, appraisesStatus: '1' } })
  expect(await sendReview(order, untouched)).toBe('sent')
})

test('a refused review is none, although the order has another', async () => {
  vi.mocked(getfoodorder).mockResolvedValue({ code: 0, data: { ...order, appraisesStatus: '1' } })
  vi.mocked(postGoodsappraises).mockRejectedValue({ code: 1, msg: '该订单已评价' })
  expect(await sendReview(order, { ...untouched, content: '很好' })).toBeUndefined()
})

test("the shop gets its review although the riders' service is away", async () => {
  vi.mocked(rateRider).mockResolvedValue(false)
  expect(await sendReview(order, untouched)).toBe('withoutRider')
  expect(vi.mocked(rateRider).mock.calls).toEqual([[order, 5, '很好很满意']])
  expect(postGoodsappraises).toHaveBeenCalledOnce()
})
