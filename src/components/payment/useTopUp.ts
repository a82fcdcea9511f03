import { ref, shallowRef } from 'vue'
import { t } from '@/app/translator'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { onShow, push } from '@/platform/pages'
import type { PaymentResult } from '@/utils'
import { attempt, getOrderstatus, type ApiReply, type Params, type PaymentTypeItem } from '@/utils/api'
import { noteBegun, noteEnded } from './begunPayments'
import { offeredWays, type OfferedWay } from './paymentTypes'
import { usePayment } from './usePayment'

/** An order for a top-up, and what the phone pays it by. */
export interface TopUpOrder {
  /** What the server knows the payment by. */
  number?: string | number | null
  reply: ApiReply
}

interface TopUpOptions {
  /** What ways are asked for with. */
  scene?: Params
  /** The server makes the order only for a way that has been chosen. */
  order: (way: PaymentTypeItem) => Promise<TopUpOrder>
  /** Asks whether the money has arrived. */
  ask?: (number: string) => Promise<ApiReply>
  /** False when the phone's word is enough. */
  awaits?: (result: PaymentResult) => boolean
  done: () => unknown
}

const webPage = '/shopPackage/pages/public/webview/webview'

/** Where a web payment goes on, if the server says so. */
function addressIn(data: unknown): string | undefined {
  const { payUrl, codeUrl, url } = (data ?? {}) as Record<string, unknown>
  return [data, payUrl, codeUrl, url].find(
    (one): one is string => typeof one === 'string' && /^https?:\/\//i.test(one),
  )
}

/**
 * Money or points bought by the user: the ways in a sheet, the order, its payment. What the shop itself would settle (a
 * transfer, balance, credit) isn't offered. A payment whose end is unknown is waited for, and asked about before another.
 */
export function useTopUp({
  scene = {},
  order,
  ask = getOrderstatus,
  awaits = () => true,
  done,
}: TopUpOptions) {
  const payment = usePayment()
  const ways = shallowRef<OfferedWay[]>([])
  const choosing = ref(false)
  const { busy, submit } = useSubmitGuard((work: () => Promise<unknown>) => work())

  let number = ''
  let forget = () => {}
  const arrived = () => ask(number)

  async function readWays() {
    ways.value = (await offeredWays(scene, 0, 3, 10)) ?? ways.value
  }

  async function place(way: PaymentTypeItem) {
    const placed = await order(way)
    number = String(placed.number ?? '')
    forget = noteBegun(number)
    return placed.reply
  }

  async function finish() {
    noteEnded(number)
    number = ''
    await done()
  }

  function drop() {
    forget()
    number = ''
  }

  /** The way goes on in a web page, or not at all. */
  async function payOnTheWeb(way: PaymentTypeItem) {
    const reply = await attempt(place(way))
    if (!reply) return
    const url = addressIn(reply.data)
    if (url) return attempt(push(webPage, { url }))
    drop()
    await showModal({ content: t('pay.noService'), showCancel: false, once: true })
  }

  async function payBy(way: PaymentTypeItem) {
    const earlier = number && (await payment.endOfEarlier(number, arrived))
    if (earlier) return earlier === 'paid' ? finish() : undefined
    const { paymentTypeValue: payType, tradeType } = way
    if (payType === 'soepay') return payOnTheWeb(way)
    const end = await payment.payWith({
      payType,
      tradeType,
      post: () => place(way),
      confirm: (result) => (number && awaits(result) ? arrived : undefined),
    })
    if (end === 'paid' || end === 'settled') return finish()
    if (end === 'unpaid') {
      drop()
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
      if (!ways.value.length) await readWays()
      choosing.value = true
    })

  return { ways, choosing, busy, readWays, choose, pay }
}
