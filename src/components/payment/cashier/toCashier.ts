import { push, type replace } from '@/platform/pages'
import { attempt, type OrderInfo } from '@/utils/api'
import { wholeId } from '../../orders/codes'

/** How a cashier is opened. */
export interface CashierQuery {
  orderId: string
  /** "1": the order is paid, or was when the page was opened. */
  isPay: string
  /** Shows what the price consists of. */
  orderBoxShow: string
  /** Of a pick-up point, and of a bill at the counter. */
  Micro: string
  isShopPay: string
  /** The number by which a consultation is paid. The order kept on this phone tells it, never the address. */
  oid: string
  appoint_id: string
  /** "1": an appointment. */
  is_appoint: string
  shop_id: string
  phpOrderId: string
  /** The stored enrolment follows the payment. */
  isActivity: string
  /** Addresses have them; nothing here reads them. */
  orderNo: string
  isAllow: string
}

/** Who takes the money. Each leads on from a paid order in a way of its own. */
const cashiers = {
  mall: '/shopPackage/pages/pay/index',
  courses: '/microClass/pages/pay/index',
  appointments: '/appointPackage/pages/pay/index',
}
export type Cashier = keyof typeof cashiers

/** An order that is there, by its own number. */
export interface DueOrder {
  id: string | number | undefined
  isPay?: string | number | null
}

interface Way {
  cashier?: Cashier
  open?: typeof push | typeof replace
}

/** Opens the cashier for an order that is there. */
export const toCashier = (
  { id, isPay }: DueOrder,
  more: Partial<CashierQuery> = {},
  { cashier = 'mall', open = push }: Way = {},
) => attempt(open(cashiers[cashier], { isPay, orderId: id, ...more }))

/** The same from a list of orders. A part of an order is paid with the whole. */
export const payOrder = (order: OrderInfo, way?: Way) =>
  toCashier(
    { id: wholeId(order), isPay: order.isPay },
    { orderBoxShow: 'true', Micro: order.afhalenId ? '1' : undefined },
    way,
  )
