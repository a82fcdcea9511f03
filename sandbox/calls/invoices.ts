/*
 * Lists a user's invoice records and the orders open to invoicing, and takes new applications,
 * leaving the bookkeeping to invoiceRecords, invoiceable and ask.
 */
import type { Calls } from '../index.ts'
import { ask, invoiceable, invoiceRecords, type Application } from '../invoices.ts'
import { ok, paged } from '../reply.ts'
import { forUser } from '../session.ts'

const calls: Calls = (app) => {
  app.get(
    '/mallapi/invoice',
    forUser((c, user) => {
      // A missing or empty status keeps all the user's records; otherwise the two are compared as
      // text.
      const status = c.req.query('status')
      return paged(
        c,
        invoiceRecords(c, user).filter((one) => !status || String(one.status) === status),
      )
    }),
  )
  app.get(
    '/mallapi/invoice/order',
    forUser((c, user) => paged(c, invoiceable(c, user))),
  )
  app.post(
    '/mallapi/invoice',
    forUser(async (c, user) => {
      ask(c, user, await c.req.json<Application>())
      return ok(c, true)
    }),
  )
}
export default calls
