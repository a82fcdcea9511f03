/*
 * Submits the same form repeatedly and checks when an order is placed, reused or paid. The
 * payment, the server calls and the dialog are mocked, while `purchases` stays real and carries
 * what is known of an order between the steps. Tests change `price` and `record` between submits
 * to alter what the server answers.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { beginPayment, noteArrived, noteRead } from '@/components/payment/purchases'
import { showModal } from '@/platform/dialogs'
import { orderNew } from '@/utils/api'
import { useGoodsPayment } from './useGoodsPayment'

/**
 * `vi.mock` is hoisted above the imports, so what its factories use has to come from `vi.hoisted`.
 */
const pay = vi.hoisted(() => vi.fn())
const sayPaid = vi.hoisted(() => vi.fn())
const price = vi.hoisted(() => ({ now: 59 }))
const record = vi.hoisted(() => ({ isPay: '0', status: '0', outTime: 60 }))
vi.mock('@/components/payment/usePayment', () => ({ usePayment: () => ({ pay, sayPaid }) }))
vi.mock('@/utils/api', () => ({
  attempt: <T>(call: Promise<T>) => call,
  listOf: (list: unknown) => list ?? [],
  uniqueId: () => String(Math.random()),
  isUnanswered: (failure: unknown) => typeof failure === 'string',
  inBackground: <T>(work: () => Promise<T>) => work(),
  goodsGet: (id: string) =>
    Promise.resolve({ data: { id, name: id, priceUp: price.now, skus: [{ id: 's' }] } }),
  orderNew: vi.fn(({ skus }: { skus: { spuId: string }[] }) => {
    // The order number derives from the goods, so a second order of the same goods has the same
    // number; the calls of `orderNew` have to be counted to tell a new order from a reused one.
    const { spuId } = skus[0]!
    return Promise.resolve({ data: { id: spuId, orderNo: `order of ${spuId}` } })
  }),
  getOrderstatus: () => Promise.resolve({ data: false }),
  orderNoPayGet: () => Promise.resolve({ data: record }),
}))

// The modal is declined, while the other dialogs stay real.
vi.mock('@/platform/dialogs', async (load) => ({
  ...(await load<object>()),
  showModal: vi.fn(() => Promise.resolve({ confirm: false, cancel: true })),
}))

beforeEach(() => {
  Object.assign(record, { isPay: '0', outTime: 60 })
  vi.clearAllMocks()
  // Telling the payer thereby marks the payment as read in the real `purchases`.
  sayPaid.mockImplementation(noteRead)
  localStorage.clear()
})

test('a cancelled payment goes on with its order, also after a reload, and other goods get their own at their price', async () => {
  let id = 'tea'
  pay.mockResolvedValueOnce('unpaid').mockResolvedValue('paid')
  expect(await useGoodsPayment(() => id)([])).toBe(false)
  // A second instance plays the reload: it shares no closure with the first, yet pays "order of
  // tea" without another `orderNew`.
  const submit = useGoodsPayment(() => id)
  expect(await submit([])).toBe(true)
  expect(orderNew).toHaveBeenCalledTimes(1)
  id = 'cup'
  price.now = 69
  await submit([])
  expect(orderNew).toHaveBeenLastCalledWith(expect.objectContaining({ paymentPrice: 69 }))
  expect(pay.mock.calls.map(([{ outTradeNo }]) => outTradeNo as string)).toEqual([
    'order of tea',
    'order of tea',
    'order of cup',
  ])
})

test('what was paid without the payer being told is not paid again; the same for once more is', async () => {
  const submit = useGoodsPayment(() => 'tea')
  pay.mockResolvedValueOnce('left').mockResolvedValue('paid')
  expect(await submit([])).toBe(false)
  // The money has arrived although `pay` ended with "left". The next submit succeeds without
  // paying; the one after it places a second order, because the payer has been told by then.
  record.isPay = '1'
  expect(await submit([])).toBe(true)
  expect(pay).toHaveBeenCalledTimes(1)
  expect(await submit([])).toBe(true)
  expect(orderNew).toHaveBeenCalledTimes(2)
})

test('whoever has heard elsewhere that it is paid orders nothing more with the same form', async () => {
  const submit = useGoodsPayment(() => 'tea')
  pay.mockResolvedValueOnce('unpaid')
  expect(await submit([])).toBe(false)
  record.isPay = '1'
  // Both notes are made outside the form, whose own last result was false. Its next submit
  // therefore reports success instead of ordering again.
  noteArrived('order of tea')
  noteRead('order of tea')
  expect(await submit([])).toBe(true)
  expect(orderNew).toHaveBeenCalledTimes(1)
})

test('an order whose time is over while its money may be on the way is not replaced unasked', async () => {
  pay.mockResolvedValueOnce('left')
  await useGoodsPayment(() => 'tea')([])
  beginPayment({ outTradeNo: 'order of tea' })
  // With a payment begun and no time left, the order can neither be continued nor be given up
  // silently. The declined question leaves it at one order.
  record.outTime = 0
  expect(await useGoodsPayment(() => 'tea')([])).toBe(false)
  expect(showModal).toHaveBeenCalledTimes(1)
  expect(orderNew).toHaveBeenCalledTimes(1)
})
