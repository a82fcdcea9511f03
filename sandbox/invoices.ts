/*
 * Lets a user ask for invoices on paid orders and lists those asked for. Each user's list is
 * seeded from old orders at first access and kept newest first. No status is stored: statusOf
 * derives it from the clock and the title, and invoiceable uses it to decide which orders are
 * open, which in turn limits what ask accepts.
 */
import type { Context } from 'hono'
import { afterSalesOf, ordersOf, type Entry } from './orders/book.ts'
import { fen, sum, yuan } from './orders/money.ts'
import { found, Refusal } from './refusal.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import type { User } from './tenant/users.ts'
import { part } from './world.ts'

interface Invoice {
  id: string
  orderIds: string[]
  invoiceTitle: string
  amount: number
  email: string
  userPhone: string
  /**
   * When it was asked for, in milliseconds; status and giveTime are both reckoned from it.
   */
  at: number
}

export interface Application {
  invoiceTitle?: string
  taxpayerNo?: string
  ownerType?: number
  invoiceType?: number
  invoiceContent?: string
  userPhone?: string
  email?: string
  bankAddr?: string
  registerPhone?: string
  bank?: string
  bankAccount?: string
  orderIds?: string[]
}

/** Somebody makes them out within half a minute. A title with 驳回 is turned down. */
const pace = 30_000
/**
 * Asked for at 12:00:00, an invoice stays 0 until 12:00:30, then turns 2 if the title contains 驳回
 * and 1 otherwise.
 */
const statusOf = ({ at, invoiceTitle }: Invoice) =>
  Date.now() < at + pace ? 0 : invoiceTitle.includes('驳回') ? 2 : 1

const book = part(() => ({ users: new Map<string, Invoice[]>(), count: 0 }))

const day = 86_400_000

/** What was asked for before this run: on the oldest orders. */
function former(c: Context, user: User): Invoice[] {
  const old = ordersOf(c, user).filter(
    ({ order }) => order.status === '3' && order.receivedAt! < Date.now() - 50 * day,
  )
  // Reserves the numbers first, then counts down: three old orders on a fresh book get 7003, 7002
  // and 7001, so the front of the list has the highest. The first one's title makes it a refused
  // one.
  const count = (book(c).count += old.length)
  return old.map(({ purchase, order }, at) => ({
    id: id('other', 7000 + count - at),
    orderIds: [order.id],
    invoiceTitle: at ? '广州木棉里商贸有限公司' : '个人（抬头有误，驳回）',
    amount: order.amounts.paymentPrice,
    email: 'hello@example.com',
    userPhone: user.phone,
    at: purchase.createdAt + 3 * day,
  }))
}

/** The newest first. */
function invoicesOf(c: Context, user: User): Invoice[] {
  const { users } = book(c)
  if (!users.has(user.id)) users.set(user.id, former(c, user))
  return users.get(user.id)!
}

export const invoiceRecords = (c: Context, user: User) =>
  invoicesOf(c, user).map((invoice) => {
    const status = statusOf(invoice)
    const { orderIds: _, at, ...record } = invoice
    return {
      ...record,
      status,
      createTime: timeText(at),
      giveTime: status === 1 ? timeText(at + pace) : null,
    }
  })

/** What was paid for an order and not given back. */
function amountOf(c: Context, user: User, { order }: Entry): number {
  const back = afterSalesOf(c, user).filter(({ orderId }) => orderId === order.id)
  // Subtracts in fen and converts once at the end, so that float fractions don't creep into the
  // amount.
  return yuan(fen(order.amounts.paymentPrice) - sum(back.map(({ refundAmount }) => fen(refundAmount))))
}

/** Paid orders without an invoice; one that was turned down can be asked for again. */
export function invoiceable(c: Context, user: User) {
  // Pending invoices block their orders as completed ones do; just a status of 2 frees them.
  const taken = invoicesOf(c, user)
    .filter((one) => statusOf(one) !== 2)
    .flatMap(({ orderIds }) => orderIds)
  return ordersOf(c, user)
    .filter(({ order }) => ['1', '2', '3', '11'].includes(order.status) && !taken.includes(order.id))
    .map((entry) => ({
      id: `invoice-${entry.order.id}`,
      orderId: entry.order.id,
      orderNo: entry.order.orderNo,
      productName: entry.order.items.map(({ spuName }) => spuName).join('、'),
      amount: amountOf(c, user, entry),
    }))
}

function check(application: Application) {
  const { invoiceTitle, ownerType, taxpayerNo, invoiceType, userPhone, email } = application
  if (!invoiceTitle?.trim()) throw new Refusal('请填写发票抬头')
  if (ownerType === 2 && !taxpayerNo) throw new Refusal('请填写税号')
  const { bankAddr, registerPhone, bank, bankAccount } = application
  // Type 2 demands owner type 2 as well as all four bank and registration details.
  if (invoiceType === 2 && !(ownerType === 2 && bankAddr && registerPhone && bank && bankAccount))
    throw new Refusal('专用发票需要完整的企业开票信息')
  if (!userPhone && !email) throw new Refusal('请填写收件人手机号或者邮箱')
}

export function ask(c: Context, user: User, application: Application) {
  check(application)
  const open = invoiceable(c, user)
  // Removes repeated ids first, or an order named twice would be counted twice in the amount.
  const orders = [...new Set(application.orderIds)].map((orderId) =>
    found(
      open.find((one) => one.orderId === orderId),
      '订单已申请过发票或不能开票',
    ),
  )
  const amount = yuan(sum(orders.map((one) => fen(one.amount))))
  // Stops an order refunded in full, and a request that names no orders.
  if (!(amount > 0)) throw new Refusal('发票申请金额不能为0')
  // Goes to the front to keep the newest first. From here on invoiceable leaves these orders out.
  invoicesOf(c, user).unshift({
    id: id('other', 7000 + ++book(c).count),
    orderIds: orders.map(({ orderId }) => orderId),
    invoiceTitle: application.invoiceTitle!,
    amount,
    email: application.email ?? '',
    userPhone: application.userPhone ?? '',
    at: Date.now(),
  })
}
