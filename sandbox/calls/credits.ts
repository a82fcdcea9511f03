/*
 * Serves a user's credit with a firm: the current state, past bills, the orders in a bill or not
 * yet in one, and repayment. Handlers run inside forUser and pass the user on, so bills are looked
 * up by user and id together.
 */
import { allBills, billBy, creditOf, pastBills, payBill, settleBill, unbilledOrders } from '../credits.ts'
import type { Calls } from '../index.ts'
import { ok, paged } from '../reply.ts'
import { forUser } from '../session.ts'

const road = '/mallapi/enterpricecredit/duration'

const calls: Calls = (app) => {
  app.get(
    `${road}/current/:firm`,
    forUser((c, user) => ok(c, creditOf(c, user, c.req.param('firm')!))),
  )
  app.get(
    `${road}/past`,
    forUser((c, user) => paged(c, pastBills(c, user))),
  )
  app.get(
    `${road}/detail/:id`,
    forUser((c, user) => {
      // The orders are left out of the detail; the order route below serves them separately in
      // pages.
      const { orders: _, ...bill } = billBy(c, user, c.req.param('id')!)
      return ok(c, bill)
    }),
  )
  app.get(
    `${road}/list/:firm`,
    forUser((c, user) =>
      ok(
        c,
        allBills(c, user).map(({ id, name }) => ({ id, name })),
      ),
    ),
  )
  app.get(
    `${road}/order/:id`,
    forUser((c, user) => paged(c, billBy(c, user, c.req.param('id')!).orders)),
  )
  app.get(
    '/mallapi/creditLineOrder/noRecordedOrder',
    forUser((c, user) => paged(c, unbilledOrders(c, user))),
  )
  app.post(
    '/mallapi/repaymentPayRecord/pay',
    forUser(async (c, user) => ok(c, payBill(c, user, await c.req.json()))),
  )
  // Takes only the id from the path and reads no body, unlike the pay route above, which hands its
  // whole body to payBill.
  app.post(
    `${road}/repayment/:id`,
    forUser((c, user) => {
      settleBill(c, user, c.req.param('id')!)
      return ok(c, true)
    }),
  )
}
export default calls
