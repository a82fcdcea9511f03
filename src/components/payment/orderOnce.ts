import { globalData } from '@/app/globalData'
import { t } from '@/app/translator'
import { sumText } from '@/common/decimal'
import { isCode } from '@/common/isCode'
import { awaitsPayment, isPaid, orderIn } from '@/components/orders/codes'
import { showModal } from '@/platform/dialogs'
import { inBackground, isUnanswered, orderNoPayGet } from '@/utils/api'
import { apiText } from '@/utils/api/apiRequestMessages'
import { showMessage } from '@/utils/api/request'
import { mayBuyAnother, mayBuyBesides } from './doubts'
import {
  beginPurchase,
  isDoubtful,
  lastBegunBy,
  lastWanted,
  letGo,
  nameOf,
  noteArrived,
  purchaseBy,
  type Purchase,
} from './purchases'

/** Whether an order can be paid, or is paid already; nothing when it can't be any more, though money may be on its way. */
export type OrderState = 'open' | 'paid' | 'cancelled' | undefined

/** An order that the server has named. */
export interface PlacedOrder<Order> {
  id: string
  /** The number that it is paid by, if it is known already. */
  outTradeNo?: string | null
  /** No more than what pays it. */
  order: Order
  /** It was there before, and is paid. */
  paid?: boolean
  /** Where its payer goes on, if they have left. */
  onward?: Purchase['onward']
}

interface Wish<Order> extends Pick<Purchase, 'about' | 'firm' | 'isOwed' | 'bought'> {
  /**
   * What it is in its buyer's eyes: goods, variant, package, promotion, the way and place of delivery, the time of a
   * visit, a form's answers; neither price nor coupon.
   */
  wanted: object
  /**
   * Has the server place the order. Nothing, or a refusal: there is none. Without an answer there may be one, and the
   * buyer is asked before another is placed. `former`: an unpaid order that the buyer doesn't want any more.
   */
  place: (former?: string) => Promise<PlacedOrder<Order> | undefined>
  /** How an order stands that isn't the mall's. */
  ask?: (id: string) => Promise<OrderState>
  /** The key of the question whether to order again after a lost answer. */
  question?: string
  /** Says that the server has given no number. */
  sayNoNumber?: () => void
  /** The page stays when the former order is paid: the buyer reads it there, and is asked whether they want another. */
  staysHere?: boolean
}

export interface OnceOrdered<Order> {
  order: Order
  paid: boolean
}

/** How an order of the mall stands. */
async function ofMall(id: string): Promise<OrderState> {
  const order = orderIn((await orderNoPayGet(id)).data)
  if (!order) return undefined
  // Refunded or given up, it pays for nothing more.
  if (isCode(order.status, 5, 6)) return 'cancelled'
  if (isPaid(order)) return 'paid'
  return awaitsPayment(order) && Number(order.outTime) > 0 ? 'open' : undefined
}

export const stateOf = (id: string, ask = ofMall) =>
  inBackground(async () => {
    try {
      const state = await ask(id)
      if (state === 'paid') noteArrived(id)
      return state
    } catch (failure) {
      // Another one might be paid besides. Paying this one asks what became of it.
      if (isUnanswered(failure)) return 'open'
      throw failure
    }
  })

const mayPlaceAgain = async (question: string) =>
  (
    await showModal({
      title: t('shopDetail.Tips'),
      content: t(question),
      confirmText: t('calls.goOn'),
    })
  ).confirm

/**
 * An unpaid order holds the coupon that made it cheaper: whoever orders the same again isn't offered it any more. True
 * for the former one, false for a new one, nothing for neither.
 */
export async function prefersFormer(
  former: number | string | null | undefined,
  price: number | string | null | undefined,
): Promise<boolean | undefined> {
  if (!(Number(former) < Number(price))) return false
  const { confirm, cancel } = await showModal({
    title: t('shopDetail.Tips'),
    content: t('orderConfirm.cheaper', { price: `${globalData.currencySymbol}${sumText(former)}` }),
    confirmText: t('orderConfirm.payFormer'),
    cancelText: t('orderConfirm.orderAnew'),
  })
  return confirm || (cancel ? false : undefined)
}

/** Whether the buyer goes on with their unpaid order: it costs the same, or less and they prefer it. */
async function goesOn(
  { orderId, bought }: Purchase,
  price: Purchase['bought'],
): Promise<boolean | undefined> {
  const [former, now] = [bought?.price, price?.price].map(Number)
  // Whose money may be on its way has to be asked about first, which its cashier does.
  if (isDoubtful(orderId!) || !(former! >= 0 && now! >= 0) || former === now) return true
  return prefersFormer(former, now)
}

/**
 * Gives the order for what somebody buys: the one that they have placed before, as long as it holds and until they have
 * been told that it is paid, or else a new one. Nothing when there is none, or nobody knows.
 */
export async function orderOnce<Order>(wish: Wish<Order>): Promise<OnceOrdered<Order> | undefined> {
  const {
    wanted,
    place,
    ask = ofMall,
    question = 'calls.maybeSent',
    sayNoNumber = () => void showMessage(apiText('api.tryAgain')),
    staysHere,
    ...known
  } = wish
  const name = nameOf(wanted)
  const former = lastWanted<Order>(name)
  const { orderId } = former?.data ?? {}
  let unwanted: string | undefined
  if (former && !orderId && !(await mayPlaceAgain(question))) return undefined
  if (former && orderId) {
    const state = await stateOf(orderId, ask)
    if (state === 'paid') {
      if (!staysHere) return { order: former.data.order!, paid: true }
      if (!(await mayBuyBesides(orderId))) return undefined
    }
    if (!state || state === 'cancelled') {
      // That may have happened while its money was on the way.
      if (!(await mayBuyAnother(orderId))) return undefined
      letGo(orderId)
    }
    if (state === 'open') {
      const same = await goesOn(former.data, known.bought)
      if (same === undefined) return undefined
      if (same) return { order: former.data.order!, paid: false }
      unwanted = orderId
    }
  }

  if (known.about && !(await mayBuyAnother(lastBegunBy(known.about)))) return undefined
  const purchase = beginPurchase({ ...known, wanted: name })
  let placed: PlacedOrder<Order> | undefined
  try {
    placed = await place(unwanted)
  } catch (failure) {
    if (!isUnanswered(failure)) purchase.refused()
    if (failure instanceof Error) throw failure
    return undefined
  }
  if (!placed) return void purchase.refused()
  const { id, outTradeNo, order, onward, paid = false } = placed
  // Without its number nobody could pay it, though it may be there.
  if (!id) return void sayNoNumber()
  purchase.placed({ orderId: id, ...(outTradeNo && { outTradeNo }), order, ...(onward && { onward }) })
  return { order, paid }
}

/** What the cashier of an order has to know that its address doesn't tell: anybody could write that. */
export const placedOrder = <Order>(id = '') => purchaseBy<Order>(id)?.order
