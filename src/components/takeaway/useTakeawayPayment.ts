import { ref, shallowRef } from 'vue'
import { settings } from '@/app/config'
import { getUser } from '@/app/session'
import { setStoreValue } from '@/app/store'
import { t } from '@/app/translator'
import { offeredWays } from '@/components/payment/paymentTypes'
import { usePayment, type Payment, type PaymentEnd } from '@/components/payment/usePayment'
import { showLoading, showToast } from '@/platform/dialogs'
import { launchMiniProgram, mayHavePrograms, programPath } from '@/platform/weChat'
import { frontPage, usePage } from '@/platform/pages'
import { attempt, unifiedOrder, type NewTakeawayOrder, type PaymentTypeItem } from '@/utils/api'
import { openWebPage } from '@/utils/links'

/** What the payment's own page says of an order. */
export type PaidOrder = Omit<NewTakeawayOrder, 'id'>

/**
 * `paid`: the server has the money. `elsewhere`: it is paid on a page or in a mini program, and the order's status tells
 * the outcome. `waiting`: an earlier payment may still arrive, and the user makes no other, or they have left. `unknown`: no answer came, and
 * the balance may have been charged. `unpaid`: it was refused.
 */
export type TakeawayPaymentEnd = 'paid' | 'elsewhere' | 'waiting' | 'unknown' | 'unpaid'

const ends: Record<PaymentEnd, TakeawayPaymentEnd> = {
  settled: 'paid',
  paid: 'paid',
  elsewhere: 'elsewhere',
  left: 'waiting',
  unknown: 'unknown',
  // The user has read that the server failed.
  faulty: 'unknown',
  refused: 'unpaid',
  unpaid: 'unpaid',
}

/** WeChat takes the money in a mini program. */
const inProgram = ({ paymentTypeName }: PaymentTypeItem) => /微信|WeChat/i.test(paymentTypeName)

/** Pays takeaway orders, each by the `id` of what is paid. */
export function useTakeawayPayment({
  useBalance = false,
  isCashier = false,
  loading = t('submitOrder.Insettlement'),
} = {}) {
  const ways = shallowRef<PaymentTypeItem[]>([])
  const wayId = ref('')
  const isPayShow = ref(false)
  const payment = usePayment({ isCashier })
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

  /** Opens WeChat's mini program, where it is paid. False when this phone has none. */
  const payInProgram = (id: string, { name, orderNo, createTime, paymentPrice }: PaidOrder) =>
    launchMiniProgram({
      ...settings.miniProgram,
      path: programPath('/orderPackage/apppay/apppay', {
        orderId: id,
        name: name ?? '',
        orderNo,
        createTime: createTime ?? '',
        paymentPrice: String(paymentPrice ?? ''),
        phone: getUser().phone ?? '',
      }),
    })

  /** The same with the provider's web page. */
  async function payOnTheWeb(data: unknown) {
    const url = (data as { codeUrl?: string } | null)?.codeUrl
    if (!url) return false
    setStoreValue('app_url', url)
    setStoreValue('app_h5_pay', true)
    await attempt(openWebPage(url))
    return true
  }

  async function underMask<T>(work: () => Promise<T>) {
    const hide = showLoading(loading, true)
    return work().finally(hide)
  }

  /** `due` tells what an order costs by now that was placed earlier. */
  async function pay(id: string, order: PaidOrder, due?: Payment['due']): Promise<TakeawayPaymentEnd> {
    const way = ways.value.find((one) => one.id === wayId.value)
    if (!way) return 'unpaid'
    const { paymentTypeValue: payType, tradeType } = way
    const end = await payment.payWith({
      payType,
      tradeType,
      outTradeNo: id,
      ofOrder: id,
      knownAs: order.orderNo,
      bought: { name: order.name, price: order.paymentPrice, orderNo: order.orderNo },
      due,
      post: () =>
        inProgram(way)
          ? Promise.resolve({ code: 0, data: null })
          : underMask(() => unifiedOrder({ id, paymentType: payType, tradeType })),
      opens: inProgram(way) ? () => underMask(() => payInProgram(id, order)) : payOnTheWeb,
    })
    if (end === 'settled') {
      // The list of orders, which comes next, names only what becomes of the food.
      if (frontPage() === page) showToast({ title: t('orderPayResult.Paymentsucceeded'), icon: 'success' })
      payment.sayPaid(id)
    }
    return ends[end ?? 'left']
  }

  return { ways, wayId, isPayShow, loadWays, offer, pay }
}

export type TakeawayPayment = ReturnType<typeof useTakeawayPayment>
