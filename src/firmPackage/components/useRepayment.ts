import { computed, ref, shallowRef } from 'vue'
import { t } from '@/app/translator'
import { accSub } from '@/common/decimal'
import { readBalance } from '@/components/payment/balance'
import { isWay, offeredWays, type OfferedWay } from '@/components/payment/paymentTypes'
import { deliver, noteBegun, noteEnded, notePaid, openRepayment } from '@/components/payment/repayments'
import { usePayment } from '@/components/payment/usePayment'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { onShow } from '@/platform/pages'
import {
  attempt,
  creditsPay,
  getCreditsDetail,
  isSessionRefused,
  isUnanswered,
  isUnsent,
  setRepay,
  type CreditBillRecord,
} from '@/utils/api'
import { canRepay, dueOf, stateOf } from './bills'

/** A transfer is looked at by nobody here, and credit can't repay credit. */
const leftOut = [0, 10]
const balanceWay = 3
/** Balance and recharge card: the server's answer is the payment. */
const settledByServer = [balanceWay, 4]

/**
 * Repays what is left of a bill. The server takes the money first, and marks the bill repaid when it is told to: only
 * that is repeated once the money is there.
 */
export function useRepayment({
  ways: only,
  done,
}: {
  /** The only payment ways that the page offers; all when missing. */
  ways?: number[]
  /** The bill is repaid, or was already. */
  done: (billId: string) => unknown
}) {
  const offered = shallowRef<OfferedWay[]>([])
  const balance = ref(0)
  const bill = shallowRef<CreditBillRecord>()
  const chosen = ref<string>()
  const show = ref(false)
  const payment = usePayment()
  const due = computed(() => dueOf(bill.value ?? {}))

  const ways = computed(() =>
    offered.value.map((way) => ({ ...way, disabled: isWay(way, balanceWay) && balance.value < due.value })),
  )
  const chosenWay = () => ways.value.find(({ id, disabled }) => id === chosen.value && !disabled)

  async function readWays() {
    const found = await offeredWays({}, ...leftOut)
    if (found) offered.value = only ? found.filter((way) => isWay(way, ...only)) : found
    balance.value = (await readBalance()) ?? balance.value
  }

  async function finish(billId: string) {
    showToast({ title: t('creditsSum.repaymentSuccess'), icon: 'success', duration: 2000 })
    show.value = false
    await done(billId)
  }

  /** Has a bill marked repaid whose money is there. */
  async function complete(current: CreditBillRecord) {
    await attempt(deliver(current.id))
    // It may have been delivered elsewhere meanwhile.
    if (!openRepayment(current.id)) await finish(current.id)
    // A refusal has been shown. The bill may be marked already, and only the answer got lost.
    else await isStillDue(current)
  }

  /** Completes what is paid for already, also when the answer that said so got lost, and gives whether it was. */
  async function completeEarlier(current: CreditBillRecord): Promise<boolean> {
    const { id } = current
    const earlier = openRepayment(id)
    if (earlier?.paid) {
      await complete(current)
      return true
    }
    if (earlier?.balance === undefined) return false
    const left = await readBalance()
    if (left === undefined) return false
    balance.value = left
    // Exactly its sum is missing; it may have gone elsewhere, which the server knows.
    if (accSub(earlier.balance, left) !== earlier.amount) return false
    try {
      await setRepay(id)
    } catch (failure) {
      if (failure instanceof Error) throw failure
      if (isUnanswered(failure) || isUnsent(failure)) notePaid(id)
      // Refused: from now on the user is asked. An ended session says nothing of the money.
      else if (!isSessionRefused(failure)) noteBegun(id, earlier.amount)
      return true
    }
    noteEnded(id)
    await finish(id)
    return true
  }

  /** Asks about an earlier payment whose end nobody has told, and gives whether to pay. */
  async function mayPay(billId: string): Promise<boolean> {
    if (!openRepayment(billId)) return true
    const { confirm, cancel } = await showModal({
      title: t('bagDetail.tips'),
      content: t('repayment.unconfirmed'),
      confirmText: t('repayment.payAgain'),
      cancelText: t('repayment.havePaid'),
    })
    // The server knows whether it has the money.
    if (cancel && (await attempt(setRepay(billId)))) {
      noteEnded(billId)
      await finish(billId)
    }
    return confirm
  }

  /** The bill as it is now: somebody else of the enterprise may have repaid it. */
  async function isStillDue({ id }: CreditBillRecord): Promise<boolean> {
    const fresh = (await attempt(getCreditsDetail(id)))?.data
    if (!fresh) return false
    const shown = due.value
    bill.value = { ...fresh, id }
    // The user is to see what they pay.
    if (canRepay(fresh)) {
      if (due.value !== shown) showToast(t('repayment.changed'))
      return due.value === shown
    }
    const isOverdue = stateOf(fresh) === 'overdue'
    if (!isOverdue) noteEnded(id)
    showToast(t(isOverdue ? 'creditsSum.beOverdue' : 'creditsSum.settled'))
    show.value = false
    await done(id)
    return false
  }

  const { busy, submit: unifiedOrder } = useSubmitGuard(async () => {
    const current = bill.value
    if (!current) return
    const { id } = current
    if (await completeEarlier(current)) return
    const way = chosenWay()
    if (!way) return showToast({ title: t('creditsSum.selectPay'), duration: 2000 })
    if (!(await isStillDue(current)) || !(await mayPay(id))) return

    const amount = due.value
    const before = isWay(way, balanceWay) ? await readBalance() : undefined
    if (isWay(way, balanceWay) && before === undefined) return
    // The back key closes the sheet while the bill is looked at.
    if (!show.value) return
    const former = openRepayment(id)
    noteBegun(id, amount, before)
    const { paymentTypeValue: payType, tradeType } = way
    const end = await payment.payWith({
      payType,
      tradeType,
      bought: { name: t('creditsSum.repaymentSuccess'), price: amount },
      async post() {
        const reply = await creditsPay({ paymentType: payType, amount, durationId: id, tradeType })
        if (isWay(way, ...settledByServer)) notePaid(id)
        if (before !== undefined) balance.value = accSub(before, amount)
        return reply
      },
      // The phone's word holds, also for a user who has left the page meanwhile. The server may hear of the money later.
      confirm() {
        notePaid(id)
        return async () => ({ code: 0, data: Boolean(await deliver(id)) || !openRepayment(id) })
      },
    })
    elsewhere = end === 'elsewhere'
    // A wallet that says "cancelled" may have taken the money all the same, now or the last time: the user is asked.
    if (end === 'refused' && !former) noteEnded(id)
    const isThere = end === 'settled' || end === 'paid' || (end !== 'unknown' && openRepayment(id)?.paid)
    if (isThere) await complete(current)
  })

  /** A bill is being paid on a web page, of which only the server or the user can tell how it ended. */
  let elsewhere = false
  onShow(async () => {
    const current = elsewhere && bill.value
    elsewhere = false
    if (!current || !openRepayment(current.id)) return
    if (!(await isStillDue(current)) || !(await mayPay(current.id))) return
    noteEnded(current.id)
    await unifiedOrder()
  })

  /** Opens the sheet for a bill. What is paid for already is only marked repaid. */
  const { submit: wxRepay } = useSubmitGuard(async (one: CreditBillRecord) => {
    if (busy.value) return
    bill.value = one
    if (await completeEarlier(one)) return
    // What the last bill was paid with may not do for this one.
    if (!chosenWay()) chosen.value = undefined
    show.value = true
  })

  return { ways, chosen, show, due, busy, readWays, wxRepay, unifiedOrder }
}

export type RepaymentState = ReturnType<typeof useRepayment>
