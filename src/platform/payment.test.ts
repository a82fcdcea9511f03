/*
 * Runs requestPayment through its sandbox, web and container branches, with the dialogs, HTTP and
 * the phone mocked. Cases queue the user's answers with press or put a bridge on window, and
 * outcome turns a rejection into a value, so that successes and failures are compared alike. The
 * dialog queue, the bridge and the hoisted client are shared between cases, so they are set up
 * before a payment starts.
 */
import { beforeEach, expect, test, vi } from 'vitest'
import { openOutside } from './device'
import { showModal } from './dialogs'
import { requestPayment, type PaymentBridge } from './payment'

vi.mock('./dialogs', () => ({ showModal: vi.fn() }))
vi.mock('./http', () => ({ httpRequest: vi.fn() }))
/**
 * Hoisted, since the mock factory below runs before ordinary constants exist. It keeps the
 * callback that a waiting payment registers, so a test can bring the payer back.
 */
const client = vi.hoisted(() => ({ back: () => {} }))
vi.mock('./device', () => ({
  openOutside: vi.fn(),
  onForeground: (back: () => void) => {
    client.back = back
    return () => {}
  },
}))

/** The buttons that the user presses, one dialog after the other. */
function press(...buttons: boolean[]) {
  // The reset drops answers that an earlier case left unused.
  const modal = vi.mocked(showModal).mockReset()
  for (const confirm of buttons) modal.mockResolvedValueOnce({ confirm, cancel: !confirm, content: '' })
}

beforeEach(() => {
  vi.mocked(openOutside).mockClear()
  // A bridge left behind would take the web cases into the container branch.
  delete window.HalvennePay
})

const paid = { errMsg: 'requestPayment:ok' }
const cancelled = { errMsg: 'requestPayment:fail cancel' }
const outcome = (data: unknown, way: string | number = 1) =>
  requestPayment(data, way).catch((failure: unknown) => failure)

// The last column counts the pages opened outside. With [true, false] the user agrees to go and
// then denies having paid: one opening, yet cancelled.
test.each([
  ['a test payment', { sandbox: true, payChannel: '11', investId: 7 }, [true], 0],
  ['a test payment, cancelled', { sandbox: true }, [false], 0],
  ['a web payment', { codeUrl: 'https://pay.example/1' }, [true, true], 1],
  ['a web payment not entered', { payUrl: 'https://pay.example/1' }, [false], 0],
  ['a web payment not finished', { payUrl: 'https://pay.example/1' }, [true, false], 1],
])('%s', async (_, data, buttons, opened) => {
  press(...buttons)
  // The texts and numbers of the reply are converted: '11' becomes 11, and 7 becomes '7'.
  const expected = 'payChannel' in data ? { ...paid, payChannel: 11, investId: '7' } : paid
  expect(await outcome(data)).toEqual(buttons.at(-1) ? expected : cancelled)
  expect(openOutside).toHaveBeenCalledTimes(opened)
})

test('whoever closes the question after a web payment may have paid', async () => {
  press(true)
  // Queued after press, whose reset would drop it. Neither button was pressed, so the ending stays
  // unknown.
  vi.mocked(showModal).mockResolvedValueOnce({ confirm: false, cancel: false, content: '' })
  expect(await outcome({ payUrl: 'https://pay.example/1' })).toMatchObject({ unknown: true })
})

test.each([
  undefined,
  {},
  { paySign: 'x' },
  { codeUrl: 'otherapp://pay' },
  { payUrl: 'javascript:alert(1)' },
])('nothing can pay %j here', async (data) =>
  expect(await outcome(data)).toEqual({ errMsg: 'requestPayment:fail no payment service' }),
)

test('a provider’s form is sent without its scripts', async () => {
  press(true, true)
  const sent: string[] = []
  // Spied on the prototype, because the field named "submit" hides the form's own method.
  vi.spyOn(HTMLFormElement.prototype, 'submit').mockImplementation(function (this: HTMLFormElement) {
    sent.push(this.action, this.method, this.target, this.innerHTML)
  })
  const form = `<form action="https://pay.example/go" method="post"><input name="submit" value='a"b'></form>`
  expect(await outcome(`${form}<script>document.forms[0].submit()</script>`, 'soepay')).toEqual(paid)
  expect(sent.slice(0, 3)).toEqual(['https://pay.example/go', 'post', '_blank'])
  expect(sent[3]).toMatch(/^<input[^>]* name="submit" value="a&quot;b">$/)
})

test.each<[string, () => ReturnType<PaymentBridge['pay']>, unknown]>([
  ['paid', async () => ({ outcome: 'paid' }), paid],
  ['cancelled', async () => ({ outcome: 'cancelled' }), cancelled],
  [
    'failed',
    async () => ({ outcome: 'failed', message: 'no funds' }),
    { errMsg: 'requestPayment:fail no funds' },
  ],
  ['broken', () => Promise.reject(new Error('gone')), { errMsg: 'requestPayment:fail gone', unknown: true }],
])('the container’s payment is %s', async (_, answer, expected) => {
  const pay = vi.fn(answer)
  window.HalvennePay = { pay }
  const signed = { timeStamp: '1', nonceStr: 'n', signType: 'RSA', paySign: 's' }
  expect(await outcome({ ...signed, packageValue: 'p', other: 1 })).toEqual(expected)
  // The package is renamed and `other` is left out; way 1 becomes "wxpay".
  expect(pay).toHaveBeenCalledWith({ provider: 'wxpay', parameters: { ...signed, package: 'p' } })
})

test('a wallet that is silent when its payer comes back is waited for a moment longer, and no more', async () => {
  vi.useFakeTimers()
  window.HalvennePay = { pay: () => new Promise(() => {}) }
  let end: unknown
  void outcome({}).then((how) => (end = how))
  // A minute alone ends nothing: the 2000 ms start when the payer is back.
  await vi.advanceTimersByTimeAsync(60_000)
  expect(end).toBeUndefined()
  client.back()
  await vi.advanceTimersByTimeAsync(2000)
  expect(end).toMatchObject({ unknown: true })
  vi.useRealTimers()
})
