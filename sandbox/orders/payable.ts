/*
 * Adapts a purchase to what the payments ask for, reading its state anew on each call because the
 * deadline may have passed since.
 */
import type { Context } from 'hono'
import type { Payable } from '../payments.ts'
import type { User } from '../tenant/users.ts'
import { pay } from './book.ts'
import type { Purchase } from './purchase.ts'

/** A purchase as the payments see it. */
export const purchasePayable = (c: Context, user: User, purchase: Purchase): Payable => ({
  no: purchase.orderNo,
  user,
  amount: purchase.amounts.paymentPrice,
  message: purchase.userMessage,
  isPrivate: !purchase.firmId,
  state: () => {
    // Comes first, since a paid purchase would otherwise look closed: its orders have left status
    // '0'.
    if (purchase.paidAt) return 'paid'
    return purchase.paymentType === '0' ||
      Date.now() >= purchase.payBy ||
      purchase.orders.some(({ status }) => status !== '0')
      ? 'closed'
      : 'open'
  },
  pay: (way) => pay(c, user, purchase, way),
})
