/*
 * Lets users withdraw their balance and agents their earnings. A request sets the money aside at
 * once and leaves an entry under review, with a `settle` function that knows how to finish or undo
 * it. No timer runs: `payoutsOf` decides the entries that are due when somebody reads them, and
 * `earningsOf` calls it first so that sales show the outcome.
 */
import type { Context } from 'hono'
import { pace } from './orders/life.ts'
import { fen, percent, sum, yuan } from './orders/money.ts'
import { found, Refusal } from './refusal.ts'
import { salesOf, type Sale } from './teams.ts'
import { id } from './tenant/ids.ts'
import { daysAgo, timeText } from './tenant/time.ts'
import { newUser, type User } from './tenant/users.ts'
import { balanceKinds, moveBalance, walletOf } from './wallet.ts'
import { part } from './world.ts'

/** What the tenant keeps of a withdrawal, in percent. */
export const feeRate = 1
export const feeOf = (amount: number) => percent(amount, feeRate)

interface Withdrawal {
  id: string
  userId: string
  value: number
  /** 0 under review, 1 passed, 2 refused. */
  status: 0 | 1 | 2
  bankAccount: string
  detail: string
  approveMemo: string
  createdTime: string
  updateTime: string | null
  /** When somebody looks at it. */
  next: number
  /** Says what has become of the money that was put aside for it. */
  settle: (isPaid: boolean) => void
}

const desk = part(() => {
  const userId = newUser('13800138000').id
  // Past entries were answered a day after they were asked for, and have nothing left to settle.
  // `more` comes last so that it can replace the defaults.
  const past = (number: number, days: number, more: Partial<Withdrawal>): Withdrawal => ({
    id: id('other', 8200 + number),
    userId,
    value: 0,
    status: 1,
    bankAccount: '招商银行广州东山支行 (6225882012345678)',
    detail: '',
    approveMemo: '',
    createdTime: daysAgo(days),
    updateTime: daysAgo(days - 1),
    next: Infinity,
    settle: () => {},
    ...more,
  })
  return {
    list: [
      past(3, 16, { value: 12_000, detail: '上半月' }),
      past(2, 33, { value: 8_050, status: 2, approveMemo: '户名与卡号不符，请核对后重新申请' }),
      past(1, 52, { value: 20_000 }),
    ],
    count: 10,
  }
})

/** The newest first. A request with 驳回 in its remark is refused, and the money comes back. */
export function payoutsOf(c: Context, userId: string): Withdrawal[] {
  const own = desk(c).list.filter((one) => one.userId === userId)
  for (const one of own) {
    // Once decided, an entry is skipped here, so `settle` runs a single time and refused money is
    // not returned twice.
    if (one.status !== 0 || Date.now() < one.next) continue
    const isRefused = one.detail.includes('驳回')
    one.status = isRefused ? 2 : 1
    one.updateTime = timeText(Date.now())
    if (isRefused) one.approveMemo = '账户信息有误，请核对后重新申请'
    one.settle(!isRefused)
  }
  return own
}

/** What an agent earns by the orders of others, wherever the money is by now. */
export function earningsOf(c: Context, userId: string): Sale[] {
  payoutsOf(c, userId)
  return salesOf(c, userId)
}

/** What of it can be withdrawn. */
export const incomeOf = (c: Context, userId: string) =>
  earningsOf(c, userId).filter(({ state }) => state === 1)

interface Request {
  uname?: string
  bankAccount?: string
  detail?: string
}

function note(c: Context, user: User, value: number, request: Request, settle: Withdrawal['settle']) {
  // The newest goes to the front. The count starts at 10, so the first new entry gets number 8211,
  // clear of the past ones at 8201 to 8203.
  const { list } = desk(c)
  list.unshift({
    id: id('other', 8200 + ++desk(c).count),
    userId: user.id,
    value,
    status: 0,
    bankAccount: request.bankAccount!,
    detail: request.detail ?? '',
    approveMemo: '',
    createdTime: timeText(Date.now()),
    updateTime: null,
    next: Date.now() + pace.review,
    settle,
  })
}

function checkPayee({ uname, bankAccount }: Request) {
  if (!uname?.trim() || !bankAccount?.trim()) throw new Refusal('请填写收款账户')
}

export function payOutBalance(c: Context, user: User, request: Request & { value?: number }) {
  checkPayee(request)
  const value = fen(request.value)
  // Written as a negation so that NaN is turned away as well. The sum must also come through the
  // change to fen and back unaltered.
  if (!(value > 0) || yuan(value) !== request.value) throw new Refusal('提现金额有误')
  const { balance } = walletOf(c, user.id)
  if (value > balance) throw new Refusal(`可提现余额不足，当前可提现 ${yuan(balance)} 元`)
  // The money leaves the balance now and not after the review, so it cannot be spent or asked for
  // again meanwhile.
  moveBalance(c, user.id, -value, { type: balanceKinds.withdrawal, desc: '余额提现' })
  note(c, user, value, request, (isPaid) => {
    if (!isPaid) moveBalance(c, user.id, value, { type: balanceKinds.refund, desc: '提现未通过，金额退回' })
  })
}

export function payOutIncome(c: Context, user: User, request: Request & { ids?: string[]; uid?: string }) {
  checkPayee(request)
  if (!request.ids?.length || request.uid !== user.id) throw new Refusal('请选择要提现的订单')
  // Reviews that are due get settled in here first, so a sale whose payout was just refused can be
  // chosen again.
  const own = incomeOf(c, user.id)
  // All ids are looked up before a sale is touched: one that cannot be withdrawn stops the whole
  // request with nothing moved.
  const chosen = request.ids.map((one) =>
    found(
      own.find((entry) => entry.id === one),
      '所选订单已申请提现',
    ),
  )
  // Sales go from state 1 to 10 while under review, then to 11 when paid or back to 1 when
  // refused. `incomeOf` looks for state 1, which keeps those under review out of a second request.
  const move = (state: Sale['state']) => chosen.forEach((sale) => (sale.state = state))
  move(10)
  note(c, user, sum(chosen.map(({ reward }) => reward)), request, (isPaid) => move(isPaid ? 11 : 1))
}
