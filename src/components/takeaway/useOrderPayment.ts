import { shallowRef } from 'vue'
import { isCode } from '@/common/isCode'
import { orderIn } from '@/components/orders/codes'
import type { OrderState } from '@/components/payment/orderOnce'
import { isUnread, noteArrived } from '@/components/payment/purchases'
import { sayPaid } from '@/components/payment/telling'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { dropMessages } from '@/platform/dialogs'
import { usePage } from '@/platform/pages'
import { attempt, getfoodorder, inBackground, orderNoPayGet, type TakeawayOrder } from '@/utils/api'
import { isPaid, leftToPay, paidBy } from './orderSteps'
import { useTakeawayPayment } from './useTakeawayPayment'

/** How an order stands, for `orderOnce`: by the number that pays it only the mall knows it, which tells no time left. */
export async function stateOf(id: string): Promise<OrderState> {
  const order = orderIn((await orderNoPayGet(id)).data)
  if (!order) return undefined
  if (isCode(order.isPay, 1)) return 'paid'
  if (isCode(order.status, 5, 6, 7)) return 'cancelled'
  return leftToPay(order) ? 'open' : undefined
}

const askWhetherPaid = async ({ id }: TakeawayOrder) => {
  const reply = await getfoodorder(id)
  return { ...reply, data: Boolean(reply.data && isPaid(reply.data)) }
}

/**
 * Pays an order that was placed earlier: `offer` opens the sheet, `pay` is for its button, `renew` reads how it stands.
 * `showPaid` is for what it has read.
 */
export function useOrderPayment(renew: () => unknown) {
  const page = usePage()
  const payment = useTakeawayPayment()
  const orderInfo = shallowRef<TakeawayOrder>()

  /** Orders that the user sees paid: nobody asks any more what became of a payment that was made elsewhere. */
  function showPaid(orders: TakeawayOrder[]) {
    for (const number of orders.filter(isPaid).map(paidBy)) {
      // That an answer got lost, or that the server had failed.
      if (isUnread(number)) dropMessages()
      noteArrived(number)
      sayPaid(page, number)
    }
  }

  function offer(order: TakeawayOrder) {
    orderInfo.value = order
    payment.offer()
  }
  const { busy, submit: pay } = useSubmitGuard(async () => {
    const order = orderInfo.value
    if (!order) return
    const end = await payment.pay(
      paidBy(order),
      order,
      async () => (await attempt(getfoodorder(order.id)))?.data?.paymentPrice,
    )
    // What was refused may have been paid or cancelled elsewhere.
    const isOver = end !== 'unpaid' || (await inBackground(() => askWhetherPaid(order)))?.data
    if (isOver) payment.isPayShow.value = false
    if (end !== 'elsewhere') await renew()
  })

  return { payment, orderInfo, busy, offer, pay, showPaid }
}
