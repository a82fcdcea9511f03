import { onScopeDispose, ref, watchEffect } from 'vue'
import { whileAway } from '@/app/globalData'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { usePolling } from '@/components/use/usePolling'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { phoneTime, serverTime } from '@/platform/clock'
import { dropMessages, showModal, showToast, showWaiting } from '@/platform/dialogs'
import { withHttpTimeout } from '@/platform/http'
import { fetchAhead, frontPage, usePage, whileShown } from '@/platform/pages'
import { lacksService, type PaymentFailure } from '@/platform/payment'
import { payUtil, type PaymentResult } from '@/utils'
import {
  attempt,
  getOrderstatus,
  inBackground,
  isServerFault,
  isUnanswered,
  postAllPurposePay,
  type ApiReply,
  type PayRequest,
} from '@/utils/api'
import { openWebPage } from '@/utils/links'
import {
  doubtAbout,
  follow,
  followOpen,
  hasLeft,
  standAtCashier,
  tellPayer,
  waitInFront,
} from './leftPayments'
import { mayBuyBesides } from './mayBuyAnother'
import { openPaymentPage } from './paymentPage'
import {
  awaited,
  beginPayment,
  denyPayments,
  hasArrived,
  hasBegun,
  isDoubtful,
  mayBePaid,
  noteArrived,
  noteRead,
  purchaseBy,
  purchasesAbout,
  type Bought,
  type Payable,
  type Question,
} from './purchases'
import { noteMoney, questionOf } from './questions'

export interface Payment extends Partial<
  Pick<Payable, 'ofOrder' | 'about' | 'asked' | 'order' | 'isOwed' | 'onward'>
> {
  /** The way's `paymentTypeValue` and its channel. */
  payType: string | number
  tradeType?: string
  /** With it nobody pays twice, not even after a reload or on the way back to the page. */
  outTradeNo?: string
  /** The same for a number that only `post` brings. */
  newNumber?: () => string
  /** What whoever has left the page reads when the money is there. */
  bought: Bought
  /** The page on which the payer reads that it is paid: its code comes while they pay. */
  next?: string
  /** Nothing has to be paid. */
  free?: boolean
  /** Has the server make the payment, or prepare it for the phone. */
  post: () => Promise<ApiReply>
  /** What confirms the payment that the phone has made. Without a question the phone's word holds. */
  confirm?: (result: PaymentResult) => Question | undefined
}

/**
 * How a payment ended. `settled`: by the server alone. `paid`: on the phone, and confirmed. `elsewhere`: it goes on in
 * a web page; the server knows the outcome when the user comes back. `refused`: by the server or this phone, which has
 * been shown. `unpaid`: cancelled or failed. `faulty`: the server has failed, in words that the user has read; that
 * counts as cancelled, though the money may have gone. `unknown`: an answer got lost, and the money may have gone;
 * `resume` waits for it, and the next payment asks first. `left`: the user has gone before the end, and is told of it
 * elsewhere.
 */
export type PaymentEnd =
  'settled' | 'paid' | 'elsewhere' | 'refused' | 'unpaid' | 'faulty' | 'unknown' | 'left'

/** The payment ways that the server settles alone: balance, recharge card, credit. */
const settledByServer = [3, 4, 10]

const sayNoService = () => void showModal({ content: t('pay.noService'), showCancel: false, once: true })

async function payOnPhone(data: unknown, payType: string | number) {
  try {
    return await whileAway(() => payUtil(data, payType))
  } catch (reason) {
    if (reason instanceof Error) throw reason
    const failure = reason as PaymentFailure
    if (lacksService(failure)) {
      sayNoService()
      return 'impossible'
    }
    return failure.unknown ? 'unknown' : 'unpaid'
  }
}

const isSame = (one: Bought = {}, other: Bought) =>
  one.name === other.name && Number(one.price) === Number(other.price)

/** Questions that a page waits for with a mask. What isn't there by then comes late, or never. */
const patience = 20
const pause = 700
/** ms for an answer. The next question may get one. */
const longest = 10_000

/** ms in which a word of one line is read. */
const glance = 800

type Waited = 'paid' | 'left' | 'unknown'

/**
 * Asks until the server has the money, the page is closed, or nothing speaks for it any more: the order may be cancelled,
 * or the session over. One question at a time; the page stays usable.
 */
function useArrival(isCashier: boolean) {
  let ask: Question
  let end: (how: Waited) => void = () => {}
  let left = 0
  const { polling, start, stop } = usePolling(async () => {
    const mine = end
    const asked = phoneTime()
    const arrived = await inBackground(() => withHttpTimeout(longest, () => hasArrived(ask)))
    // A server that doesn't answer uses it up as fast.
    left -= Math.max(1, (phoneTime() - asked) / pause)
    if (arrived) mine('paid')
    else if (arrived === undefined || left <= 0) mine('unknown')
    else return false
    return true
  }, pause)

  const shown = ref(false)
  whileShown(() => {
    shown.value = true
    const leave = isCashier ? standAtCashier() : undefined
    return () => {
      shown.value = false
      leave?.()
    }
  })
  watchEffect((onCleanup) => {
    if (polling.value && shown.value) onCleanup(showWaiting(t('pay.results')))
  })
  /** What the user pays or waits for here. As long as they look on, they hear of it here. */
  const awaitedNumber = ref('')
  watchEffect((onCleanup) => {
    if (awaitedNumber.value && shown.value) onCleanup(waitInFront(awaitedNumber.value))
  })

  function drop() {
    stop()
    const mine = end
    end = () => {}
    mine('left')
  }
  let closed = false
  onScopeDispose(() => {
    closed = true
    drop()
    // What began here may be under way on a bank's page, too.
    followOpen()
  })

  const confirmed = (outTradeNo: string, question: Question) =>
    new Promise<Waited>((resolve) => {
      if (closed) return resolve('left')
      drop()
      left = patience
      awaitedNumber.value = outTradeNo
      ask = question
      end = (how) => {
        awaitedNumber.value = ''
        resolve(how)
      }
      start()
    })

  return { confirmed, drop, awaitedNumber, isClosed: () => closed }
}

/**
 * The way of every payment: the server prepares it, the phone makes it, the server confirms it. `busy` lasts until it
 * is cancelled, refused or confirmed, and a second tap meanwhile does nothing. A list is no cashier: it shows no bill that
 * another payment could be taken for.
 */
export function usePayment({ isCashier = true } = {}) {
  const page = usePage()
  const { confirmed, drop, awaitedNumber, isClosed } = useArrival(isCashier)

  /** What this page has waited for long enough. It is asked about without a word, and before another payment. */
  const givenUp = new Set<string>()
  function giveUp(outTradeNo: string) {
    givenUp.add(outTradeNo)
    showToast(t('pay.notYet'))
    void follow(outTradeNo)
  }

  let payer: string | undefined
  /** Somebody else may be signed in by then: what became of the payment is for its payer alone, once they are back. */
  const isPayerGone = () => payer !== getUser().id

  /**
   * The money is there. The purchase ends when its payer can read that on the screen: the page that shows it says so, this
   * one with `noteShown`, the next with `usePaidNews`. Until then they count as somebody who has left, and are told.
   */
  function tellUnlessShown(begun: Payable) {
    const { outTradeNo } = begun
    const isGone = frontPage() !== page
    // That an answer got lost, that the server had failed, or that it had been paid before.
    if (!isGone) dropMessages()
    if (isGone && (outTradeNo ? hasLeft(outTradeNo) : !isPayerGone()))
      void tellPayer(purchaseBy(outTradeNo) ?? begun)
    // Here or on the next page it may be about to be said.
    else void follow(outTradeNo)
  }
  /** The server has taken the money, for what it still sells. */
  function noteSettled(begun: Payable) {
    noteArrived(begun.outTradeNo, { arrived: 'server' })
    tellUnlessShown(begun)
  }
  /** The money has come from a wallet. False if the order was cancelled meanwhile, which its payer reads. */
  async function isPaidFor(begun: Payable, arrived?: 'phone'): Promise<boolean> {
    // The order is looked at as well, which takes a moment.
    const hide = frontPage() === page ? showWaiting(t('pay.results')) : undefined
    const isPaid = await noteMoney(begun.outTradeNo, arrived).finally(hide)
    if (isPaid) tellUnlessShown(begun)
    else void tellPayer(purchaseBy(begun.outTradeNo)!)
    return isPaid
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
      // They have cancelled it, as far as they know.
      if (!mayBePaid(outTradeNo)) return undefined
      const { confirm, cancel } = await showModal({
        title: t('shopDetail.Tips'),
        content: doubtAbout(purchaseBy(outTradeNo)),
        confirmText: t('pay.again'),
        cancelText: t('pay.wait'),
        // The order may turn out to be paid before it is answered.
        once: true,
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
    ask = questionOf(outTradeNo),
  ): Promise<'paid' | 'left' | undefined> {
    if (!hasBegun(outTradeNo)) return undefined
    drop()
    const judged = await judge(outTradeNo, ask)
    const how = judged === 'wait' ? await confirmed(outTradeNo, ask) : judged
    if (how === 'paid') return (await isPaidFor({ outTradeNo })) ? how : 'left'
    if (!how) denyPayments(outTradeNo)
    if (how === 'unknown') giveUp(outTradeNo)
    // Nothing is paid for a second time without a word of the user's.
    return how === 'unknown' ? 'left' : how
  }

  /**
   * The same for what a page sells again and again. Money that arrived while the user was long away, or for something
   * else than what is `wanted` now, has paid for another purchase: they are told of it, and asked whether they want both.
   */
  async function endOfLast(about: string, wanted?: Bought): Promise<'paid' | 'left' | undefined> {
    for (const { outTradeNo = '', begunAt = 0, bought } of purchasesAbout(about)) {
      const ask = questionOf(outTradeNo)
      const isThis = serverTime() - begunAt < awaited && (!wanted || isSame(bought, wanted))
      const isThere = !isThis && hasBegun(outTradeNo) && (await hasArrived(ask))
      const how = isThere ? 'paid' : await endOfEarlier(outTradeNo, ask)
      if (!how) continue
      if (isThis || how === 'left') return how
      drop()
      if (!(await mayBuyBesides(outTradeNo, bought))) return 'left'
    }
    return undefined
  }

  async function run({ payType, tradeType, ...payment }: Payment, begun: Payable): Promise<PaymentEnd> {
    const earlier = await endOfEarlier(begun.outTradeNo)
    // What costs nothing holds also for whoever has gone on: a visit with a package card, say.
    if (earlier || (isClosed() && !payment.free)) return earlier ?? 'left'

    // An earlier wait has ended meanwhile.
    awaitedNumber.value = begun.outTradeNo
    const settles = payment.free || isCode(payType, ...settledByServer)
    let attempted = beginPayment(begun)
    let data: unknown
    try {
      data = (await payment.post()).data
    } catch (failure) {
      if (failure instanceof Error) throw failure
      // Without an answer nobody knows whether the server has taken the money. The phone can't have paid yet.
      if (settles && isUnanswered(failure) && !isServerFault(failure)) return 'unknown'
      if (settles && isServerFault(failure)) {
        attempted.cancelled()
        void follow(begun.outTradeNo)
        return 'faulty'
      }
      attempted.refused()
      return 'refused'
    }
    if (!begun.outTradeNo && payment.newNumber) {
      begun.outTradeNo = payment.newNumber()
      if (!hasBegun(begun.outTradeNo)) attempted = beginPayment(begun)
    }
    if (settles) {
      noteSettled(begun)
      return 'settled'
    }
    if (isClosed()) {
      attempted.refused()
      return 'left'
    }

    if (isCode(payType, 15) && tradeType === 'APP_ZFB') {
      const { codeUrl } = (data ?? {}) as { codeUrl?: string }
      if (!codeUrl) {
        attempted.refused()
        sayNoService()
        return 'refused'
      }
      await attempt(openWebPage(codeUrl))
      return 'elsewhere'
    }
    if (payType === 'soepay' && (await openPaymentPage(data))) return 'elsewhere'

    const result = await payOnPhone(data, payType)
    if (isPayerGone()) return 'left'
    if (result === 'impossible') {
      attempted.refused()
      return 'refused'
    }
    if (result === 'unpaid') {
      attempted.cancelled()
      void follow(begun.outTradeNo)
    }
    if (typeof result === 'string') return result
    // The user may have told another tab meanwhile that nothing was paid.
    if (!isDoubtful(begun.outTradeNo)) beginPayment(begun)
    const question = payment.confirm?.(result)
    // By the phone's word alone the server may still wait for the money, and offer the same for payment elsewhere.
    const how = question ? await confirmed(begun.outTradeNo, question) : 'paid'
    if (how === 'paid') return (await isPaidFor(begun, question ? undefined : 'phone')) ? how : 'refused'
    if (how === 'unknown') giveUp(begun.outTradeNo)
    return how
  }

  const { busy, submit: payWith } = useSubmitGuard(async (payment: Payment) => {
    const { outTradeNo = '', ofOrder, about, bought, asked, order, isOwed, onward } = payment
    const next = payment.next ?? onward?.route
    if (next) fetchAhead(next)
    payer = getUser().id
    const begun = { outTradeNo, ofOrder, bought, url: page.url, about, asked, order, isOwed, onward }
    awaitedNumber.value = outTradeNo
    try {
      const how = await run(payment, begun)
      return isClosed() ? 'left' : how
    } finally {
      awaitedNumber.value = ''
    }
  })

  /** Pays by the one request for everything that has a payment number. */
  const pay = (
    request: PayRequest,
    changes?: Partial<Omit<Payment, 'payType' | 'tradeType' | 'outTradeNo' | 'post'>>,
  ) =>
    payWith({
      ...request,
      bought: { name: request.body, price: request.amount },
      post: () => postAllPurposePay(request),
      confirm: () => (request.outTradeNo ? () => getOrderstatus(request.outTradeNo) : undefined),
      ...changes,
    })

  /** Goes on waiting for a payment that began on an earlier visit, if there is one; other ways can be chosen. */
  async function resume(
    outTradeNo: string,
    ask = questionOf(outTradeNo),
  ): Promise<'paid' | 'left' | undefined> {
    if (busy.value || !isDoubtful(outTradeNo) || givenUp.has(outTradeNo)) return undefined
    const how = await confirmed(outTradeNo, ask)
    if (how === 'paid') {
      // That its answer got lost.
      dropMessages()
      return (await isPaidFor({ outTradeNo })) ? how : 'left'
    }
    if (how !== 'unknown') return how
    giveUp(outTradeNo)
    return undefined
  }

  /** The page says itself that it is paid. Whoever closes the client in that moment hasn't read it. */
  function noteShown(outTradeNo: string) {
    if (frontPage() !== page) return
    const isHeard = waitInFront(outTradeNo)
    setTimeout(() => {
      isHeard()
      noteRead(outTradeNo)
    }, glance)
  }

  return { busy, pay, payWith, resume, endOfEarlier, endOfLast, noteSettled, noteShown, isPaidFor }
}
