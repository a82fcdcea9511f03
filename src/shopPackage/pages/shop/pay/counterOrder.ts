import { awaitsPayment, isPaid, orderIn } from '@/components/orders/codes'
import { attempt, inBackground, orderNoPayGet, shopPayOrderSub, type OrderInfo } from '@/utils/api'

export interface Bill {
  amount: string
  remark: string
  shopId: string
}

interface CounterOrder {
  id: string
  isPay: string | number
}

const holds = (order: OrderInfo) => isPaid(order) || (awaitsPayment(order) && Number(order.outTime) > 0)

/**
 * Gives the order that pays a bill, or nothing when the server refuses it. Whoever comes back from the cashier and pays
 * the same bill again gets the same order, as long as it holds: their money may still be on its way.
 */
export function useCounterOrder() {
  let former: (CounterOrder & { bill: string }) | undefined

  return async (bill: Bill): Promise<CounterOrder | undefined> => {
    const text = JSON.stringify(bill)
    if (former?.bill === text) {
      const { id } = former
      const order = orderIn((await inBackground(() => orderNoPayGet(id)))?.data)
      if (order && holds(order)) return former
    }
    const reply = await attempt(shopPayOrderSub<CounterOrder | null>({ ...bill }))
    if (Number(reply?.code) !== 0 || !reply?.data) return undefined
    former = { ...reply.data, bill: text }
    return former
  }
}
