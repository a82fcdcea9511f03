import { ref } from 'vue'
import { getUser } from '@/app/session'
import { t } from '@/app/translator'
import { offeredWays } from '@/components/payment/paymentTypes'
import { usePayment, type Payment } from '@/components/payment/usePayment'
import { useSendOnce } from '@/components/use/useSendOnce'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showToast } from '@/platform/dialogs'
import { usePage } from '@/platform/pages'
import { getBlindPay, postAllPurposePay, unifiedOrder, withoutMask, type ApiReply } from '@/utils/api'
import { askRiderService } from '@/utils/riderService'

type Query = Partial<Record<string, string>>

/** The rider's deposit, as the phone is to pay it. */
async function prepareDeposit(motorman_sn: string): Promise<ApiReply> {
  await askRiderService('/api/motorman/bindWinxin', { motorman_sn, openid: getUser().openId })
  const deposit = await askRiderService<{ data?: { pay_info?: string } }>('/api/motorman/payDeposit', {
    motorman_sn,
    zf_type: 'APP_WX',
  })
  try {
    const parameters = JSON.parse(deposit?.data?.pay_info ?? '') as Record<string, unknown>
    return { code: 0, data: { ...parameters, packageValue: parameters.package } }
  } catch {
    showToast(t('goodsDetail.networkBusy'))
    return Promise.reject('no deposit')
  }
}

async function prepareDraw({ outTime, relationId }: Query): Promise<ApiReply> {
  const [way] = (await offeredWays({ useBalance: false, useOffline: false, useCredit: false })) ?? []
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
  outTradeNo?: (query: Query) => string | undefined
  prepare: (query: Query) => Promise<ApiReply>
}

/** What an app can send its users here for. */
const dues: Due[] = [
  {
    key: 'orderId',
    appName: 'wx123',
    outTradeNo: ({ orderNo }) => orderNo,
    prepare: ({ orderId }) => unifiedOrder({ id: orderId }),
  },
  { key: 'motorman_sn', appName: 'wx123_yue', prepare: (query) => prepareDeposit(query.motorman_sn!) },
  {
    key: 'outTradeNo',
    appName: 'wx123_plus',
    outTradeNo: ({ outTradeNo }) => outTradeNo,
    prepare: (query) => {
      const request = { ...query }
      delete request.phone
      return postAllPurposePay(request)
    },
  },
  { key: 'relationId', appName: 'wx123_blind', paidName: 'wx123_blind_yes', prepare: prepareDraw },
]

/** Pays all that the query names, one after the other. */
export function useLanding(query: Query) {
  let open = dues.filter(({ key }) => query[key])
  const { payWith } = usePayment()
  const { url } = usePage()
  const question = () => ({ content: t('pay.unconfirmed'), confirmText: t('pay.again') })
  /** What has no number can't be asked about: the user knows whether they have paid. */
  const unnumbered = new Map(
    open.filter((due) => !due.outTradeNo).map((due) => [due, useSendOnce(question, `${url} ${due.key}`)]),
  )
  const isPay = ref(false)
  const appName = ref(query.orderId ? 'wx123' : '')

  async function settled(prepare: () => Promise<ApiReply>) {
    const hide = showLoading(t('submitOrder.Insettlement'), true)
    try {
      return await withoutMask(prepare)
    } finally {
      hide()
    }
  }

  async function payOnce(due: Due, payment: Payment) {
    const sendOnce = unnumbered.get(due)
    if (!sendOnce) return payWith(payment)
    const sent = await sendOnce(async () => {
      const end = await payWith(payment)
      if (end === 'paid') return end
      return Promise.reject(end === 'unknown' || end === 'left' ? end : { end })
    })
    return sent?.reply
  }

  const { busy, submit: pay } = useSubmitGuard(async () => {
    appName.value = open.at(-1)?.appName ?? appName.value
    for (const due of open) {
      const payment: Payment = {
        payType: '1',
        outTradeNo: due.outTradeNo?.(query),
        post: () => settled(() => due.prepare(query)),
      }
      if ((await payOnce(due, payment)) !== 'paid') continue
      open = open.filter((one) => one !== due)
      isPay.value = !open.length
      appName.value = due.paidName ?? appName.value
      showToast({ title: t('techniciandetails.Paymentsucceeded'), icon: 'success' })
    }
  })

  return { busy, isPay, appName, pay, isDue: open.length > 0 }
}
