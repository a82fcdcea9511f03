import { shallowRef } from 'vue'
import { forgetPurchase, purchasesAbout } from '@/components/payment/purchases'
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
import { getReports, type ReportsAsked, type TestFee } from '@/utils/api/skin'
import { isObject } from '@/utils/isObject'
import type { paidTests } from './paidTests'

const isFee = (data: unknown): data is TestFee => isObject(data) && Boolean(data.outTradeNo)

interface PaidFor {
  /** Names what is paid for. */
  body: string
  /** Keeps what is paid until it has led to a report, by the number that `numberOf` reads. */
  tests: typeof paidTests
  numberOf: (fee: TestFee) => unknown
  /** The list in which the reports stand. */
  reports: Pick<ReportsAsked, 'type' | 'new'>
}

/** The right to a test: the free ones first, then one payment for each. */
export function useTestFee({ body, tests, numberOf, reports }: PaidFor) {
  const { pay: payFor, endOfEarlier } = usePayment()
  /** What the next test costs, once the server has said so. */
  const fee = shallowRef<TestFee>()
  /** Payments whose test nobody has got yet. */
  const ownBegun = () => purchasesAbout<{ test: string }>(body)

  /** Whoever left while they paid, or never got the answer, has their test all the same. */
  async function recall() {
    for (const { outTradeNo = '', order } of ownBegun()) {
      if ((await inBackground(() => getOrderstatus(outTradeNo)))?.data !== true) continue
      tests.note(order!.test, {})
      forgetPurchase(outTradeNo)
    }
  }

  /** Gives the server's answer when the user may test. Nothing when they may not: then it is `fee`, or it has been said. */
  async function ask<Reply extends RouterReply>(check: () => Promise<Reply>): Promise<Reply | undefined> {
    fee.value = undefined
    const reply = await attempt(check())
    if (!reply) return undefined
    if (hasCode(reply, 0)) {
      // The server knows of the payments itself.
      for (const { outTradeNo } of ownBegun()) forgetPurchase(outTradeNo)
      return reply
    }
    if (isFee(reply.data)) {
      await recall()
      fee.value = reply.data
    } else showToast({ title: reply.msg || reply.message || apiText('api.tryAgain'), duration: 3000 })
    return undefined
  }

  /** Whether a report has been made since, though its answer got lost. */
  async function hasReport(since: number) {
    const reply = await inBackground(() => getReports({ ...reports, page: 1, limit: 1 }))
    // Both clocks count in seconds.
    return Number(reply?.data?.list?.[0]?.add_time) * 1000 > since - 3000
  }

  /**
   * The number of the test that the user makes instead of paying. Where the server asks for the money of that very one,
   * it hasn't heard of the payment yet; another one holds until it has led to a report.
   */
  async function paidInstead(): Promise<string | undefined> {
    const open = tests.open()
    const asked = String(numberOf(fee.value!))
    if (open.some(({ id }) => id === asked)) return asked
    for (const { id, data } of open) {
      if (data.refused) continue
      if (!data.sent || !(await hasReport(data.sent))) return id
      tests.settle(id)
    }
    return undefined
  }

  function credit(test: string) {
    tests.note(test, {})
    showToast({ title: '支付成功', icon: 'success', duration: 1500 })
    return test
  }

  /**
   * How a payment ended that had begun before, with the test that it has paid for; nothing when another may be made. The
   * server may ask for the money by a new number each time.
   */
  async function earlierPayment(number: string): Promise<{ test?: string } | undefined> {
    for (const { outTradeNo = '', order } of ownBegun()) {
      const end = outTradeNo === number ? undefined : await endOfEarlier(outTradeNo)
      if (end === 'left') return {}
      if (!end) continue
      forgetPurchase(outTradeNo)
      return { test: credit(order!.test) }
    }
    return undefined
  }

  /** Pays for the next test; gives the number of the one that is paid. What was paid before isn't paid again. */
  async function pay({ paymentTypeValue, tradeType }: PaymentTypeItem): Promise<string | undefined> {
    if (!fee.value) return undefined
    const { outTradeNo, amount, notifyUrl } = fee.value
    const number = outTradeNo ?? ''
    const test = String(numberOf(fee.value))
    const earlier = await earlierPayment(number)
    if (earlier) return earlier.test
    const end = await payFor(
      {
        outTradeNo: number,
        amount: Number(amount),
        callbackUrl: notifyUrl ?? '',
        body,
        payType: paymentTypeValue,
        tradeType,
        scene: 'OTHER',
      },
      { about: body, order: { test }, isOwed: true },
    )
    const isPaid = end === 'paid' || end === 'settled'
    if (end === 'unpaid') showToast({ title: '支付失败', icon: 'error' })
    if (!isPaid) return undefined
    forgetPurchase(number)
    return credit(test)
  }

  return { fee, ask, paidInstead, pay }
}
