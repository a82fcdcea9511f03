import { onScopeDispose, ref, watchEffect } from 'vue'
import { whileAway } from '@/app/globalData'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { usePolling } from '@/components/use/usePolling'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages, showModal, showWaiting } from '@/platform/dialogs'
import { push, whileShown } from '@/platform/pages'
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
  awaited,
  hasArrived,
  hasBegun,
  lastBegunBy,
  noteBegun,
  noteEnded,
  type Question,
} from './begunPayments'
import { openPaymentPage } from './paymentPage'

export interface Payment {
  /** The way's `paymentTypeValue` and its channel. */
  payType: string | number
  tradeType?: string
  /** With it nobody pays twice, not even after a reload or on the way back to the page. */
  outTradeNo?: string
  /** The page that has made the number, as `lastBegunBy` knows it. */
  page?: string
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
 * the next payment asks first. `left`: the user has gone before the end.
 */
export type PaymentEnd = 'settled' | 'paid' | 'elsewhere' | 'refused' | 'unpaid' | 'unknown' | 'left'

const webPage = '/shopPackage/pages/public/webview/webview'

/** Balance, recharge card, credit. */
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
  watchEffect((onCleanup) => {
    if (polling.value && shown.value) onCleanup(showWaiting(t('pay.results')))
  })

  function drop() {
    stop()
    end('left')
  }
  let closed = false
  onScopeDispose(() => {
    closed = true
    drop()
  })

  const confirmed = (question: Question) =>
    new Promise<'paid' | 'left'>((resolve) => {
      if (closed) return resolve('left')
      drop()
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
  const { confirmed, drop, isClosed } = useConfirmation()

  /** What became of a payment that had begun before; nothing when it may be made now. */
  async function endOfEarlier(
    outTradeNo: string,
    ask: Question = () => getOrderstatus(outTradeNo),
  ): Promise<'paid' | 'left' | undefined> {
    if (!hasBegun(outTradeNo)) return undefined
    drop()
    let arrived = await hasArrived(ask)
    // Whoever has left isn't asked over the next page.
    if (arrived === false && isClosed()) return 'left'
    if (arrived === false) {
      const { confirm, cancel } = await showModal({
        title: t('shopDetail.Tips'),
        content: t('pay.unconfirmed'),
        confirmText: t('pay.again'),
        cancelText: t('pay.wait'),
      })
      if (confirm) arrived = await hasArrived(ask)
      else if (!cancel || (await confirmed(ask)) === 'left') return 'left'
      else arrived = true
    }
    if (arrived === undefined) return 'left'
    noteEnded(outTradeNo)
    return arrived ? 'paid' : undefined
  }

  /**
   * The same for what a page sells again and again. Money that arrived while the user was long away has paid for another
   * purchase than the one that they are making: they are told of it, and asked whether they want both.
   */
  async function endOfLast(
    page: string,
    outTradeNo: string,
    ask: Question = () => getOrderstatus(outTradeNo),
  ): Promise<'paid' | 'left' | undefined> {
    const isAwaited = lastBegunBy(page, awaited) === outTradeNo
    if (isAwaited || !hasBegun(outTradeNo) || !(await hasArrived(ask))) return endOfEarlier(outTradeNo, ask)
    drop()
    noteEnded(outTradeNo)
    const asked = { title: t('shopDetail.Tips'), content: t('pay.arrived'), confirmText: t('pay.another') }
    return (await showModal(asked)).confirm ? undefined : 'left'
  }

  async function run({ payType, tradeType, outTradeNo = '', ...payment }: Payment): Promise<PaymentEnd> {
    const earlier = await endOfEarlier(outTradeNo)
    if (earlier || isClosed()) return earlier ?? 'left'

    const settles = payment.free || isCode(payType, ...settledByServer)
    const forget = noteBegun(outTradeNo, payment.page)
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
    if (settles) {
      noteEnded(outTradeNo)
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
    noteBegun(outTradeNo, payment.page)
    const question = payment.confirm?.(result)
    // By the phone's word alone the server may still wait for the money, and offer the same for payment elsewhere.
    if (!question) return 'paid'
    const end = await confirmed(question)
    if (end === 'paid') noteEnded(outTradeNo)
    return end
  }

  const { busy, submit: payWith } = useSubmitGuard(async (payment: Payment) => {
    const end = await run(payment)
    return isClosed() ? 'left' : end
  })

  /** Pays by the one request for everything that has a payment number. */
  const pay = (request: PayRequest, changes?: Pick<Payment, 'free' | 'confirm' | 'page'>) =>
    payWith({
      ...request,
      post: () => postAllPurposePay({ ...request }),
      confirm: () => (request.outTradeNo ? () => getOrderstatus(request.outTradeNo) : undefined),
      ...changes,
    })

  /** Goes on waiting for a payment that began on an earlier visit, if there is one; other ways can be chosen. */
  async function resume(
    outTradeNo: string,
    ask: Question = () => getOrderstatus(outTradeNo),
  ): Promise<'paid' | 'left' | undefined> {
    if (busy.value || !hasBegun(outTradeNo)) return undefined
    const end = await confirmed(ask)
    if (end === 'paid') {
      noteEnded(outTradeNo)
      // That its answer got lost.
      dropMessages()
    }
    return end
  }

  return { busy, pay, payWith, resume, endOfEarlier, endOfLast }
}
