import { ref, shallowRef } from 'vue'
import { settings } from '@/app/config'
import { getUser } from '@/app/session'
import { setStoreValue } from '@/app/store'
import { t } from '@/app/translator'
import { follow } from '@/components/payment/leftPayments'
import { isWay, offeredWays } from '@/components/payment/paymentTypes'
import { beginPayment, type Question } from '@/components/payment/purchases'
import { usePayment } from '@/components/payment/usePayment'
import { showLoading, showModal, showToast } from '@/platform/dialogs'
import { launchMiniProgram, mayHavePrograms, programPath } from '@/platform/weChat'
import { frontPage, usePage } from '@/platform/pages'
import {
  attempt,
  getOrderstatus,
  isServerFault,
  isUnanswered,
  unifiedOrder,
  type ApiReply,
  type NewTakeawayOrder,
  type PaymentTypeItem,
} from '@/utils/api'
import { openWebPage } from '@/utils/links'

/** What the payment's own page says of an order. */
export type PaidOrder = Omit<NewTakeawayOrder, 'id'>

/**
 * `paid`: the server has the money. `elsewhere`: it is paid on a page or in a mini program, and the order's status tells
 * the outcome. `waiting`: an earlier payment may still arrive, and the user makes no other, or they have left. `unknown`: no answer came, and
 * the balance may have been charged. `unpaid`: it was refused.
 */
export type TakeawayPaymentEnd = 'paid' | 'elsewhere' | 'waiting' | 'unknown' | 'unpaid'

/** WeChat takes the money in a mini program. */
const inProgram = ({ paymentTypeName }: PaymentTypeItem) => /微信|WeChat/i.test(paymentTypeName)

const sayNoService = () => void showModal({ content: t('pay.noService'), showCancel: false, once: true })

/** Pays takeaway orders, each by the `id` of what is paid. */
export function useTakeawayPayment({
  useBalance = false,
  isCashier = false,
  loading = t('submitOrder.Insettlement'),
} = {}) {
  const ways = shallowRef<PaymentTypeItem[]>([])
  const wayId = ref('')
  const isPayShow = ref(false)
  const { endOfEarlier, noteSettled, noteShown } = usePayment({ isCashier })
  const page = usePage()

  async function loadWays() {
    ways.value = (await offeredWays({ useBalance, useOffline: false, useCredit: false })) ?? ways.value
    if (ways.value.some(({ id }) => id === wayId.value)) return
    // What this device can't pay with isn't chosen for the user.
    const first = ways.value.find((way) => !inProgram(way) || mayHavePrograms()) ?? ways.value[0]
    wayId.value = first?.id ?? ''
  }

  /** Opens the sheet of payment ways. */
  function offer() {
    isPayShow.value = true
    if (!ways.value.length) void loadWays()
  }

  async function payInProgram(id: string, { name, orderNo, createTime, paymentPrice }: PaidOrder) {
    const path = programPath('/orderPackage/apppay/apppay', {
      orderId: id,
      name: name ?? '',
      orderNo,
      createTime: createTime ?? '',
      paymentPrice: String(paymentPrice ?? ''),
      phone: getUser().phone ?? '',
    })
    return launchMiniProgram({ ...settings.miniProgram, path })
  }

  /** `isPaid` asks for the outcome of an earlier payment, before another is made. */
  async function pay(
    id: string,
    order: PaidOrder,
    isPaid: Question = () => getOrderstatus(order.orderNo),
  ): Promise<TakeawayPaymentEnd> {
    const earlier = await endOfEarlier(id, isPaid)
    if (earlier === 'paid') return 'paid'
    if (earlier || frontPage() !== page) return 'waiting'
    const way = ways.value.find((one) => one.id === wayId.value)
    if (!way) return 'unpaid'

    const hide = showLoading(loading, true)
    const begun = {
      outTradeNo: id,
      ofOrder: id,
      knownAs: order.orderNo,
      bought: { name: order.name, price: order.paymentPrice, orderNo: order.orderNo },
      url: page.url,
    }
    const attempted = beginPayment(begun)
    try {
      if (inProgram(way)) {
        if (await payInProgram(id, order)) return 'elsewhere'
        attempted.refused()
        sayNoService()
        return 'unpaid'
      }
      const { paymentTypeValue, tradeType } = way
      const settles = isWay(way, 3, 4, 10)
      let reply: ApiReply<{ codeUrl?: string } | null>
      try {
        reply = await unifiedOrder({ id, paymentType: paymentTypeValue, tradeType })
      } catch (failure) {
        if (failure instanceof Error) throw failure
        if (settles && isUnanswered(failure)) {
          // The user has read that the server failed: it counts as a cancelled payment.
          const isFault = isServerFault(failure)
          if (isFault) attempted.cancelled()
          if (isFault || frontPage() !== page) void follow(id, { ask: isPaid })
          return 'unknown'
        }
        attempted.refused()
        return 'unpaid'
      }
      if (settles) {
        noteSettled(begun)
        // The list of orders, which comes next, names only what becomes of the food.
        if (frontPage() === page) showToast({ title: t('orderPayResult.Paymentsucceeded'), icon: 'success' })
        noteShown(id)
        return 'paid'
      }
      if (frontPage() !== page) {
        attempted.refused()
        return 'waiting'
      }
      const url = reply.data?.codeUrl
      if (!url) {
        attempted.refused()
        sayNoService()
        return 'unpaid'
      }
      setStoreValue('app_url', url)
      setStoreValue('app_h5_pay', true)
      await attempt(openWebPage(url))
      return 'elsewhere'
    } finally {
      hide()
    }
  }

  return { ways, wayId, isPayShow, loadWays, offer, pay }
}

export type TakeawayPayment = ReturnType<typeof useTakeawayPayment>
