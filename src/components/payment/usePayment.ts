import { onScopeDispose, ref, watchEffect } from 'vue'
import { whileAway } from '@/app/globalData'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { usePolling } from '@/components/use/usePolling'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages, showModal, showWaiting } from '@/platform/dialogs'
import { frontPage, push, usePage, whileShown } from '@/platform/pages'
import { lacksService, type PaymentFailure } from '@/platform/payment'
import { payUtil, type PaymentResult } from '@/utils'
import {
  attempt,
  getOrderstatus,
  inBackground,
  isUnanswered,
  postAllPurposePay,
  type ApiReply,
  type PayRequest,
} from '@/utils/api'
import {
  attemptBy,
  awaited,
  hasArrived,
  hasBegun,
  lastBegunBy,
  noteBegun,
  noteEnded,
  type Attempt,
  type Bought,
  noteHeard,
  type Knowing,
  type Question,
} from './begunPayments'
import { followOpen, tellPayer, waitInFront } from './leftPayments'
import { openPaymentPage } from './paymentPage'
import { question } from './questions'

export interface Payment {
  /** The way's `paymentTypeValue` and its channel. */
  payType: string | number
  tradeType?: string
  /** With it nobody pays twice, not even after a reload or on the way back to the page. */
  outTradeNo?: string
  /** The same for a number that only `post` brings. */
  newNumber?: () => string
  /** The page that has made the number, as `lastBegunBy` knows it. */
  page?: string
  /** What whoever has left the page reads when the money is there. */
  bought: Bought
  /** The order that `orderOnce` has kept for them. */
  orderId?: string
  /** Who knows whether the money is there, where the shop's cashier doesn't. */
  asked?: Knowing
  /** Nothing has to be paid. */
  free?: boolean
  /** Has the server make the payment, or prepare it for the phone. */
  post: () => Promise<ApiReply>
  /** What confirms the payment that the phone has made. Without a question the phone's word holds. */
  confirm?: (result: PaymentResult) => Question | undefined
}

/**
 * How a payment ended. `settled`: by the server alone. `paid`: on the phone, and confirmed. `elsewhere`: it goes on in
 * a web page; the server knows the outcome when the user comes back. `refused`: by the server, which has been shown.
 * `unpaid`: cancelled or failed. `unknown`: an answer got lost, and the money may have gone; `resume` waits for it, and
 * the next payment asks first. `left`: the user has gone before the end, and is told of it elsewhere.
 */
export type PaymentEnd = 'settled' | 'paid' | 'elsewhere' | 'refused' | 'unpaid' | 'unknown' | 'left'

const webPage = '/shopPackage/pages/public/webview/webview'

/** The payment ways that the server settles alone: balance, recharge card, credit. */
const settledByServer = [3, 4, 10]

const sayNoService = () => void showModal({ content: t('pay.noService'), showCancel: false, once: true })

async function payOnPhone(data: unknown, payType: string | number) {
  try {
    return await whileAway(() => payUtil(data, payType))
  } catch (reason) {
    if (reason instanceof Error) throw reason
    const failure = reason as PaymentFailure
    if (lacksService(failure)) sayNoService()
    return failure.unknown ? 'unknown' : 'unpaid'
  }
}

/** Asks until the server has the money or the page is closed. One question at a time; the page stays usable. */
function useConfirmation() {
  let ask: Question
  let end: (how: 'paid' | 'left') => void = () => {}
  const { polling, start, stop } = usePolling(async () => {
    const mine = end
    const paid = (await inBackground(ask))?.data === true
    if (paid) mine('paid')
    return paid
  })

  const shown = ref(false)
  whileShown(() => {
    shown.value = true
    return () => (shown.value = false)
  })
  const awaitedNumber = ref('')
  watchEffect((onCleanup) => {
    if (!polling.value || !shown.value) return
    const hide = showWaiting(t('pay.results'))
    const isOver = waitInFront(awaitedNumber.value)
    onCleanup(() => {
      hide()
      isOver()
    })
  })

  function drop() {
    stop()
    end('left')
  }
  let closed = false
  onScopeDispose(() => {
    closed = true
    drop()
    // What began here may be under way on a bank's page, too.
    followOpen()
  })

  const confirmed = (outTradeNo: string, question: Question) =>
    new Promise<'paid' | 'left'>((resolve) => {
      if (closed) return resolve('left')
      drop()
      awaitedNumber.value = outTradeNo
      ask = question
      end = resolve
      start()
    })

  return { confirmed, drop, isClosed: () => closed }
}

/**
 * The way of every payment: the server prepares it, the phone makes it, the server confirms it. `busy` lasts until it
 * is cancelled, refused or confirmed, and a second tap meanwhile does nothing.
 */
export function usePayment() {
  const page = usePage()
  const { confirmed, drop, isClosed } = useConfirmation()

  let payer: string | undefined
  /** Ends a payment whose money is there. A page that stands in front says so itself. */
  function end(begun: Attempt) {
    const { outTradeNo } = begun
    if (frontPage() === page) noteEnded(outTradeNo)
    // Somebody else may have signed in since.
    else if (outTradeNo ? hasBegun(outTradeNo) : payer === getUser().id) void tellPayer(begun)
  }

  /** What the server says of an earlier payment, or else the user. */
  async function judge(outTradeNo: string, ask: Question): Promise<'paid' | 'left' | 'wait' | undefined> {
    const isAnswered = waitInFront(outTradeNo)
    const hear = async () => {
      const arrived = await hasArrived(ask)
      if (arrived === false) return undefined
      return arrived ? 'paid' : 'left'
    }
    try {
      const heard = await hear()
      // Whoever has left isn't asked over the next page.
      if (heard || isClosed()) return heard ?? 'left'
      const { confirm, cancel } = await showModal({
        title: t('shopDetail.Tips'),
        content: t('pay.unconfirmed'),
        confirmText: t('pay.again'),
        cancelText: t('pay.wait'),
      })
      if (confirm) return await hear()
      return cancel ? 'wait' : 'left'
    } finally {
      isAnswered()
    }
  }

  /** What became of a payment that had begun before; nothing when it may be made now. */
  async function endOfEarlier(
    outTradeNo: string,
    ask = question(attemptBy(outTradeNo)),
  ): Promise<'paid' | 'left' | undefined> {
    if (!hasBegun(outTradeNo)) return undefined
    drop()
    const judged = await judge(outTradeNo, ask)
    const how = judged === 'wait' ? await confirmed(outTradeNo, ask) : judged
    if (how === 'paid') end(attemptBy(outTradeNo))
    if (!how) noteEnded(outTradeNo)
    return how
  }

  /**
   * The same for what a page sells again and again. Money that arrived while the user was long away has paid for another
   * purchase than the one that they are making: they are told of it, and asked whether they want both.
   */
  async function endOfLast(
    page: string,
    outTradeNo: string,
    ask = question(attemptBy(outTradeNo)),
  ): Promise<'paid' | 'left' | undefined> {
    const isAwaited = lastBegunBy(page, awaited) === outTradeNo
    if (isAwaited || !hasBegun(outTradeNo) || !(await hasArrived(ask))) return endOfEarlier(outTradeNo, ask)
    drop()
    noteEnded(outTradeNo)
    const asked = { title: t('shopDetail.Tips'), content: t('pay.arrived'), confirmText: t('pay.another') }
    return (await showModal(asked)).confirm ? undefined : 'left'
  }

  async function run({ payType, tradeType, ...payment }: Payment, begun: Attempt): Promise<PaymentEnd> {
    const earlier = await endOfEarlier(begun.outTradeNo)
    // What costs nothing holds also for whoever has gone on: a visit with a package card, say.
    if (earlier || (isClosed() && !payment.free)) return earlier ?? 'left'

    const settles = payment.free || isCode(payType, ...settledByServer)
    const forget = noteBegun(begun)
    let data: unknown
    try {
      data = (await payment.post()).data
    } catch (failure) {
      if (failure instanceof Error) throw failure
      // Without an answer nobody knows whether the server has taken the money. The phone can't have paid yet.
      if (settles && isUnanswered(failure)) return 'unknown'
      forget()
      return 'refused'
    }
    begun.outTradeNo ||= payment.newNumber?.() ?? ''
    if (settles) {
      end(begun)
      return 'settled'
    }
    if (isClosed()) {
      forget()
      return 'left'
    }

    if (isCode(payType, 15) && tradeType === 'APP_ZFB') {
      const { codeUrl } = (data ?? {}) as { codeUrl?: string }
      if (!codeUrl) {
        forget()
        sayNoService()
        return 'unpaid'
      }
      await attempt(push(webPage, { url: codeUrl }))
      return 'elsewhere'
    }
    if (payType === 'soepay' && (await openPaymentPage(data))) return 'elsewhere'

    const result = await payOnPhone(data, payType)
    if (result === 'unpaid') forget()
    if (typeof result === 'string') return result
    // The user may have told another tab meanwhile that nothing was paid.
    if (!hasBegun(begun.outTradeNo)) noteBegun(begun)
    const question = payment.confirm?.(result)
    // By the phone's word alone the server may still wait for the money, and offer the same for payment elsewhere.
    if (!question) {
      if (frontPage() === page) noteHeard(begun.outTradeNo)
      else end(begun)
      return 'paid'
    }
    const how = await confirmed(begun.outTradeNo, question)
    if (how === 'paid') end(begun)
    return how
  }

  const { busy, submit: payWith } = useSubmitGuard(async (payment: Payment) => {
    const { outTradeNo = '', page: name, bought, orderId, asked } = payment
    payer = getUser().id
    const begun = { outTradeNo, page: name, bought, orderId, asked, url: page.url }
    const how = await run(payment, begun)
    return isClosed() ? 'left' : how
  })

  /** Pays by the one request for everything that has a payment number. */
  const pay = (
    request: PayRequest,
    changes?: Partial<Pick<Payment, 'free' | 'confirm' | 'page' | 'orderId' | 'bought'>>,
  ) =>
    payWith({
      ...request,
      bought: { name: request.body, price: request.amount },
      post: () => postAllPurposePay({ ...request }),
      confirm: () => (request.outTradeNo ? () => getOrderstatus(request.outTradeNo) : undefined),
      ...changes,
    })

  /** Goes on waiting for a payment that began on an earlier visit, if there is one; other ways can be chosen. */
  async function resume(
    outTradeNo: string,
    ask = question(attemptBy(outTradeNo)),
  ): Promise<'paid' | 'left' | undefined> {
    if (busy.value || !hasBegun(outTradeNo)) return undefined
    const how = await confirmed(outTradeNo, ask)
    if (how === 'paid') {
      noteEnded(outTradeNo)
      // That its answer got lost.
      dropMessages()
    }
    return how
  }

  /** The page shows that it is paid, by a payment that a reload has cut off, perhaps. */
  const noteShown = (outTradeNo: string) => void (frontPage() === page && noteEnded(outTradeNo))

  return { busy, pay, payWith, resume, endOfEarlier, endOfLast, end, noteShown }
}
