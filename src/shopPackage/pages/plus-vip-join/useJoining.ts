import { computed, shallowRef } from 'vue'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { useTopUp } from '@/components/payment/useTopUp'
import { askHere } from '@/components/use/askHere'
import { useDone } from '@/components/use/useLeaveLater'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { openerEvents, usePage } from '@/platform/pages'
import {
  attempt,
  getMyVipInfo,
  postAllPurposePay,
  postJoinVipPay,
  type VipGrade,
  type VipPeriodOption,
} from '@/utils/api'
import { getUserInfo } from '@/utils/globalFun'

interface Order {
  outTradeNo: string
  grade: VipGrade
  option: VipPeriodOption
}

/** A membership ends when one of another grade begins: whoever has time left on theirs is asked first. */
async function mayReplace({ id, name }: VipGrade): Promise<boolean> {
  const reply = await attempt(getMyVipInfo())
  if (!reply) return false
  const { levelId, levelName, status, endTime } = reply.data ?? {}
  if (!levelId || !isCode(status, 1, 2) || isCode(levelId, id)) return true
  const { confirm } = await askHere({
    title: t('shopDetail.Tips'),
    content: t('membership.replaces', {
      own: levelName ?? '',
      time: endTime?.slice(0, 10) ?? '',
      other: name ?? '',
    }),
    confirmText: t('membership.join'),
  })
  return confirm
}

/** Buys a membership: an order, its payment in one of the offered ways, and the way back. `renew` reads what is sold. */
export function useJoining(renew: () => unknown) {
  const opener = openerEvents()
  const done = useDone('/shopPackage/pages/plus-vip-join/plus-vip-join', { query: { pagetype: 2 } })
  const order = shallowRef<Order>()
  /** What a tap on a payment way pays for. */
  const bought = computed(() => ({
    name: order.value?.grade.name,
    price: order.value?.option.price,
  }))

  const { busy, choosing, pay } = useTopUp({
    // The page of the own membership sells too.
    about: usePage().route,
    bought: () => bought.value,
    order: ({ paymentTypeValue: payType, tradeType }, begin) => {
      const { outTradeNo, grade, option } = order.value!
      begin(outTradeNo)
      return postAllPurposePay({
        outTradeNo,
        amount: option.price ?? 0,
        body: grade.name ?? '',
        payType,
        tradeType,
        scene: 'BUY_VIP',
      })
    },
    renew,
    done: async () => {
      order.value = undefined
      // The new level shows in the user's record.
      void getUserInfo()
      opener.emit('joined')
      await done(t('orderPayResult.Paymentsucceeded'))
    },
  })

  const { busy: ordering, submit: joinVipPay } = useSubmitGuard(
    async (grade: VipGrade, option: VipPeriodOption) => {
      if (!(await mayReplace(grade))) return
      const reply = await attempt(postJoinVipPay({ id: grade.id, period: option.period ?? '' }))
      if (!reply) return
      order.value = { outTradeNo: reply.data?.outTradeNo ?? '', grade, option }
      choosing.value = true
    },
  )

  return { busy: computed(() => busy.value || ordering.value), choosing, bought, joinVipPay, pay }
}
