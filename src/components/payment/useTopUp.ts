import { ref, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { t } from '@/app/translator'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { frontPage, onShow, usePage } from '@/platform/pages'
import type { PaymentResult } from '@/utils'
import { attempt, type ApiReply, type Params, type PaymentTypeItem } from '@/utils/api'
import { openPaymentPage } from './paymentPage'
import { follow } from './leftPayments'
import { offeredWays, type OfferedWay } from './paymentTypes'
import {
  awaited,
  beginPayment,
  lastBegunBy,
  purchasesAbout,
  type Attempt,
  type Bought,
  type Knowing,
  type Question,
} from './purchases'
import { question } from './questions'
import { usePayment } from './usePayment'

/** Tells what the server knows the payment by, as soon as it has a number: before anything can be paid, if possible. */
export type Begin = (number: string | number | null | undefined) => void

interface TopUpOptions {
  /** Names what is bought, where the page's address changes with what the payment does. */
  about?: string
  /** What is bought, and for how much, as the user knows it. */
  bought: () => Bought
  /** What ways are asked for with. */
  scene?: MaybeRefOrGetter<Params>
  /** The user's balance can pay for it as well. */
  fromBalance?: boolean
  /** Makes the order, which the server does only for a way that has been chosen, and gives what the phone pays it by. */
  order: (way: PaymentTypeItem, begin: Begin) => Promise<ApiReply>
  /** Who knows whether the money has arrived, if not the shop's cashier. */
  asked?: Knowing
  /** What confirms a payment that the phone has made; nothing when its word is enough. `arrived` asks. */
  confirm?: (result: PaymentResult, arrived: Question) => Question | undefined
  done: () => unknown
}

/**
 * Money, points or cards bought by the user: the ways in a sheet, the order, its payment. What the shop itself would
 * settle (a transfer, credit, as a rule the balance) isn't offered. A payment whose end is unknown is waited for, and
 * asked about before another.
 */
export function useTopUp({
  about = usePage().url,
  bought,
  scene = {},
  fromBalance = false,
  order,
  asked,
  confirm,
  done,
}: TopUpOptions) {
  const page = usePage()
  const payment = usePayment()
  const ways = shallowRef<OfferedWay[]>([])
  const choosing = ref(false)
  const { busy, submit } = useSubmitGuard((work: () => Promise<unknown>) => work())

  // After a reload, too, the same isn't bought again unasked.
  let number = lastBegunBy(about, awaited)
  let attempted: Attempt | undefined
  const arrived = () => question({ outTradeNo: number, asked })()

  /** Reads the payment ways, and gives whether they have come. */
  async function readWays() {
    const offered = await offeredWays(toValue(scene), 0, 10, ...(fromBalance ? [] : [3]))
    ways.value = offered ?? ways.value
    return Boolean(offered)
  }

  const place = (way: PaymentTypeItem) =>
    order(way, (given) => {
      // Whoever has left meanwhile isn't charged behind their back.
      if (frontPage() !== page) throw 'left'
      number = String(given ?? '')
      attempted = beginPayment({
        outTradeNo: number,
        about,
        bought: bought(),
        asked,
        url: page.url,
      })
    })

  async function finish() {
    // This page says that it is paid.
    for (const { outTradeNo = '' } of purchasesAbout(about)) payment.noteShown(outTradeNo)
    number = ''
    await done()
  }

  /** No money can have gone, or the phone says so: its wallet may have taken it all the same. */
  function drop(how: keyof Attempt = 'refused') {
    attempted?.[how]()
    if (how === 'cancelled') void follow(number)
    number = ''
  }

  /** The way goes on in a web page, or not at all. */
  async function payOnTheWeb(way: PaymentTypeItem) {
    const reply = await attempt(place(way))
    // Nobody is led to a payment that they have turned away from.
    if (!reply || frontPage() !== page) return drop()
    if (await openPaymentPage(reply.data)) return
    drop()
    await showModal({ content: t('pay.noService'), showCancel: false, once: true })
  }

  async function payBy(way: PaymentTypeItem) {
    // Another tab may have begun one.
    const earlier = await payment.endOfLast(about, bought())
    if (earlier) return earlier === 'paid' ? finish() : undefined
    const { paymentTypeValue: payType, tradeType } = way
    if (payType === 'soepay') return payOnTheWeb(way)
    const end = await payment.payWith({
      payType,
      tradeType,
      newNumber: () => number,
      about,
      bought: bought(),
      asked,
      post: () => place(way),
      confirm: (result) => (confirm ? confirm(result, arrived) : number ? arrived : undefined),
    })
    if (end === 'paid' || end === 'settled') return finish()
    if (end === 'refused') drop()
    if (end === 'faulty') drop('cancelled')
    if (end === 'unpaid') {
      drop('cancelled')
      showToast({ title: t('userInteral.Rechargingfailed'), icon: 'error' })
    }
  }

  /** Waits for what was paid elsewhere, or whose answer got lost. */
  async function resume() {
    if (busy.value || !number) return
    if ((await payment.resume(number, arrived)) === 'paid') await submit(finish)
  }
  onShow(resume)

  async function pay(way: PaymentTypeItem) {
    await submit(() => payBy(way))
    await resume()
  }

  /** Offers the ways, and asks for them again if they haven't come. */
  const choose = () =>
    submit(async () => {
      if (ways.value.length || (await readWays())) choosing.value = true
    })

  return { ways, choosing, busy, readWays, choose, pay }
}
