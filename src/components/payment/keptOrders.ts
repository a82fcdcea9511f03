import { ledger } from '@/app/ledger'
import { t } from '@/app/translator'
import { formatDate } from '@/common/date'
import { isCode } from '@/common/isCode'
import { awaitsPayment, isPaid, orderIn } from '@/components/orders/codes'
import { showModal, showToast } from '@/platform/dialogs'
import { attempt, hasCode, inBackground, isUnanswered, orderNoPayGet, shopPayOrderSub } from '@/utils/api'
import { md5Text } from '@/utils/md5'

/**
 * Orders by what they pay for, until their payer has been told that they are paid: whoever goes back, loads the page
 * again or has it open twice gets the same one, for their money may still be on its way.
 */
const kept = ledger<Placed<unknown>>('ordersToPay', { days: 1 })

interface Placed<Order> {
  id: string
  /** Of the order no more than what pays it. */
  order: Order
}

/** Names a bill without telling what is in it, which stays with the server. */
const keyOf = (bill: object) => md5Text(JSON.stringify(bill))

/** Forgets the order of a bill that has what it was made for: the same bill again is another order. */
export const noteUsed = (bill: object) => kept.settle(keyOf(bill))

/** Forgets an order whose payer knows that it is paid: the same again is another order. */
export function noteTold(orderId: string) {
  for (const { id: bill, data } of kept.open()) if (data.id === orderId) kept.settle(bill)
}

/** Whether an order can be paid, or is paid already; nothing when it can't be any more. */
type State = 'open' | 'paid' | undefined

async function ofMall(id: string): Promise<State> {
  const order = orderIn((await orderNoPayGet(id)).data)
  // Refunded or given up, it pays for nothing more.
  if (!order || isCode(order.status, 5, 6)) return undefined
  if (isPaid(order)) return 'paid'
  return awaitsPayment(order) && Number(order.outTime) > 0 ? 'open' : undefined
}

const stateOf = (id: string, ask: (id: string) => Promise<State>) =>
  inBackground(async () => {
    try {
      return await ask(id)
    } catch (failure) {
      // Another one might be paid besides. Paying this one asks what became of it.
      if (isUnanswered(failure)) return 'open'
      throw failure
    }
  })

/**
 * Gives the order for a bill: the former one as long as it holds, else the one that `place` makes. `ask` tells how an
 * order stands that isn't the mall's.
 */
export async function orderOnce<Order>(
  bill: object,
  place: () => Promise<Placed<Order> | undefined>,
  ask = ofMall,
): Promise<{ order: Order; paid: boolean } | undefined> {
  const key = keyOf(bill)
  const former = kept.find(key) as Placed<Order> | undefined
  const state = former && (await stateOf(former.id, ask))
  if (state) return { order: former.order, paid: state === 'paid' }
  const placed = await place()
  if (!placed) return undefined
  // Without its number nobody could pay it, and whoever comes back would get the same.
  if (!placed.id) return void showToast(t('goodsDetail.networkBusy'))
  kept.note(key, placed)
  return { order: placed.order, paid: false }
}

interface CounterOrder {
  id: string
  isPay: string | number
  /** ms; when it was placed. */
  at: number
}

/**
 * The order that pays a shop's bill; nothing when the server refuses it. Whoever never saw that an earlier bill of the
 * same sum is paid hears of it, and decides whether this is another one.
 */
export async function counterOrder(bill: object): Promise<CounterOrder | undefined> {
  const found = await orderOnce<CounterOrder>(bill, async () => {
    const reply = await attempt(shopPayOrderSub({ ...bill }))
    if (!hasCode(reply, 0) || !reply?.data) return undefined
    const { id, isPay } = reply.data
    return { id, order: { id, isPay, at: Date.now() } }
  })
  if (!found?.paid) return found?.order
  const { confirm } = await showModal({
    title: t('orderPayResult.Paymentsucceeded'),
    content: t('shopPay.paidAt', { time: formatDate('mm-dd HH:MM', found.order.at) }),
    confirmText: t('shopPay.payAnother'),
  })
  noteUsed(bill)
  return confirm ? counterOrder(bill) : undefined
}
