import type { Context } from 'hono'
import { pace, steered } from './orders/life.ts'
import { fen, yuan } from './orders/money.ts'
import { found, Refusal } from './refusal.ts'
import { firm } from './tenant/firm.ts'
import type { User } from './tenant/users.ts'
import { balanceKinds, firmCredit, moveBalance, moveCard, walletOf } from './wallet.ts'
import { part } from './world.ts'

/** Anything that has a payment number. */
export interface Payable {
  no: string
  user: User
  /** Yuan. */
  amount: number
  /** May hold words that steer the payment. */
  message?: string
  /** Ordered by somebody for themselves: no enterprise pays for it. */
  isPrivate?: boolean
  state: () => 'open' | 'paid' | 'closed'
  /** Called once, when the money is there. */
  pay: (way: string) => void
}

/** `PayRequest`, as far as it is read. */
export interface PayRequest {
  amount: number | string
  payType: string | number
  tradeType?: string
  scene?: string
  subScene?: string
  relationId?: string
}

interface Payment {
  id: string
  payable: Payable
  request: PayRequest
  state: 'open' | 'confirmed' | 'done' | 'failed'
  /** When the provider tells the shop. */
  arrivesAt: number
}

const desk = part(() => ({
  payables: new Map<string, Payable>(),
  payments: [] as Payment[],
  settled: [] as { no: string; amount: number; way: string }[],
  /** Numbers of orders that were cancelled before their money came: the shop has to return it. */
  owed: new Set<string>(),
}))

function settle(c: Context, payable: Payable, way: string) {
  const { no, amount } = payable
  desk(c).settled.push({ no, amount, way })
  payable.pay(way)
}

/** All that has been paid for, by whomever. */
export function settledIn(c: Context) {
  receivePayments(c)
  return desk(c).settled
}

/**
 * Has the cashier's requests pay for something that is no order: a card, a membership, a draw. `paid` is called when
 * the money is there.
 */
export function awaitPayment(
  c: Context,
  user: User,
  {
    isOpen = () => true,
    paid,
    ...payable
  }: Pick<Payable, 'no' | 'amount' | 'message'> & { isOpen?: () => boolean; paid?: (way: string) => void },
) {
  let isPaid = false
  desk(c).payables.set(payable.no, {
    ...payable,
    user,
    state: () => (isPaid ? 'paid' : isOpen() ? 'open' : 'closed'),
    pay: (way) => {
      isPaid = true
      paid?.(way)
    },
  })
}

/** Whether the money for a number is there, whatever it was good for. */
export const hasMoney = (c: Context, no: string) =>
  payableBy(c, no)?.state() === 'paid' || desk(c).owed.has(no)

export const payableBy = (c: Context, no: string) => desk(c).payables.get(no)

const cardBy = (c: Context, user: User, cardId?: string) =>
  found(
    walletOf(c, user.id).cards.find(({ id }) => id === cardId),
    '充值卡不存在',
  )

/** What the shop settles itself takes from here. */
function takeFrom(
  c: Context,
  way: string,
  { user, no, isPrivate }: Payable,
  amount: number,
  cardId?: string,
) {
  if (way === '3') {
    if (walletOf(c, user.id).balance < amount) throw new Refusal('余额不足')
    moveBalance(c, user.id, -amount, { type: balanceKinds.order, desc: '订单支付', refId: no })
  } else if (way === '4') {
    const card = cardBy(c, user, cardId)
    if (card.left < amount) throw new Refusal('充值卡余额不足')
    moveCard(card, -amount, '充值卡支付')
  } else if (way === '10') {
    if (isPrivate) throw new Refusal('个人订单不能使用企业信用额')
    const credit = firmCredit(c)
    const left = fen(credit.amount) - fen(credit.billAmount) - fen(credit.pendingAmount)
    if (user.enterpriseId !== firm.id || left < amount) throw new Refusal('企业信用额不足')
    credit.pendingAmount = yuan(fen(credit.pendingAmount) + amount)
  }
}

/** With a sub-scene the provider only fills up the balance or the card, which then pays for all. */
const fillsUp = ({ scene, subScene }: PayRequest) =>
  subScene === 'ORDER' ? { INVEST: '3', RECHARGE_CARD_RECHARGE: '4' }[scene ?? ''] : undefined

/** What the provider is to be paid: never more than the price, and no less than what is missing. */
function dueFrom(c: Context, payable: Payable, request: PayRequest) {
  const price = fen(payable.amount)
  const way = fillsUp(request)
  if (!way) return price
  return (
    price -
    (way === '3' ? walletOf(c, payable.user.id).balance : cardBy(c, payable.user, request.relationId).left)
  )
}

/** Starts a payment. The reply is what the phone goes on with, or true when there is nothing left to do. */
export function startPayment(c: Context, payable: Payable, request: PayRequest) {
  if (payable.state() === 'paid') throw new Refusal('订单已支付，请勿重复付款')
  if (payable.state() === 'closed') throw new Refusal('订单已取消，请重新下单')
  if (fen(request.amount) !== dueFrom(c, payable, request)) throw new Refusal('支付金额与订单不符')
  const way = String(request.payType)
  if (!payable.amount || ['3', '4', '10'].includes(way)) {
    if (payable.amount) takeFrom(c, way, payable, fen(payable.amount), request.relationId)
    settle(c, payable, way)
    return true
  }
  const payment: Payment = { id: crypto.randomUUID(), payable, request, state: 'open', arrivesAt: Infinity }
  desk(c).payments.push(payment)
  const confirmation = `/sandbox/provider/${payment.id}`
  return way === '15' && request.tradeType === 'APP_ZFB'
    ? { codeUrl: new URL(confirmation, c.req.url).href }
    : { sandbox: true, notifyUrl: confirmation }
}

/** The user has agreed at the provider's, who answers whether they can pay. `outcome` chooses what happens. */
export function confirmPayment(c: Context, paymentId: string, outcome?: string): boolean {
  const payment = desk(c).payments.find(({ id }) => id === paymentId)
  if (payment?.state !== 'open') return false
  const { fails, late } = steered(payment.payable.message ?? '')
  const isRefused = outcome ? outcome === 'failed' : fails
  // The provider doesn't know which orders have been cancelled.
  payment.state = isRefused || payment.payable.state() === 'paid' ? 'failed' : 'confirmed'
  payment.arrivesAt = Date.now() + ((outcome ? outcome === 'late' : late) ? pace.late : 0)
  receivePayments(c)
  return payment.state !== 'failed'
}

/** Money that has arrived by now. What something has been paid for already goes back to the provider. */
export function receivePayments(c: Context) {
  for (const payment of desk(c).payments) {
    if (payment.state !== 'confirmed' || Date.now() < payment.arrivesAt) continue
    const { payable, request } = payment
    payment.state = 'done'
    if (payable.state() === 'paid') continue
    const way = fillsUp(request)
    if (payable.state() === 'closed' && !way) {
      desk(c).owed.add(payable.no)
      desk(c).settled.push({ no: payable.no, amount: payable.amount, way: String(request.payType) })
      continue
    }
    if (way) {
      const price = fen(payable.amount)
      const amount = fen(request.amount)
      const card = way === '4' ? cardBy(c, payable.user, request.relationId) : undefined
      if (card) moveCard(card, amount, '充值')
      else moveBalance(c, payable.user.id, amount, { type: balanceKinds.topUp, desc: '余额充值' })
      // Some of it may have been spent meanwhile.
      const isOver = payable.state() === 'closed'
      if (isOver || (card?.left ?? walletOf(c, payable.user.id).balance) < price) continue
      takeFrom(c, way, payable, price, request.relationId)
    }
    settle(c, payable, way ?? String(request.payType))
  }
}
