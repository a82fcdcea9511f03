import { computed, ref } from 'vue'
import { t } from '@/app/translator'
import { isPaid, orderIn } from '@/components/orders/codes'
import { offeredWays } from '@/components/payment/paymentTypes'
import { usePayment, type Payment } from '@/components/payment/usePayment'
import { useRecord } from '@/components/use/useRecord'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showToast } from '@/platform/dialogs'
import { onShow, usePage } from '@/platform/pages'
import {
  attempt,
  getBlindPay,
  getInvestPayStatus,
  inBackground,
  orderNoPayGet,
  postAllPurposePay,
  sendOnce,
  unifiedOrder,
  withoutMask,
  type ApiReply,
  type OrderInfo,
} from '@/utils/api'
import { useRiderDeposit } from './riderDeposit'

type Query = Partial<Record<string, string>>

async function prepareDraw({ outTime, relationId }: Query): Promise<ApiReply> {
  const wanted = { useBalance: false, useOffline: false, useCredit: false }
  // Whatever the shop offers: nothing is taken from the user's balance here.
  const [way] = (await offeredWays(wanted, 0, 3, 4, 10)) ?? []
  if (way)
    return getBlindPay({
      outTime,
      relationId,
      tradeType: way.tradeType,
      paymentType: way.paymentTypeValue,
    })
  showToast(t('pay.noWays'))
  return Promise.reject('no payment way')
}

interface Due {
  /** The value of the query that asks for it. */
  key: string
  /** What the launching app is told, before and after. */
  appName: string
  paidName?: string
  outTradeNo?: (query: Query, order?: OrderInfo) => string | undefined
  /** To prepare it changes something already: a link alone mustn't. */
  needsTap?: true
  /** Always for the phone, where the user sees the sum and agrees to it: a link opens this page without a tap. */
  prepare: (query: Query) => Promise<ApiReply>
}

/** What an app can send its users here for. */
const duesWith = (deposit: ReturnType<typeof useRiderDeposit>): Due[] => [
  {
    key: 'orderId',
    appName: 'wx123',
    outTradeNo: (_, order) => order?.orderNo,
    prepare: ({ orderId }) => unifiedOrder({ id: orderId }),
  },
  {
    key: 'motorman_sn',
    appName: 'wx123_yue',
    needsTap: true,
    prepare: deposit.prepare,
  },
  {
    key: 'outTradeNo',
    appName: 'wx123_plus',
    outTradeNo: ({ outTradeNo }) => outTradeNo,
    prepare: ({ outTradeNo, amount, scene }) =>
      // The wallet shows these words: a link must not choose them.
      postAllPurposePay({
        outTradeNo,
        amount,
        body: t('pay.title'),
        scene,
        payType: '1',
        tradeType: 'JSAPI',
      }),
  },
  { key: 'relationId', appName: 'wx123_blind', paidName: 'wx123_blind_yes', prepare: prepareDraw },
]

/** Pays all that the query names, one after the other. */
export function useLanding(query: Query) {
  const deposit = useRiderDeposit(query.motorman_sn)
  const named = duesWith(deposit).filter(({ key }) => query[key])
  let open = named
  const isDeposit = ({ key }: Due) => key === 'motorman_sn'
  const { payWith, endOfLast, sayPaid } = usePayment()
  const { url } = usePage()
  const isPay = ref(false)
  /** All that is left is a deposit that was paid on an earlier visit. */
  const isRepeat = ref(false)
  function judge() {
    const isAllPaid = open.every((due) => isDeposit(due) && deposit.isPaid())
    isRepeat.value = isAllPaid && open.length > 0
    isPay.value = isAllPaid && named.length > 0
  }
  const appName = ref(query.orderId ? 'wx123' : '')
  /** What is paid is what the shop has, not what the link says of it. */
  const order = useRecord(async () => ({ data: orderIn((await orderNoPayGet(query.orderId!)).data) }))

  async function settled(prepare: () => Promise<ApiReply>) {
    const hide = showLoading(t('submitOrder.Insettlement'), true)
    try {
      return await withoutMask(prepare)
    } finally {
      hide()
    }
  }

  /** What the draws are paid by: the server gives the number with what the phone goes on with. */
  let drawNumber = ''

  async function payOnce(due: Due, payment: Payment) {
    const { key, outTradeNo } = due
    if (outTradeNo) return payWith(payment)
    if (isDeposit(due)) return deposit.pay(() => payWith(payment))
    const about = `${url} ${key}`
    const earlier = await endOfLast(about)
    if (earlier) return earlier
    drawNumber = ''
    const post: Payment['post'] = async (begin) => {
      const reply = await payment.post(begin)
      drawNumber = String((reply.data as { investId?: string | number } | null)?.investId ?? '')
      begin(drawNumber)
      return reply
    }
    // What has no number can't be asked about: the user knows whether they have paid.
    const paying = sendOnce(
      about,
      async () => {
        const sold = { ...payment, about, asked: 'investments' as const, post }
        const end = await payWith(sold)
        if (end === 'paid') return end
        // A wallet that says "cancelled" may take the money all the same.
        return Promise.reject(end === 'refused' || drawNumber ? { end } : end)
      },
      'pay.unconfirmed',
    )
    return attempt(paying)
  }

  function finish(due: Due) {
    open = open.filter((one) => one !== due)
    judge()
    appName.value = due.paidName ?? appName.value
  }

  const { busy, submit: pay } = useSubmitGuard(async (isTapped: boolean) => {
    appName.value = open.at(-1)?.appName ?? appName.value
    deposit.read()
    judge()
    const wasRepeat = isRepeat.value
    if (query.orderId && !order.record.value) await order.reload()
    const bill = order.record.value
    for (const due of open.filter(({ needsTap }) => isTapped || !needsTap)) {
      const isBill = due.key === 'orderId'
      if (isBill && !bill) continue
      // Nobody is asked about it who pays something else.
      if (isDeposit(due) && deposit.isPaid() && !wasRepeat) continue
      const payment: Payment = {
        payType: '1',
        outTradeNo: due.outTradeNo?.(query, bill),
        // What else is paid for only the link tells, which anybody can write.
        bought: isBill ? { name: bill!.name, price: bill!.paymentPrice } : {},
        post: () => settled(() => due.prepare(query)),
        // The phone's word is all there is. It counts also for whoever has left by then.
        ...(isDeposit(due) && {
          bought: { name: t('pay.deposit') },
          confirm: () => void deposit.notePaid(),
        }),
      }
      const wasPaid = isBill && isPaid(bill!)
      if (!wasPaid && (await payOnce(due, payment)) !== 'paid') continue
      finish(due)
      sayPaid(payment.outTradeNo || drawNumber)
      showToast({ title: t('techniciandetails.Paymentsucceeded'), icon: 'success' })
    }
  })

  // Their money may come after all, of which the user is told: nothing is left to pay here.
  onShow(async () => {
    const number = drawNumber
    const draws = !busy.value && number && open.find(({ key }) => key === 'relationId')
    if (draws && (await inBackground(() => getInvestPayStatus(number)))?.data === true) finish(draws)
  })

  const isDue = computed(
    () =>
      (!isPay.value || isRepeat.value) && (query.orderId ? Boolean(order.record.value) : named.length > 0),
  )
  return { busy, isPay, isRepeat, appName, pay, order, deposit, isDue }
}
