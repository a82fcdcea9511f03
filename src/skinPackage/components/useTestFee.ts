import { shallowRef } from 'vue'
import { ledger } from '@/app/ledger'
import { usePayment } from '@/components/payment/usePayment'
import { showToast } from '@/platform/dialogs'
import {
  attempt,
  getOrderstatus,
  hasCode,
  inBackground,
  type PaymentTypeItem,
  type RouterReply,
} from '@/utils/api'
import { apiText } from '@/utils/api/apiRequestMessages'
import type { TestFee } from '@/utils/api/skin'
import { isObject } from '@/utils/isObject'
import type { paidTests } from './paidTests'

const isFee = (data: unknown): data is TestFee => isObject(data) && Boolean(data.outTradeNo)

/** Payments whose end nobody has seen, by their numbers, with the test that each is for. */
const begun = ledger<{ body: string; test: string }>('testPayments', { days: 30 })

/**
 * The right to a test: the free ones first, then one payment for each. `body` names what is paid for. `tests` keeps what
 * is paid until it has led to a report, by the number that `numberOf` reads.
 */
export function useTestFee(body: string, tests: typeof paidTests, numberOf: (fee: TestFee) => unknown) {
  const { pay: payFor } = usePayment()
  /** What the next test costs, once the server has said so. */
  const fee = shallowRef<TestFee>()
  const ownBegun = () => begun.open().filter(({ data }) => data.body === body)

  /** Whoever left while they paid, or never got the answer, has their test all the same. */
  async function recall() {
    for (const { id, data } of ownBegun()) {
      if ((await inBackground(() => getOrderstatus(id)))?.data !== true) continue
      tests.note(data.test, {})
      begun.settle(id)
    }
  }

  /** Gives the server's answer when the user may test. Nothing when they may not: then it is `fee`, or it has been said. */
  async function ask<Reply extends RouterReply>(check: () => Promise<Reply>): Promise<Reply | undefined> {
    fee.value = undefined
    const reply = await attempt(check())
    if (!reply) return undefined
    if (hasCode(reply, 0)) {
      // The server knows of the payments itself.
      for (const { id } of ownBegun()) begun.settle(id)
      return reply
    }
    if (isFee(reply.data)) {
      await recall()
      fee.value = reply.data
    } else showToast({ title: reply.msg || reply.message || apiText('api.tryAgain'), duration: 3000 })
    return undefined
  }

  /** The number of the test that the user makes instead of paying: that very one, or another one that still holds. */
  const paidInstead = () =>
    tests.open().find(({ id, data }) => id === String(numberOf(fee.value!)) || !data.refused)?.id

  /** Pays for the next test; gives whether it is paid. What was paid before isn't paid again. */
  async function pay({ paymentTypeValue, tradeType }: PaymentTypeItem): Promise<boolean> {
    if (!fee.value) return false
    const { outTradeNo, amount, notifyUrl } = fee.value
    const number = outTradeNo ?? ''
    const test = String(numberOf(fee.value))
    const forget = begun.note(number, { body, test })
    const end = await payFor({
      outTradeNo: number,
      amount: Number(amount),
      callbackUrl: notifyUrl ?? '',
      body,
      payType: paymentTypeValue,
      tradeType,
      scene: 'OTHER',
    })
    const isPaid = end === 'paid' || end === 'settled'
    if (isPaid) {
      tests.note(test, {})
      showToast({ title: '支付成功', icon: 'success', duration: 1500 })
    } else if (end === 'unpaid') showToast({ title: '支付失败', icon: 'error' })
    if (isPaid || end === 'unpaid' || end === 'refused') forget()
    return isPaid
  }

  return { fee, ask, paidInstead, pay }
}
