import { ref, shallowRef, toValue, type MaybeRefOrGetter } from 'vue'
import { t } from '@/app/translator'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/pages'
import type { PaymentResult } from '@/utils'
import type { ApiReply, Params, PaymentTypeItem } from '@/utils/api'
import { offeredWays, type OfferedWay } from './paymentTypes'
import { awaited, lastBegunBy, purchasesAbout, type Bought, type Knowing, type Question } from './purchases'
import { question } from './questions'
import { usePayment, type Begin } from './usePayment'

interface TopUpOptions {
  /** Names what is bought, where the page's address changes with what the payment does. */
  about?: string
  /** What is bought, and for how much, as the user knows it. */
  bought: () => Bought
  /** What ways are asked for with. */
  scene?: MaybeRefOrGetter<Params>
  /** The user's balance can pay for it as well. */
  fromBalance?: boolean
  /**
   * Makes the order, which the server does only for a way that has been chosen, and gives what the phone pays it by.
   * `begin` is told its number before anything can be paid, if possible.
   */
  order: (way: PaymentTypeItem, begin: Begin) => Promise<ApiReply>
  /** Who knows whether the money has arrived, if not the shop's cashier. */
  asked?: Knowing
  /** What confirms a payment that the phone has made; nothing when its word is enough. `arrived` asks. */
  confirm?: (result: PaymentResult, arrived: Question) => Question | undefined
  /** Reads anew what is sold: its price may have changed. */
  renew?: () => unknown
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
  renew,
  done,
}: TopUpOptions) {
  const payment = usePayment()
  const ways = shallowRef<OfferedWay[]>([])
  const choosing = ref(false)
  const { busy, submit } = useSubmitGuard((work: () => Promise<unknown>) => work())

  /** Reads the payment ways, and gives whether they have come. */
  async function readWays() {
    const offered = await offeredWays(toValue(scene), 0, 10, ...(fromBalance ? [] : [3]))
    ways.value = offered ?? ways.value
    return Boolean(offered)
  }

  async function finish() {
    // This page says that it is paid.
    for (const { outTradeNo = '' } of purchasesAbout(about)) payment.sayPaid(outTradeNo)
    await done()
  }

  async function payBy(way: PaymentTypeItem) {
    // Another tab may have begun one.
    const earlier = await payment.endOfLast(about, bought())
    if (earlier) return earlier === 'paid' ? finish() : undefined
    const { paymentTypeValue: payType, tradeType } = way
    let number = ''
    const arrived = () => question({ outTradeNo: number, asked })()
    const end = await payment.payWith({
      payType,
      tradeType,
      about,
      bought: bought(),
      asked,
      post: (begin) =>
        order(way, (given) => {
          number = String(given ?? '')
          begin(given)
        }),
      confirm: (result) => (confirm ? confirm(result, arrived) : number ? arrived : undefined),
    })
    if (end === 'paid' || end === 'settled') return finish()
    if (end === 'refused') await renew?.()
    if (end === 'unpaid') showToast({ title: t('userInteral.Rechargingfailed'), icon: 'error' })
  }

  /** Waits for what was paid elsewhere or before a reload, or whose answer got lost. */
  async function resume() {
    if (busy.value) return
    if ((await payment.resume(lastBegunBy(about, awaited))) === 'paid') await submit(finish)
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
