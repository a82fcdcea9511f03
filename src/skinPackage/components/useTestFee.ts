import { shallowRef } from 'vue'
import { usePayment } from '@/components/payment/usePayment'
import { showToast } from '@/platform/dialogs'
import { attempt, hasCode, type PaymentTypeItem, type RouterReply } from '@/utils/api'
import { apiText } from '@/utils/api/apiRequestMessages'
import type { TestFee } from '@/utils/api/skin'
import { isObject } from '@/utils/isObject'

const isFee = (data: unknown): data is TestFee => isObject(data) && Boolean(data.outTradeNo)

/** The right to a test: the free ones first, then one payment for each. `body` names what is paid for. */
export function useTestFee(body: string) {
  const { busy, pay: payFor, resume } = usePayment()
  /** What the next test costs, once the server has said so. */
  const fee = shallowRef<TestFee>()

  /** Gives the server's answer when the user may test. Nothing when they may not: then it is `fee`, or it has been said. */
  async function ask<Reply extends RouterReply>(check: () => Promise<Reply>): Promise<Reply | undefined> {
    fee.value = undefined
    const reply = await attempt(check())
    if (!reply || hasCode(reply, 0)) return reply
    if (isFee(reply.data)) fee.value = reply.data
    else showToast({ title: reply.msg || reply.message || apiText('api.tryAgain'), duration: 3000 })
    return undefined
  }

  /** Pays for the next test; gives whether it is paid. What was paid before isn't paid again. */
  async function pay({ paymentTypeValue, tradeType }: PaymentTypeItem): Promise<boolean> {
    if (!fee.value) return false
    const { outTradeNo, amount, notifyUrl } = fee.value
    const end = await payFor({
      outTradeNo: outTradeNo ?? '',
      amount: Number(amount),
      callbackUrl: notifyUrl ?? '',
      body,
      payType: paymentTypeValue,
      tradeType,
      scene: 'OTHER',
    })
    const isPaid = end === 'paid' || end === 'settled'
    if (isPaid) showToast({ title: '支付成功', icon: 'success', duration: 1500 })
    else if (end === 'unpaid') showToast({ title: '支付失败', icon: 'error' })
    return isPaid
  }

  return { fee, ask, pay, busy, resume }
}
