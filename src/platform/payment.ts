import { onForeground, openOutside } from './device'
import { showModal, type ModalOptions } from './dialogs'
import { httpRequest } from './http'
import { texts } from './texts'

/**
 * The phone's payment service. A container that can pay puts this bridge under `window.HalvennePay`; its plug-in
 * hands the parameters to the provider's own library. So does the mini program that shows the client's pages.
 */
export interface PaymentBridge {
  pay(order: {
    /** "wxpay", "alipay", or the code of the payment way as the server names it. */
    provider: string
    /** What the provider's library is started with, as the server signed it. */
    parameters: Record<string, unknown>
  }): Promise<{ outcome: 'paid' | 'cancelled' | 'failed'; message?: string }>
}

declare global {
  interface Window {
    HalvennePay?: PaymentBridge
  }
}

export interface PaymentResult {
  errMsg: 'requestPayment:ok'
  /** 11: the server confirms the payment later, asked by `investId`. */
  payChannel?: number
  investId?: string
}

/** What a payment that wasn't made rejects with. */
export interface PaymentFailure {
  errMsg: string
  /** The provider didn't say how it ended, so the money may have gone. */
  unknown?: true
}

interface PayData {
  payChannel?: number | string
  investId?: string | number
  /** Set by the sandbox, which takes no money: a dialog stands in for the provider. Other builds know no such reply. */
  sandbox?: boolean
  /** Where the sandbox's provider hears that the user has agreed, and answers whether they can pay. */
  notifyUrl?: string
  [field: string]: unknown
}

const failure = (reason: string): PaymentFailure => ({ errMsg: `requestPayment:fail ${reason}` })

const unheard = (reason: string): PaymentFailure => ({ ...failure(reason), unknown: true })

const noService = 'no payment service'

/** Whether a payment wasn't made because this device has no way to make it. */
export const lacksService = (reason: PaymentFailure) => reason.errMsg === failure(noService).errMsg

/** ms that a wallet has for its answer once its payer is back. */
const lastWord = 2000

/** What a wallet answers. One that is silent when its payer has come back to the client may never answer. */
const answerOf = <T>(wallet: Promise<T>) =>
  new Promise<T>((resolve, reject) => {
    const back = () => setTimeout(() => reject(unheard('no answer')), lastWord)
    const stop = onForeground(back, () => {})
    void wallet.then(resolve, reject).finally(stop)
  })

async function agree(question: ModalOptions) {
  const { confirm } = await showModal(question)
  if (!confirm) throw failure('cancel')
}

async function payInSandbox({ notifyUrl }: PayData) {
  await agree({ title: '模拟支付', content: '测试环境，不会真实扣款', confirmText: texts.payment })
  if (!notifyUrl) return
  const provider = httpRequest<{ paid?: boolean }>({ url: notifyUrl, method: 'POST' })
  const { data } = await answerOf(provider).catch(() => {
    throw unheard('no answer')
  })
  if (!data.paid) throw failure('refused')
}

const providers: Record<string, string> = { 1: 'wxpay', 2: 'alipay' }

async function payInContainer(bridge: PaymentBridge, data: PayData, way: string) {
  const provider = providers[way] ?? way
  const { timeStamp, nonceStr, packageValue, signType, paySign } = data
  const parameters =
    provider === 'wxpay' && paySign ? { timeStamp, nonceStr, package: packageValue, signType, paySign } : data
  const { outcome, message } = await answerOf(bridge.pay({ provider, parameters })).catch(
    (error: unknown) => {
      throw unheard(error instanceof Error ? error.message : 'no answer')
    },
  )
  if (outcome !== 'paid') throw failure(outcome === 'cancelled' ? 'cancel' : message || 'failed')
}

const isWebAddress = (text: string | null): text is string => /^https?:\/\//i.test(text ?? '')

/**
 * Rebuilds the provider's form from its fields and gives the function that sends it. The server's markup itself never
 * enters a document of the client, where its scripts would run.
 */
function formSender(html: string): (() => void) | undefined {
  const given = new DOMParser().parseFromString(html, 'text/html').querySelector('form')
  const action = given?.getAttribute('action') ?? null
  if (!given || !isWebAddress(action)) return
  return () => {
    const form = document.createElement('form')
    form.action = action
    form.method = given.getAttribute('method') ?? 'post'
    form.target = '_blank'
    form.rel = 'noopener'
    form.hidden = true
    for (const field of given.querySelectorAll<HTMLInputElement>('input[name], textarea[name]')) {
      const copy = document.createElement('input')
      copy.type = 'hidden'
      copy.name = field.name
      copy.value = field.value
      form.append(copy)
    }
    document.body.append(form)
    // A field may be called "submit" and hide the method.
    HTMLFormElement.prototype.submit.call(form)
    form.remove()
  }
}

/** The way to the provider's web page, when the server answered with one: an address or a form. */
function webPayment(data: unknown): (() => void) | undefined {
  const { codeUrl, payUrl, form } = (data ?? {}) as Record<string, unknown>
  for (const place of [data, codeUrl, payUrl, form]) {
    if (typeof place !== 'string') continue
    if (isWebAddress(place)) return () => openOutside(place)
    const send = formSender(place)
    if (send) return send
  }
}

async function payOnTheWeb(open: () => void) {
  // Browsers open another page only right after a tap, and the server's answer has taken its time.
  await agree({ title: texts.payment, content: texts.paymentOpens, confirmText: texts.goPay })
  open()
  const { confirm, cancel } = await showModal({
    title: texts.payment,
    content: texts.havePaid,
    confirmText: texts.paid,
    cancelText: texts.notPaid,
  })
  // Only who says so hasn't paid.
  if (!confirm) throw cancel ? failure('cancel') : unheard('no answer')
}

/**
 * Runs the payment that the server prepared, in the given payment way. Rejects with a `PaymentFailure` when it isn't
 * made; shows no message about it.
 */
export async function requestPayment(payData: unknown, way: string | number): Promise<PaymentResult> {
  const data = (typeof payData === 'object' && payData ? payData : {}) as PayData
  const bridge = window.HalvennePay
  if (__SANDBOX__ && data.sandbox === true) await payInSandbox(data)
  else if (bridge) await payInContainer(bridge, data, String(way))
  else {
    const open = webPayment(payData)
    if (!open) throw failure(noService)
    await payOnTheWeb(open)
  }
  const { payChannel, investId } = data
  const result: PaymentResult = { errMsg: 'requestPayment:ok' }
  if (payChannel) result.payChannel = Number(payChannel)
  if (investId) result.investId = String(investId)
  return result
}
