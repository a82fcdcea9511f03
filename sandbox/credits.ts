/*
 * Keeps the credit account of one firm: made-up bills of past months, a current bill worked out on
 * every call, and orders not yet billed. Repaying takes two steps. payBill registers a payment
 * whose callback sets isPaid, and settleBill then marks the bill settled, which it refuses before
 * the money has come. Users of other firms are refused, except by creditOf, which answers null.
 */
import type { Context } from 'hono'
import { purchasesOf } from './orders/book.ts'
import { fen, yuan } from './orders/money.ts'
import { awaitPayment, payableBy, startPayment } from './payments.ts'
import { found, Refusal } from './refusal.ts'
import { firm } from './tenant/firm.ts'
import { id } from './tenant/ids.ts'
import { timeText } from './tenant/time.ts'
import type { User } from './tenant/users.ts'
import { firmCredit, unbilledCredit } from './wallet.ts'
import { part } from './world.ts'

interface CreditOrder {
  id: string
  createDay: string
  orderNo: string
  spuName: string
  /** Yuan. */
  amount: number
  refundAmount: number
}

interface Bill {
  id: string
  name: string
  beginDay: string
  repaymentDay: string
  billAmount: number
  repaymentAmount: number
  /** 0 unpaid, 2 partly repaid, 1 settled, -1 overdue. */
  status: number
  orders: CreditOrder[]
  /** Money for it has come. */
  isPaid?: true
}

const goods = '节日礼盒 办公用纸 会议茶歇 手冲咖啡豆 绿植租摆 员工生日蛋糕 矿泉水 打印耗材 急救药箱'.split(
  ' ',
)

/** A day of the month that lies so many months back. */
function dayOf(monthsBack: number, day: number) {
  // Date carries months below 0 or above 11 into the neighbouring year: two months back from
  // January is month -2, last November. Noon leaves hours of room on either side before the date
  // could slip.
  const today = new Date()
  return timeText(new Date(today.getFullYear(), today.getMonth() - monthsBack, day, 12).getTime()).slice(
    0,
    10,
  )
}

/** Orders that come to an amount, the newest first. */
function ordersFor(amount: number, count: number, monthsBack: number): CreditOrder[] {
  // Shares are whole fen, and the first order takes the remainder so that the sum is exact: 100.03
  // over 5 gives 20.03 and four times 20.00.
  const each = Math.floor(fen(amount) / count)
  return Array.from({ length: count }, (_, index) => {
    // This month ends today.
    const day = monthsBack ? 28 - index * 2 : Math.max(1, new Date().getDate() - index)
    // Past months count down from the 28th in twos, which fits February too. In this month, days
    // that would fall before the 1st are held there: on the 3rd, the orders get days 3, 2, 1, 1
    // and so on.
    const createDay = dayOf(monthsBack, day)
    return {
      id: id('other', 650_000 + monthsBack * 100 + index),
      createDay,
      orderNo: `${createDay.replaceAll('-', '')}${String(700_100 + index * 37)}`,
      spuName: goods[(index + monthsBack) % goods.length]!,
      amount: yuan(index ? each : fen(amount) - each * (count - 1)),
      refundAmount: index === 1 ? 20 : 0,
    }
  })
}

function bill(monthsBack: number, billAmount: number, repaymentAmount: number, status: number): Bill {
  // A bill covers the month from this day and is due on the 10th of the next, hence monthsBack - 1
  // below.
  const beginDay = dayOf(monthsBack, 1)
  return {
    id: id('other', 6500 + monthsBack),
    name: `${beginDay.slice(0, 4)}年${Number(beginDay.slice(5, 7))}月账单`,
    beginDay,
    repaymentDay: dayOf(monthsBack - 1, 10),
    billAmount,
    repaymentAmount,
    status,
    orders: ordersFor(billAmount, monthsBack ? 5 : 13, monthsBack),
  }
}

/** The newest first. */
const bills = part(() => [
  bill(1, 1268.4, 0, 0),
  bill(2, 3960.3, 1910.1, 2),
  bill(3, 860, 0, -1),
  ...Array.from({ length: 10 }, (_, index) => bill(4 + index, 900 + index * 120.5, 900 + index * 120.5, 1)),
])

const unbilled = part(() => ordersFor(unbilledCredit, 12, 0))

/** The current one grows with what is bought. */
const currentBill = (c: Context) => {
  const { billAmount } = firmCredit(c)
  // Built anew each time, so the orders add up to the present billAmount. Changes made to this
  // object would be lost; the bills that can be repaid are those stored in bills.
  return { ...bill(0, billAmount, 0, 0), ...firmCredit(c) }
}

function ofFirm(user: User) {
  if (user.enterpriseId !== firm.id) throw new Refusal('您的企业暂无授信额度')
}

export const creditOf = (c: Context, user: User, asked: string) => {
  if (user.enterpriseId !== firm.id || asked !== firm.id) return null
  const { orders: _, ...current } = currentBill(c)
  return current
}

export function pastBills(c: Context, user: User) {
  ofFirm(user)
  // These are copies, so the stored bills keep their orders; JSON leaves out a property that is
  // undefined.
  return bills(c).map((one) => ({ ...one, orders: undefined }))
}

export const allBills = (c: Context, user: User) => {
  ofFirm(user)
  return [currentBill(c), ...bills(c)]
}

export const billBy = (c: Context, user: User, billId: string) =>
  found(
    allBills(c, user).find((one) => one.id === billId),
    '账单不存在',
  )

export function unbilledOrders(c: Context, user: User): CreditOrder[] {
  ofFirm(user)
  // The user's own purchases come before the made-up orders, each named after the first item of
  // its first order.
  const own = purchasesOf(c, user)
    .filter(({ paymentType, paidAt }) => paymentType === '10' && paidAt)
    .map(({ id, orderNo, paidAt, orders, amounts }) => ({
      id,
      orderNo,
      createDay: timeText(paidAt!).slice(0, 10),
      spuName: orders[0]?.items[0]?.spuName ?? '',
      amount: amounts.paymentPrice,
      refundAmount: 0,
    }))
  return [...own, ...unbilled(c)]
}

interface Repayment {
  paymentType: string | number
  amount: number | string
  durationId: string
  tradeType?: string
}

/** Takes the money; the client says itself that the bill is repaid. */
export function payBill(c: Context, user: User, request: Repayment) {
  const { paymentType, amount, durationId, tradeType } = request
  // Refuses other firms and unknown bills first. The current bill passes, but isn't in bills, so
  // the second search gives it a message of its own.
  billBy(c, user, durationId)
  const one = found(
    bills(c).find(({ id }) => id === durationId),
    '本期账单尚未出账',
  )
  if (one.status !== 0 && one.status !== 2) throw new Refusal('该账单不能还款')
  // Only the whole remainder is accepted: for the bill of 3960.30 with 1910.10 repaid, that is
  // 2050.20.
  const due = fen(one.billAmount) - fen(one.repaymentAmount)
  if (fen(amount) !== due) throw new Refusal('还款金额与账单不符')
  const no = `RP${one.id}${Date.now()}`
  // Must come before startPayment, which needs the payable that payableBy finds under this number.
  // The callback leaves status and repaymentAmount to settleBill.
  awaitPayment(c, user, { no, amount: yuan(due), paid: () => void (one.isPaid = true) })
  return startPayment(c, payableBy(c, no)!, { amount: yuan(due), payType: paymentType, tradeType })
}

export function settleBill(c: Context, user: User, billId: string) {
  billBy(c, user, billId)
  const one = found(
    bills(c).find(({ id }) => id === billId),
    '本期账单尚未出账',
  )
  // Comes before the isPaid check because bills settled from the start never had isPaid set.
  // Settling twice changes nothing.
  if (one.status === 1) return
  if (!one.isPaid) throw new Refusal('尚未收到该账单的还款')
  Object.assign(one, { repaymentAmount: one.billAmount, status: 1 })
}
