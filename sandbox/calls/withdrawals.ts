/*
 * Answers the member's calls about balance, income, fees and payouts. Each handler is wrapped by
 * forMember, which finds the user, runs the handler and puts its plain return value into the
 * envelope, so handlers return data and throw a Refusal to say no. Amounts are reckoned in fen and
 * leave as yuan.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { fen, yuan } from '../orders/money.ts'
import { Refusal } from '../refusal.ts'
import { userById } from '../session.ts'
import type { User } from '../tenant/users.ts'
import { walletOf } from '../wallet.ts'
import { feeOf, feeRate, incomeOf, payOutBalance, payOutIncome, payoutsOf } from '../withdrawals.ts'

/** The distribution service knows the user by a header, and says what it refuses in its own envelope. */
const forMember = (answer: (c: Context, user: User) => unknown) => async (c: Context) => {
  // A missing header becomes an empty id and gets the same answer as an unknown user.
  const user = userById(c, c.req.header('uid') ?? '')
  if (!user) return c.json({ message: '请先登录', data: null })
  try {
    // The await sits inside the try, so a Refusal from an async handler is caught too. A handler
    // that returns nothing gives null.
    return c.json({ message: '', data: (await answer(c, user)) ?? null })
  } catch (refusal) {
    // A refusal is an ordinary answer with a message; any other error is thrown on, so that real
    // failures aren't dressed up as refusals.
    if (refusal instanceof Refusal) return c.json({ message: refusal.message, data: null })
    throw refusal
  }
}

function page<T>(c: Context, list: T[]) {
  // Pages count from 1. Page 2 of size 10 has to = 20 and takes entries 10 to 19; end is true for
  // a list of 20 and false for 21. An empty list ends at once.
  const size = Number(c.req.query('pageSize') ?? 10)
  const to = Number(c.req.query('page') ?? 1) * size
  return { records: list.slice(to - size, to), end: to >= list.length }
}

const calls: Calls = (app) => {
  app.get(
    '/das/front/withdraw/yue/info',
    forMember((c, { id }) => {
      // Money of a refused request is there again.
      payoutsOf(c, id)
      return { withdraw: yuan(walletOf(c, id).balance) }
    }),
  )
  app.get(
    '/das/front/withdraw/fee/:kind/:amount',
    forMember((c) => {
      // The fee is taken off while the amount is still in fen, and the result is turned into yuan
      // last.
      const amount = fen(c.req.param('amount'))
      return { finalResult: yuan(amount - feeOf(amount)), fee: feeRate / 100 }
    }),
  )
  app.get(
    '/das/front/withdraw/request',
    forMember((c, { id }) =>
      page(
        c,
        incomeOf(c, id).map((sale) => ({
          id: sale.id,
          orderId: sale.orderNo,
          detail: sale.goods,
          uname: sale.buyer.name,
          value: yuan(sale.reward),
        })),
      ),
    ),
  )
  app.get(
    '/das/front/withdraw/requests/:user',
    forMember((c, { id }) => {
      // No status, or an empty one, lists every payout. The comparison is made as text because the
      // query holds text.
      const { status } = c.req.query()
      return page(
        c,
        payoutsOf(c, id)
          .filter((one) => !status || String(one.status) === status)
          .map((one) => ({
            ...one,
            value: yuan(one.value),
            fee: yuan(feeOf(one.value)),
          })),
      )
    }),
  )
  app.post(
    '/das/front/withdraw/yue/request',
    forMember(async (c, user) => payOutBalance(c, user, await c.req.json())),
  )
  app.post(
    '/das/front/withdraw/request',
    forMember(async (c, user) => payOutIncome(c, user, await c.req.json())),
  )
}
export default calls
