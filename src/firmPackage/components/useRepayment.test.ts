import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import { readBalance } from '@/components/payment/balance'
import { openRepayment } from '@/components/payment/repayments'
import { showModal } from '@/platform/dialogs'
import { payUtil } from '@/utils'
import { creditsPay, getCreditsDetail, setRepay, type CreditBillRecord } from '@/utils/api'
import { useRepayment } from './useRepayment'

vi.mock('@/app/translator', () => ({ t: (key: string) => key }))
vi.mock('@/components/payment/balance', () => ({ readBalance: vi.fn() }))
vi.mock('@/components/payment/paymentTypes', async (original) => ({
  ...(await original<typeof import('@/components/payment/paymentTypes')>()),
  offeredWays: async () =>
    ['1', '3', 'soepay'].map((code) => ({
      id: code,
      paymentTypeValue: code,
      paymentTypeName: code,
      tradeType: 'APP',
    })),
}))
vi.mock('@/platform/dialogs', () => ({
  dropMessages: vi.fn(),
  showModal: vi.fn(),
  showToast: vi.fn(),
  showWaiting: () => () => {},
}))
vi.mock('@/components/payment/deliveries', () => ({ deliverOpen: vi.fn() }))
let showPage = async () => {}
const front = vi.hoisted(() => ({ url: '', shown: true }))
vi.mock('@/platform/pages', () => ({
  push: async () => undefined,
  usePage: () => front,
  frontPage: () => front,
  onShow: (hook: typeof showPage) => void (showPage = hook),
  whileShown: (start: () => void) => start(),
  fetchAhead: () => {},
  isPageComing: () => false,
}))
vi.mock('@/platform/payment', () => ({ lacksService: () => false }))
vi.mock('@/utils', () => ({ payUtil: vi.fn() }))
vi.mock('@/utils/api', () => ({
  attempt: <T>(call: Promise<T>) => call.catch(() => undefined),
  inBackground: <T>(ask: () => Promise<T>) => ask(),
  isUnanswered: (failure: unknown) => typeof failure === 'string' && failure !== 'session ended',
  isServerFault: (failure: unknown) => failure === 'read timed out',
  isUnsent: () => false,
  isSessionRefused: (failure: unknown) => failure === 'session ended',
  creditsPay: vi.fn(),
  getCreditsDetail: vi.fn(),
  setRepay: vi.fn(),
}))

const reply = (data: unknown) => ({ code: 0, data }) as never
const bill: CreditBillRecord = { id: 'B', billAmount: 100.3, repaymentAmount: 50.1, status: 2 }
const done = vi.fn()

let page: EffectScope
/** Another visit: only what is stored is left of the former one. */
async function open() {
  page?.stop()
  page = effectScope()
  const repayment = page.run(() => useRepayment({ done }))!
  await repayment.readWays()
  return repayment
}
async function repayBy(way: string) {
  const { wxRepay, chosen, unifiedOrder, show } = await open()
  await wxRepay(bill)
  chosen.value = way
  if (show.value) await unifiedOrder()
}
const calls = () => [creditsPay, setRepay, showModal].map((call) => vi.mocked(call).mock.calls.length)

beforeEach(() => {
  vi.resetAllMocks()
  localStorage.clear()
  vi.mocked(readBalance).mockResolvedValue(50.2)
  vi.mocked(getCreditsDetail).mockResolvedValue(reply(bill))
  vi.mocked(creditsPay).mockResolvedValue(reply({}))
  vi.mocked(setRepay).mockResolvedValue(reply(true))
  vi.mocked(payUtil).mockResolvedValue({ errMsg: 'requestPayment:ok' })
})

test.each(['1', '3'])('by way %s the whole rest is paid, and the bill marked', async (way) => {
  await repayBy(way)
  expect(creditsPay).toHaveBeenCalledExactlyOnceWith(
    expect.objectContaining({ paymentType: way, amount: 50.2, durationId: 'B' }),
  )
  expect(calls()).toEqual([1, 1, 0])
  expect(done).toHaveBeenCalledExactlyOnceWith('B')
})

const again = { confirm: true, cancel: false, content: '' }
const paidBefore = { confirm: false, cancel: true, content: '' }
const closed = { confirm: false, cancel: false, content: '' }

test.each([
  [
    'the bill couldn’t be marked',
    '3',
    () => vi.mocked(setRepay).mockRejectedValueOnce('offline'),
    closed,
    [1, 2, 0],
  ],
  ['the phone doesn’t know', '1', () => unknownEnd(), closed, [1, 0, 1]],
  ['the phone doesn’t know, the user does', '1', () => unknownEnd(), paidBefore, [1, 1, 1]],
  ['nothing was paid, says the user', '1', () => unknownEnd(), again, [2, 1, 1]],
  ['the balance has gone down by it', '3', () => lostAnswer(0), closed, [1, 1, 0]],
  ['the balance is the same', '3', () => lostAnswer(50.2), closed, [1, 0, 1]],
  ['it was cancelled', '1', () => cancelled(), again, [2, 1, 1]],
  ['it was cancelled, and the money has gone', '1', () => cancelled(), paidBefore, [1, 1, 1]],
  ['it was refused', '3', () => vi.mocked(creditsPay).mockRejectedValueOnce({ code: 1 }), closed, [2, 1, 0]],
])('a second visit when %s', async (_, way, fail, answer, expected) => {
  vi.mocked(showModal).mockResolvedValue(answer)
  fail()
  await repayBy(way)
  await repayBy(way)
  expect(calls()).toEqual(expected)
})

const cancelled = () => vi.mocked(payUtil).mockRejectedValueOnce({ errMsg: 'cancel' })
const unknownEnd = () => vi.mocked(payUtil).mockRejectedValueOnce({ errMsg: 'no answer', unknown: true })
function lostAnswer(left: number) {
  vi.mocked(creditsPay).mockImplementationOnce(() => {
    vi.mocked(readBalance).mockResolvedValue(left)
    return Promise.reject('offline')
  })
}

test.each([
  ['has paid', paidBefore, [1, 1, 1]],
  ['has not', again, [2, 0, 1]],
])('whoever comes back from a web page is asked, and %s', async (_, answer, expected) => {
  vi.mocked(showModal).mockResolvedValue(answer)
  vi.mocked(creditsPay).mockResolvedValue(reply('https://pay.example'))
  await repayBy('soepay')
  await showPage()
  expect(calls()).toEqual(expected)
  await showPage()
})

test('what a colleague has repaid isn’t paid again', async () => {
  vi.mocked(getCreditsDetail).mockResolvedValue(reply({ ...bill, repaymentAmount: 100.3, status: 1 }))
  await repayBy('3')
  expect(calls()).toEqual([0, 0, 0])
  expect(done).toHaveBeenCalledOnce()
})

test('a bill that is marked already isn’t marked for ever', async () => {
  vi.mocked(setRepay).mockRejectedValue({ code: 1 })
  vi.mocked(getCreditsDetail)
    .mockResolvedValueOnce(reply(bill))
    .mockResolvedValue(reply({ ...bill, status: 1 }))
  await repayBy('3')
  expect(calls()).toEqual([1, 1, 0])
  expect(openRepayment('B')).toBeUndefined()
})

test('when the same sum has gone elsewhere, the bill can still be paid', async () => {
  vi.mocked(showModal).mockResolvedValue(again)
  lostAnswer(0)
  vi.mocked(setRepay).mockRejectedValueOnce({ code: 1 })
  await repayBy('3')
  await repayBy('3')
  expect(calls()).toEqual([1, 1, 0])
  vi.mocked(readBalance).mockResolvedValue(50.2)
  await repayBy('3')
  expect(calls()).toEqual([2, 2, 1])
})

test('an ended session leaves the lost answer to the next visit', async () => {
  lostAnswer(0)
  await repayBy('3')
  vi.mocked(setRepay).mockRejectedValueOnce('session ended')
  await repayBy('3')
  await repayBy('3')
  expect(calls()).toEqual([1, 2, 0])
  expect(done).toHaveBeenCalledOnce()
})

test('another sum than the shown one is paid only when it was seen', async () => {
  const { id: _, ...changed } = { ...bill, repaymentAmount: 60.3 }
  vi.mocked(getCreditsDetail).mockResolvedValue(reply(changed))
  const { wxRepay, chosen, unifiedOrder } = await open()
  await wxRepay(bill)
  chosen.value = '3'
  await unifiedOrder()
  expect(calls()).toEqual([0, 0, 0])
  await unifiedOrder()
  expect(creditsPay).toHaveBeenCalledExactlyOnceWith(expect.objectContaining({ amount: 40, durationId: 'B' }))
})

test('whoever closes the sheet while the bill is looked at doesn’t pay', async () => {
  const { wxRepay, chosen, unifiedOrder, show } = await open()
  await wxRepay(bill)
  chosen.value = '3'
  vi.mocked(getCreditsDetail).mockImplementation(() => {
    show.value = false
    return Promise.resolve(reply(bill))
  })
  await unifiedOrder()
  expect(calls()).toEqual([0, 0, 0])
  expect(openRepayment('B')).toBeUndefined()
})

test('the bill is marked although the user has left meanwhile', async () => {
  vi.mocked(payUtil).mockImplementation(async () => {
    page.stop()
    return { errMsg: 'requestPayment:ok' }
  })
  await repayBy('1')
  expect(calls()).toEqual([1, 1, 0])
})

test('a way that doesn’t cover the next bill isn’t chosen any more', async () => {
  const { wxRepay, chosen, unifiedOrder } = await open()
  await wxRepay(bill)
  chosen.value = '3'
  await wxRepay({ ...bill, id: 'C', repaymentAmount: 0 })
  await unifiedOrder()
  expect(calls()).toEqual([0, 0, 0])
})
