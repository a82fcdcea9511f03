import { whileAway } from '@/app/globalData'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { priceIn } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { serverTime } from '@/platform/clock'
import { dropMessages, showModal, showToast, showWaiting } from '@/platform/dialogs'
import { fetchAhead, frontPage, usePage } from '@/platform/pages'
import { lacksService, type PaymentFailure } from '@/platform/payment'
import { payUtil, type PaymentResult } from '@/utils'
import {
  inBackground,
  isServerFault,
  isUnanswered,
  postAllPurposePay,
  type ApiReply,
  type PayRequest,
} from '@/utils/api'
import { mayBuyBesides, outcomeOf } from './doubts'
import { openPaymentPage } from './paymentPage'
import {
  awaited,
  beginPayment,
  forgetPurchase,
  hasArrived,
  isUnread,
  mayHaveMoney,
  noteArrived,
  purchaseBy,
  purchasesAbout,
  stageBy,
  type Attempt,
  type Bought,
  type Payable,
  type Question,
} from './purchases'
import { noteMoney, questionOf } from './questions'
import { follow, hasLeft, sayPaid, standAtCashier, tellPayer, waitInFront } from './telling'
import { useArrival } from './useArrival'

/** Tells the number that is paid by, as soon as the server has given it. */
export type Begin = (number: string | number | null | undefined) => void

export interface Payment extends Partial<
  Pick<Payable, 'ofOrder' | 'knownAs' | 'about' | 'asked' | 'fillsUp' | 'order' | 'isOwed' | 'onward'>
> {
  /** The way's `paymentTypeValue` and its channel. */
  payType: string | number
  tradeType?: string
  /** With it nobody pays twice, not even after a reload or on the way back to the page. */
  outTradeNo?: string
  /** What is paid for, at the price that its payer sees. */
  bought: Bought
  /** What it costs by now, where the server takes the money without being told a sum. */
  due?: () => Promise<number | string | null | undefined>
  /** The page on which the payer reads that it is paid: its code comes while they pay. */
  next?: string
  /** Nothing has to be paid. */
  free?: boolean
  /** Has the server make the payment, or prepare it for the phone. A number that comes with it goes to `begin`. */
  post: (begin: Begin) => Promise<ApiReply>
  /** Opens the page or program on which it goes on. False when there is none, which its payer reads as `lacking`. */
  opens?: (data: unknown) => Promise<boolean>
  lacking?: string
  /** What confirms the payment that the phone has made. Without a question the phone's word holds. */
  confirm?: (result: PaymentResult) => Question | undefined
}

/**
 * How a payment ended. `settled`: by the server alone. `paid`: on the phone, and confirmed. `elsewhere`: it goes on in
 * a web page; the server knows the outcome when the user comes back. `refused`: by the server or this phone, which has
 * been shown. `unpaid`: cancelled or failed. `faulty`: the server has failed, in words that the user has read; that
 * counts as cancelled, though the money may have gone. `unknown`: no answer came, and the money may have gone: its payer
 * is told when it arrives, and the next payment asks first. `left`: the user has gone before the end, and is told of it
 * elsewhere.
 */
export type PaymentEnd =
  'settled' | 'paid' | 'elsewhere' | 'refused' | 'unpaid' | 'faulty' | 'unknown' | 'left'

/** The payment ways that the server settles alone: balance, recharge card, credit. */
const settledByServer = [3, 4, 10]

const sayNoService = (content = t('pay.noService')) =>
  void showModal({ content, showCancel: false, once: true })

/** What the phone's wallet says. */
async function payOnPhone(data: unknown, payType: string | number) {
  try {
    return await whileAway(() => payUtil(data, payType))
  } catch (reason) {
    if (reason instanceof Error) throw reason
    const failure = reason as PaymentFailure
    if (!lacksService(failure)) return failure.unknown ? 'unknown' : 'unpaid'
    sayNoService()
    return 'refused'
  }
}

const isSame = (one: Bought = {}, other: Bought) =>
  one.name === other.name && Number(one.price) === Number(other.price)

/** Nobody pays another sum than the one that they see. The page reads the new one after the refusal. */
async function isPriceAsShown({ due, bought }: Payment) {
  if (!due) return true
  const price = priceIn(await due())
  if (price >= 0 && price !== priceIn(bought.price)) showToast(t('pay.changed'))
  return price === priceIn(bought.price)
}

/**
 * The way of every payment: the server prepares it, the phone makes it, the server confirms it. `busy` lasts until it
 * is cancelled, refused or confirmed, and a second tap meanwhile does nothing. A list is no cashier: it shows no bill that
 * another payment could be taken for.
 */
export function usePayment({ isCashier = true } = {}) {
  const page = usePage()
  const { confirmed, drop, isClosed } = useArrival(page)
  if (isCashier) standAtCashier(page)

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

  /** The money is there. The page in front says so, with `sayPaid` or `usePaidNews`, or its payer is told over it. */
  function tell(paid: Payable) {
    const isGone = frontPage() !== page
    // That an answer got lost, that the server had failed, or that it had been paid before.
    if (!isGone) dropMessages()
    if (isGone && (paid.outTradeNo ? hasLeft(paid.outTradeNo) : !isPayerGone()))
      void tellPayer(purchaseBy(paid.outTradeNo) ?? paid)
    else void follow(paid.outTradeNo)
  }

  /** The money has come for a number. False if its order was cancelled meanwhile, which its payer reads. */
  async function isPaidFor(paid: Payable, arrived?: 'phone'): Promise<boolean> {
    // The order is looked at as well, which takes a moment.
    const hide = frontPage() === page ? showWaiting(t('pay.results')) : undefined
    const isPaid = await noteMoney(paid.outTradeNo, arrived).finally(hide)
    if (isPaid) tell(paid)
    else void tellPayer(purchaseBy(paid.outTradeNo)!)
    return isPaid
  }

  /** What became of a payment that had begun before; nothing when it may be made now. */
  async function endOfEarlier(outTradeNo: string): Promise<'paid' | 'left' | undefined> {
    if (!mayHaveMoney(outTradeNo)) return undefined
    drop()
    const outcome = await outcomeOf(outTradeNo)
    const how = outcome === 'waits' ? await confirmed(outTradeNo, questionOf(outTradeNo)) : outcome
    if (how === 'paid') return (await isPaidFor({ outTradeNo })) ? how : 'left'
    if (how === 'unknown') giveUp(outTradeNo)
    // Nothing is paid for a second time without a word of the user's.
    return how === 'unpaid' ? undefined : 'left'
  }

  /**
   * The same for what a page sells again and again. Money that arrived while the user was long away, or for something
   * else than what is `wanted` now, has paid for another purchase: they are told of it, and asked whether they want both.
   */
  async function endOfLast(about: string, wanted?: Bought): Promise<'paid' | 'left' | undefined> {
    for (const { outTradeNo = '', begunAt = 0, bought } of purchasesAbout(about)) {
      const isThis = serverTime() - begunAt < awaited && (!wanted || isSame(bought, wanted))
      const isThere = !isThis && mayHaveMoney(outTradeNo) && (await hasArrived(questionOf(outTradeNo)))
      const how = isThere ? 'paid' : await endOfEarlier(outTradeNo)
      if (!how) continue
      if (isThis || how === 'left') return how
      drop()
      if (!(await mayBuyBesides(outTradeNo, bought))) return 'left'
    }
    return undefined
  }

  /** No answer has come. The server may know by now; if not, its payer isn't kept from other ways. */
  async function unanswered(payable: Payable): Promise<PaymentEnd> {
    const { outTradeNo } = payable
    if (!outTradeNo) return 'unknown'
    if (await inBackground(() => hasArrived(questionOf(outTradeNo))))
      return (await isPaidFor(payable)) ? 'paid' : 'refused'
    void follow(outTradeNo)
    return 'unknown'
  }

  async function run(payment: Payment, payable: Payable): Promise<PaymentEnd> {
    const { payType, tradeType, free } = payment
    const earlier = await endOfEarlier(payable.outTradeNo)
    // What costs nothing holds also for whoever has gone on: a visit with a package card, say.
    if (earlier || (isClosed() && !free)) return earlier ?? 'left'
    if (!(await isPriceAsShown(payment))) return 'refused'

    const settles = free || isCode(payType, ...settledByServer)
    let attempt: Attempt | undefined
    // The server may take the money from now on, the phone once its wallet opens.
    if (settles && !free) attempt = beginPayment(payable)
    let data: unknown
    try {
      const reply = await payment.post((number) => {
        payable.outTradeNo = String(number ?? '')
        // Whoever has left meanwhile isn't charged behind their back.
        if (frontPage() !== page) throw 'left'
        if (settles && !free) attempt = beginPayment(payable)
      })
      data = reply.data
    } catch (failure) {
      if (failure instanceof Error) throw failure
      if (failure === 'left') return 'left'
      // Without an answer nobody knows whether the server has taken the money. The phone can't have paid yet.
      if (settles && isServerFault(failure)) attempt?.cancelled()
      else if (settles && isUnanswered(failure)) return unanswered(payable)
      else attempt?.refused()
      return settles && isServerFault(failure) ? 'faulty' : 'refused'
    }
    if (free) {
      // Nobody has to read that they have paid nothing.
      forgetPurchase(payable.outTradeNo)
      return 'settled'
    }
    if (settles) {
      noteArrived(payable.outTradeNo)
      tell(payable)
      return 'settled'
    }
    if (isClosed()) return 'left'

    attempt = beginPayment(payable)
    const isAtBank = isCode(payType, 15) && tradeType === 'APP_ZFB'
    const opens = payment.opens ?? (isAtBank ? openPaymentPage : undefined)
    if (opens ? await opens(data) : payType === 'soepay' && (await openPaymentPage(data))) return 'elsewhere'
    if (opens) {
      attempt.refused()
      sayNoService(payment.lacking)
      return 'refused'
    }

    const result = await payOnPhone(data, payType)
    if (isPayerGone()) return 'left'
    if (result === 'refused') attempt.refused()
    if (result === 'unpaid') attempt.cancelled()
    if (result === 'unknown') return unanswered(payable)
    if (typeof result === 'string') return result
    // Its payer may have read meanwhile that it is paid, and have bought the same again since.
    if (payable.outTradeNo && !isUnread(payable.outTradeNo)) return 'left'
    attempt.made()
    const question = payment.confirm?.(result)
    // By the phone's word alone the server may still wait for the money, and offer the same for payment elsewhere.
    const how = question ? await confirmed(payable.outTradeNo, question) : 'paid'
    if (how === 'paid') return (await isPaidFor(payable, question ? undefined : 'phone')) ? how : 'refused'
    if (how === 'unknown') giveUp(payable.outTradeNo)
    return how
  }

  const { busy, submit: payWith } = useSubmitGuard(async (payment: Payment) => {
    const { outTradeNo = '', bought, ofOrder, knownAs, about, asked, fillsUp, order, isOwed } = payment
    const { onward, next = onward?.route } = payment
    if (next) fetchAhead(next)
    payer = getUser().id
    const known = { ofOrder, knownAs, about, asked, fillsUp, order, isOwed, onward }
    const payable = { outTradeNo, bought, url: page.url, ...known }
    // As long as they look on, they hear of it here.
    const isHeard = waitInFront(() => payable.outTradeNo, page)
    try {
      const how = await run(payment, payable)
      // A wallet that says "cancelled" may have taken the money all the same.
      if (how === 'unpaid' || how === 'faulty') void follow(payable.outTradeNo)
      return isClosed() ? 'left' : how
    } finally {
      isHeard()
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
      confirm: () => (request.outTradeNo ? questionOf(request.outTradeNo) : undefined),
      ...changes,
    })

  /** Goes on waiting for a payment that began on an earlier visit, if there is one; other ways can be chosen. */
  async function resume(outTradeNo: string): Promise<'paid' | 'left' | undefined> {
    if (busy.value || stageBy(outTradeNo) !== 'doubtful' || givenUp.has(outTradeNo)) return undefined
    const how = await confirmed(outTradeNo, questionOf(outTradeNo))
    if (how === 'paid') return (await isPaidFor({ outTradeNo })) ? how : 'left'
    if (how === 'left') return how
    giveUp(outTradeNo)
    return undefined
  }

  /** The same for an order that the page reads: its record may say itself that it is paid. */
  const hasBeenPaid = async (outTradeNo: string, isPaid: boolean) =>
    isPaid ? isPaidFor({ outTradeNo }) : (await resume(outTradeNo)) === 'paid'

  return {
    busy,
    pay,
    payWith,
    resume,
    hasBeenPaid,
    endOfEarlier,
    endOfLast,
    /** For a page that says itself that it is paid. */
    sayPaid: (outTradeNo: string) => void sayPaid(page, outTradeNo),
  }
}
