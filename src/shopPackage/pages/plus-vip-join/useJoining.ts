import { computed, ref, shallowRef } from 'vue'
import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { awaited, lastBegunBy } from '@/components/payment/begunPayments'
import { usePayment } from '@/components/payment/usePayment'
import { useDone } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showToast } from '@/platform/dialogs'
import { onShow, openerEvents, usePage } from '@/platform/pages'
import {
  attempt,
  postJoinVipPay,
  type PaymentTypeItem,
  type VipGrade,
  type VipPeriodOption,
} from '@/utils/api'
import { getUserInfo } from '@/utils/globalFun'

interface Order {
  outTradeNo: string
  grade: VipGrade
  option: VipPeriodOption
}

/** Buys a membership: an order, its payment in one of the offered ways, and the way back. */
export function useJoining() {
  const { route } = usePage()
  const opener = openerEvents()
  const payment = usePayment()
  const done = useDone('/shopPackage/pages/plus-vip-join/plus-vip-join', { query: { pagetype: 2 } })
  const choosing = ref(false)
  const order = shallowRef<Order>()
  /** What a tap on a payment way pays for. */
  const bought = computed(() => {
    const { grade, option } = order.value ?? {}
    return grade && `${grade.name ?? ''} ${globalData.currencySymbol}${option?.price ?? 0}`
  })
  // After a reload, too, nobody pays for a second membership because the first payment is slow to arrive.
  let number = lastBegunBy(route, awaited)
  const { busy, submit } = useSubmitGuard((work: () => Promise<unknown>) => work())

  async function finish() {
    order.value = undefined
    number = ''
    opener.emit('joined')
    await done(t('orderPayResult.Paymentsucceeded'))
  }
  /** What the phone or a bank has paid for shows in the user's record. */
  function finishPaid() {
    void getUserInfo()
    return finish()
  }

  const joinVipPay = (grade: VipGrade, option: VipPeriodOption) =>
    submit(async () => {
      // Another tab may have begun one.
      number = lastBegunBy(route) || number
      const earlier = await payment.endOfLast(route, number)
      if (earlier) return earlier === 'paid' ? finishPaid() : undefined
      const reply = await attempt(postJoinVipPay({ id: grade.id, period: option.period ?? '' }))
      if (!reply) return
      number = reply.data?.outTradeNo ?? ''
      order.value = { outTradeNo: number, grade, option }
      choosing.value = true
    })

  /** Waits for a payment that was made elsewhere, or whose answer got lost. */
  async function resume() {
    if (busy.value || !number) return
    if ((await payment.resume(number)) === 'paid') await submit(finishPaid)
  }
  onShow(resume)

  const pay = async ({ paymentTypeValue: payType, tradeType }: PaymentTypeItem) => {
    await submit(async () => {
      if (!order.value) return
      const { outTradeNo, grade, option } = order.value
      const request = {
        outTradeNo,
        amount: option.price ?? 0,
        body: grade.name ?? '',
        payType,
        tradeType,
        scene: 'BUY_VIP',
      }
      const end = await payment.pay(request, { page: route })
      if (end === 'settled') await finish()
      else if (end === 'paid') await finishPaid()
      else if (end === 'unpaid') showToast({ title: '充值失败', icon: 'error' })
    })
    await resume()
  }

  return { busy, choosing, bought, joinVipPay, pay }
}
