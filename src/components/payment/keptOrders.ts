import { awaitsPayment, isPaid, orderIn } from '@/components/orders/codes'
import { getStorage, setStorage } from '@/platform/storage'
import { attempt, hasCode, inBackground, isUnanswered, orderNoPayGet, shopPayOrderSub } from '@/utils/api'

/**
 * Orders by what they pay for, kept on the phone until their payer has been told that they are paid: whoever goes back,
 * loads the page again or has it open twice gets the same one, for their money may still be on its way.
 */
const key = 'ordersToPay'
const lasting = 24 * 60 * 60 * 1000

interface Kept<Order = unknown> {
  bill: string
  id: string
  order: Order
  at: number
}

const kept = () => (getStorage<Kept[]>(key) || []).filter(({ at }) => Date.now() - at < lasting)

/** The payer knows that it is paid: the same again is another order. */
export const noteTold = (orderId: string) =>
  setStorage(
    key,
    kept().filter(({ id }) => id !== orderId),
  )

/** Whether an order can be paid, or is paid already; nothing when it can't be any more. */
async function stateOf(id: string): Promise<'open' | 'paid' | undefined> {
  const reply = await inBackground(async () => {
    try {
      return await orderNoPayGet(id)
    } catch (failure) {
      // Another one might be paid besides. Paying this one asks what became of it.
      if (isUnanswered(failure)) return 'open'
      throw failure
    }
  })
  if (reply === 'open') return reply
  const order = orderIn(reply?.data)
  if (!order) return undefined
  if (isPaid(order)) return 'paid'
  return awaitsPayment(order) && Number(order.outTime) > 0 ? 'open' : undefined
}

/** Gives the order for a bill: the former one as long as it holds, else the one that `place` makes. */
export async function orderOnce<Order>(
  bill: object,
  place: () => Promise<{ id: string; order: Order } | undefined>,
): Promise<{ order: Order; paid: boolean } | undefined> {
  const text = JSON.stringify(bill)
  const former = kept().find((one) => one.bill === text) as Kept<Order> | undefined
  const state = former && (await stateOf(former.id))
  if (state) return { order: former.order, paid: state === 'paid' }
  const placed = await place()
  if (!placed) return undefined
  const others = kept().filter((one) => one.bill !== text)
  setStorage(key, [...others.slice(-9), { ...placed, bill: text, at: Date.now() }])
  return { order: placed.order, paid: false }
}

interface CounterOrder {
  id: string
  isPay: string | number
}

/** The order that pays a shop's bill, or nothing when the server refuses it. */
export const counterOrder = async (bill: object) =>
  (
    await orderOnce(bill, async () => {
      const reply = await attempt(shopPayOrderSub<CounterOrder | null>({ ...bill }))
      return hasCode(reply, 0) && reply?.data ? { id: reply.data.id, order: reply.data } : undefined
    })
  )?.order
