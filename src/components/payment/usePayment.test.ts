/*
 * Runs payments through `usePayment` from the tap to the end that the caller gets, with the
 * wallet, the server calls, the dialogs and the pages replaced by mocks. `./purchases`,
 * `./useArrival` and `./telling` stay real, so what one payment notes down decides what the next
 * one for the same number does. The tests steer by what `payUtil`, `postAllPurposePay` and
 * `getOrderstatus` answer, and mostly check the end together with the number of posts: a second
 * post would be a second payment. Time is faked and moves only when a test advances it.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { effectScope, type EffectScope } from 'vue'
import { globalData } from '@/app/globalData'
import { forgetUser, setUser } from '@/app/session'
import { showModal, showWaiting } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import { payUtil } from '@/utils'
import { getOrderstatus, postAllPurposePay } from '@/utils/api'
import { confirmClock } from '@/utils/testing'
import { awaited, beginPayment, isDoubtful, lastBegunBy, purchaseBy } from './purchases'
import { usePayment } from './usePayment'

vi.mock('@/app/translator', () => ({ t: (key: string) => key }))
vi.mock('@/platform/dialogs', () => ({
  dropMessages: vi.fn(),
  showModal: vi.fn(),
  showToast: vi.fn(),
  showWaiting: vi.fn(() => () => {}),
}))
/**
 * One object serves as both the own page and the page in front, so `frontPage() === page` holds
 * throughout, even after a scope is stopped. Leaving shows only through the scope. It is hoisted
 * because the mock factories run ahead of the ordinary constants here.
 */
const front = vi.hoisted(() => ({
  url: '',
  shown: true,
  stands: Promise.resolve(),
  hooks: { hide: new Set<() => void>() },
}))
vi.mock('@/platform/pages', () => ({
  push: vi.fn(),
  // Starts at once and for good: the page counts as shown, and the function that would hide it is
  // never called.
  whileShown: (start: () => void) => start(),
  fetchAhead: () => {},
  isPageComing: () => false,
  usePage: () => front,
  frontPage: () => front,
}))
vi.mock('./deliveries', () => ({ deliverOpen: vi.fn() }))
// With this, a wallet that rejects ends as `unpaid` or, with `unknown` set, as `unknown`, never as
// `refused`.
vi.mock('@/platform/payment', () => ({ lacksService: () => false }))
vi.mock('@/utils', () => ({ payUtil: vi.fn() }))
vi.mock('@/utils/api', () => ({
  attempt: <T>(call: Promise<T>) => call.catch(() => undefined),
  inBackground: <T>(ask: () => Promise<T>) => ask().catch(() => undefined),
  // A failure's kind hangs on its value. 'timeout' and 'offline' are merely unanswered; 'read
  // timed out' is a server fault as well, and `run` tests for that first, so it ends as `faulty`.
  // An object is neither and counts as a refusal.
  isUnanswered: (failure: unknown) => typeof failure === 'string' && failure !== 'expired',
  isServerFault: (failure: unknown) => failure === 'read timed out',
  isSessionRefused: (failure: unknown) => failure === 'expired',
  getOrderstatus: vi.fn(),
  postAllPurposePay: vi.fn(),
  uniqueId: () => String(Math.random()),
}))

const reply = (data: unknown) => ({ code: 0, data })
const order = { outTradeNo: 'N1', amount: 5, payType: '1', tradeType: 'JSAPI', scene: 'ORDER' }

let page: EffectScope
/**
 * The scope stands for a visit: `page.stop()` runs the `onScopeDispose` of `useArrival`, as
 * closing the page does. Opening again only replaces `page`; the earlier scope lives on unless it
 * was stopped before.
 */
const open = () => {
  page = effectScope()
  return page.run(usePayment)!
}

// The defaults are set anew after the reset, so that no test inherits another's answers. They
// describe the smooth case: the wallet agrees and the server has the money at the first question.
// `showWaiting` must return a function, since its callers use the result to hide the message.
beforeEach(() => {
  vi.resetAllMocks()
  vi.useFakeTimers()
  confirmClock()
  localStorage.clear()
  vi.mocked(showWaiting).mockReturnValue(() => {})
  vi.mocked(push).mockResolvedValue({ events: { emit: () => {} } } as never)
  vi.mocked(postAllPurposePay).mockResolvedValue(reply({}))
  vi.mocked(payUtil).mockResolvedValue({ errMsg: 'requestPayment:ok' })
  vi.mocked(getOrderstatus).mockResolvedValue(reply(true))
})

const refusal = { code: 1, data: null, msg: 'no' }

// The three numbers count wallet calls, questions to the server and opened pages. Without a number
// there is nothing to ask by, so the phone's word holds and no question is sent. The bank's page
// needs type 15 and the channel together: type 2 on the same channel goes to the wallet.
test.each<[string, Partial<typeof order>, object, string, [phone: number, polls: number, web: number]]>([
  ['WeChat', {}, {}, 'paid', [1, 1, 0]],
  ['what has no number', { outTradeNo: '' }, {}, 'paid', [1, 0, 0]],
  ['nothing to pay', {}, { free: true }, 'settled', [0, 0, 0]],
  ['the balance', { payType: '3' }, {}, 'settled', [0, 0, 0]],
  ['a recharge card', { payType: '4' }, {}, 'settled', [0, 0, 0]],
  ['credit', { payType: '10' }, {}, 'settled', [0, 0, 0]],
  ['an online bank', { payType: '15', tradeType: 'APP_ZFB' }, {}, 'elsewhere', [0, 0, 1]],
  ['Alipay on the same channel', { payType: '2', tradeType: 'APP_ZFB' }, {}, 'paid', [1, 1, 0]],
  ['the web payment', { payType: 'soepay' }, {}, 'elsewhere', [0, 0, 1]],
])('%s', async (_, way, options, end, calls) => {
  vi.mocked(postAllPurposePay).mockResolvedValue(reply({ codeUrl: 'https://bank.example' }))
  expect(await open().pay({ ...order, ...way }, options)).toBe(end)
  expect([payUtil, getOrderstatus, push].map((call) => vi.mocked(call).mock.calls.length)).toEqual(calls)
})

test('it stays busy until the server has the money, however late, and hears no second tap', async () => {
  // The questions go out at about 0, 700, 1400 and 2100 ms. The first three bring no money, the
  // lost answer counting like a no; the fourth gets the default yes. So the payment is still busy
  // at 1500 ms and done by 2200 ms.
  vi.mocked(getOrderstatus)
    .mockResolvedValueOnce(reply(false))
    .mockRejectedValueOnce('offline')
    .mockResolvedValueOnce(reply(false))
  const { pay, busy } = open()
  const paying = pay(order)
  await vi.advanceTimersByTimeAsync(1500)
  expect(busy.value).toBe(true)
  expect(await pay(order)).toBeUndefined()
  await vi.advanceTimersByTimeAsync(700)
  expect(await paying).toBe('paid')
  expect(busy.value).toBe(false)
  expect(postAllPurposePay).toHaveBeenCalledTimes(1)
})

test.each([
  ['a refusal', () => vi.mocked(postAllPurposePay).mockRejectedValueOnce(refusal), 'refused'],
  ['a cancelled payment', () => vi.mocked(payUtil).mockRejectedValueOnce({ errMsg: 'cancel' }), 'unpaid'],
])('after %s it can be tried again at once', async (_, fail, end) => {
  // The money is there only once a second post was made. With the default yes, the cancelled
  // payment would be found paid on the next try, and nothing would show that it can be repeated.
  vi.mocked(getOrderstatus).mockImplementation(() =>
    Promise.resolve(reply(vi.mocked(postAllPurposePay).mock.calls.length > 1)),
  )
  fail()
  const { pay } = open()
  expect([await pay(order), await pay(order)]).toEqual([end, 'paid'])
  expect(showModal).not.toHaveBeenCalled()
})

test('a wallet that says "cancelled" and takes the money all the same is believed by nobody', async () => {
  // The wallet refuses every time, so the second `paid` can only come from the question that
  // `endOfEarlier` has put to the server before another post.
  vi.mocked(payUtil).mockRejectedValue({ errMsg: 'cancel' })
  const { pay } = open()
  expect([await pay(order), await pay(order)]).toEqual(['unpaid', 'paid'])
  expect(postAllPurposePay).toHaveBeenCalledTimes(1)
})

test('home takes the way back from the payment for no new visit', async () => {
  vi.mocked(payUtil).mockImplementation(() => {
    // Has to be checked inside the call, because `whileAway` wraps just the time in the wallet.
    // `payOnPhone` throws an `Error` on, so a failed expectation isn't taken for a cancelled
    // payment.
    expect(globalData.isUploading).toBe(true)
    return Promise.resolve({ errMsg: 'requestPayment:ok' })
  })
  expect(await open().pay(order)).toBe('paid')
})

/** The page is closed, or the client with it, before the server has confirmed. */
async function leaveEarly() {
  vi.mocked(getOrderstatus).mockResolvedValue(reply(false))
  const paying = open().pay(order)
  // Long enough for the wallet to agree and the first question to be answered with no, but short
  // of the next one at 700 ms.
  await vi.advanceTimersByTimeAsync(100)
  page.stop()
  expect(await paying).toBe('left')
}

test.each<[string, () => void, string, number]>([
  ['has arrived', () => vi.mocked(getOrderstatus).mockResolvedValue(reply(true)), 'paid', 1],
  [
    'arrives while the user waits for it',
    () => {
      vi.mocked(showModal).mockImplementation(() => {
        vi.mocked(getOrderstatus).mockResolvedValue(reply(true))
        return Promise.resolve({ confirm: false, cancel: true, content: '' })
      })
    },
    'paid',
    1,
  ],
  [
    'arrives while the user decides to pay again',
    () => {
      // The money comes while the dialog is open, after the server has said no. The user's wish to
      // pay again isn't enough then: one post in all means that the server was asked once more
      // after the dialog.
      vi.mocked(showModal).mockImplementation(() => {
        vi.mocked(getOrderstatus).mockResolvedValue(reply(true))
        return Promise.resolve({ confirm: true, cancel: false, content: '' })
      })
    },
    'paid',
    1,
  ],
  [
    'was never made, as the user says',
    () => {
      vi.mocked(showModal).mockResolvedValue({ confirm: true, cancel: false, content: '' })
      // Here the server goes on saying no until the second wallet call, so the user's word stands
      // and a second post is right.
      vi.mocked(payUtil).mockImplementation(() => {
        vi.mocked(getOrderstatus).mockResolvedValue(reply(true))
        return Promise.resolve({ errMsg: 'requestPayment:ok' })
      })
    },
    'paid',
    2,
  ],
])('back on the page, a payment that %s', async (_, meanwhile, end, posts) => {
  // Must come first: it sets the server's answer to no, which `meanwhile` then replaces. Its own
  // post is included in the expected count.
  await leaveEarly()
  meanwhile()
  expect(await open().pay(order)).toBe(end)
  expect(postAllPurposePay).toHaveBeenCalledTimes(posts)
})

test.each([
  ['the balance', '3', () => vi.mocked(postAllPurposePay).mockRejectedValueOnce('timeout')],
  ['the phone', '1', () => vi.mocked(payUtil).mockRejectedValueOnce({ errMsg: 'no answer', unknown: true })],
])('what %s may have paid without an answer is asked about first', async (_, payType, lose) => {
  lose()
  const { pay } = open()
  // Used up by the question that `unanswered` asks straight away. Without this no, the first
  // payment would already end as `paid`.
  vi.mocked(getOrderstatus).mockResolvedValueOnce(reply(false))
  expect([await pay({ ...order, payType }), await pay(order)]).toEqual(['unknown', 'paid'])
  expect(postAllPurposePay).toHaveBeenCalledTimes(1)
})

test.each([
  ['has the money: nothing is paid again', true, 1],
  ['has none: the next try pays without a question', false, 2],
])('a server that failed while it settled, and %s', async (_, hasMoney, posts) => {
  // Fails only once. A server fault is noted as cancelled, not as doubtful, which is why the next
  // try goes ahead on the server's no without a dialog.
  vi.mocked(postAllPurposePay).mockRejectedValueOnce('read timed out')
  vi.mocked(getOrderstatus).mockResolvedValue(reply(hasMoney))
  const { pay } = open()
  const balance = { ...order, payType: '3' }
  expect([await pay(balance), await pay(balance)]).toEqual(['faulty', hasMoney ? 'paid' : 'settled'])
  expect(postAllPurposePay).toHaveBeenCalledTimes(posts)
  expect(showModal).not.toHaveBeenCalled()
})

test('a payer hears that it is paid from the page that shows it, or else over whatever is in front', async () => {
  vi.mocked(showModal).mockResolvedValue({ confirm: true, cancel: false, content: '' })
  const { pay, sayPaid } = open()
  await pay(order)
  sayPaid('N1')
  await vi.advanceTimersByTimeAsync(10_000)
  expect(showModal).not.toHaveBeenCalled()
  // The same payment, but the page doesn't say that it is paid. After a while the payer is told in
  // a dialog instead, and either way the purchase is forgotten.
  await pay({ ...order, outTradeNo: 'N2' })
  await vi.advanceTimersByTimeAsync(10_000)
  expect(showModal).toHaveBeenCalledTimes(1)
  expect([purchaseBy('N1'), purchaseBy('N2')]).toEqual([undefined, undefined])
})

test('a wallet that reports to another user notes and tells nothing, and its payer is asked about it', async () => {
  setUser({ id: 'A' })
  let agree: (result: object) => void
  vi.mocked(payUtil).mockReturnValueOnce(new Promise((resolve) => (agree = resolve)) as never)
  const paying = open().pay(order)
  // Lets the payment get as far as the open wallet, so that its payer is already fixed as A when
  // the user changes.
  await vi.advanceTimersByTimeAsync(0)
  forgetUser()
  setUser({ id: 'B' })
  agree!({ errMsg: 'requestPayment:ok' })
  expect(await paying).toBe('left')
  await vi.advanceTimersByTimeAsync(10_000)
  expect([purchaseBy('N1'), vi.mocked(showModal).mock.calls]).toEqual([undefined, []])
  setUser({ id: 'A' })
  expect(isDoubtful('N1')).toBe(true)
  // The signed-in user isn't part of what `beforeEach` resets, and would be carried into the next
  // test.
  forgetUser()
})

test('what only the phone calls paid is asked about before it is paid again, and told of once', async () => {
  const { pay, sayPaid } = open()
  // Replaces the question that `pay` would derive from the number, so the phone's word ends the
  // payment. The purchase still isn't settled for the server: the next `pay` asks there first and
  // posts nothing.
  await pay(order, { confirm: () => undefined })
  sayPaid('N1')
  page.stop()
  await vi.advanceTimersByTimeAsync(60_000)
  expect(getOrderstatus).not.toHaveBeenCalled()
  expect(showModal).not.toHaveBeenCalled()
  expect(await open().pay(order)).toBe('paid')
  expect(postAllPurposePay).toHaveBeenCalledTimes(1)
})

test('whoever has to sign in first is asked nothing, and nothing is forgotten', async () => {
  await leaveEarly()
  // Only the first question meets an expired session. It ends as `left` rather than as a no, so
  // the record stays and the second try finds the money.
  vi.mocked(getOrderstatus).mockRejectedValueOnce('expired').mockResolvedValue(reply(true))
  const { pay } = open()
  expect([await pay(order), await pay(order)]).toEqual(['left', 'paid'])
  expect(showModal).not.toHaveBeenCalled()
})

test('two tabs know of each other from the first tap on', async () => {
  vi.mocked(getOrderstatus).mockResolvedValue(reply(false))
  vi.mocked(showModal).mockResolvedValue({ confirm: true, cancel: false, content: '' })
  let agree: (result: { errMsg: 'requestPayment:ok' }) => void
  // The first wallet stays open until `agree` is called, while later ones cancel at once.
  vi.mocked(payUtil).mockReturnValueOnce(new Promise((resolve) => (agree = resolve)))
  vi.mocked(payUtil).mockRejectedValue({ errMsg: 'cancel' })
  void open().pay(order)
  await vi.advanceTimersByTimeAsync(0)
  const other = open()
  const second = other.pay(order)
  await vi.advanceTimersByTimeAsync(0)
  expect(await second).toBe('unpaid')
  agree!({ errMsg: 'requestPayment:ok' })
  await vi.advanceTimersByTimeAsync(0)
  await other.pay(order)
  // A merely cancelled payment is repeated without a dialog. The second dialog shows that the
  // first tab's late success outweighs the cancellation that the other tab noted for the same
  // number.
  expect(showModal).toHaveBeenCalledTimes(2)
})

// Both use up a patience of 20. A quick no costs 1, so the wait ends after 20 questions, some 13
// s. A silence of 10 s costs 10,000 / 700, about 14.3, so the second one ends it after some 21 s.
test.each([
  ['says no', () => Promise.resolve(reply(false))],
  ['doesn’t answer', () => new Promise<never>((_, reject) => setTimeout(reject, 10_000, 'timeout'))],
])('where the server %s, the wait gives way after a while', async (_, answer) => {
  vi.mocked(getOrderstatus).mockImplementation(answer)
  const { pay, busy } = open()
  const paying = pay(order)
  await vi.advanceTimersByTimeAsync(30_000)
  // `busy` is read before `paying` is awaited, so the wait must have ended within the 30 s by
  // itself.
  expect([busy.value, await paying]).toEqual([false, 'unknown'])
})

test('an answer that comes after the page was left starts no payment', async () => {
  let answer: (given: ReturnType<typeof reply>) => void
  vi.mocked(postAllPurposePay).mockReturnValue(new Promise((resolve) => (answer = resolve)))
  const paying = open().pay(order)
  await vi.advanceTimersByTimeAsync(0)
  page.stop()
  // The server's reply arrives after the scope has ended. `run` looks at `isClosed()` between the
  // reply and the wallet, which therefore never opens.
  answer!(reply({}))
  expect(await paying).toBe('left')
  expect(payUtil).not.toHaveBeenCalled()
})

test('a payment is asked about for a month, and waited for by itself a quarter of an hour', () => {
  beginPayment({ outTradeNo: 'N1', about: 'cards' })
  // Reads afresh at each call: without a limit, within `awaited`, and for something never bought.
  // After 16 minutes only the second changes, a day later nothing does, and after 30 more days the
  // first is empty too.
  const known = () => [lastBegunBy('cards'), lastBegunBy('cards', awaited), lastBegunBy('points')]
  expect(known()).toEqual(['N1', 'N1', ''])
  vi.advanceTimersByTime(16 * 60_000)
  expect(known()).toEqual(['N1', '', ''])
  vi.advanceTimersByTime(24 * 60 * 60_000)
  expect(known()).toEqual(['N1', '', ''])
  vi.advanceTimersByTime(30 * 24 * 60 * 60_000)
  expect(known()).toEqual(['', '', ''])
})
