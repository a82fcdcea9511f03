/*
 * Lists, saves and deletes a user's addresses. One call both adds and edits, depending on whether
 * an id is sent. The handlers change the array from `addressesOf` in place, so it has to be the
 * stored book and not a copy.
 */
import { addressesOf, nextAddress } from '../addresses.ts'
import type { Calls } from '../index.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import type { Address } from '../tenant/users.ts'

const calls: Calls = (app) => {
  app.get(
    '/mallapi/useraddress/page',
    forUser((c, user) => {
      const { isDefault } = c.req.query()
      return paged(
        c,
        addressesOf(c, user).filter((one) => !isDefault || one.isDefault === isDefault),
      )
    }),
  )
  app.post(
    '/mallapi/useraddress',
    forUser(async (c, user) => {
      const saved = await c.req.json<Partial<Address>>()
      const book = addressesOf(c, user)
      const known = book.find((one) => one.id === saved.id)
      // Comes before any change, so an unknown id leaves the defaults as they were.
      if (saved.id && !known) return refuse(c, '该地址不存在')
      // Clears the old default before the new one is written, so that two never stand side by
      // side.
      if (saved.isDefault === '1') for (const one of book) one.isDefault = '0'
      // Just the fields that were sent are overwritten. A new address goes to the front, and the
      // first in an empty book becomes the default whatever was asked.
      if (known) Object.assign(known, saved)
      else
        book.unshift({
          ...(saved as Address),
          id: nextAddress(c),
          isDefault: book.length ? (saved.isDefault ?? '0') : '1',
        })
      return ok(c, true)
    }),
  )
  app.delete(
    '/mallapi/useraddress/:id',
    forUser((c, user) => {
      const book = addressesOf(c, user)
      const at = book.findIndex((one) => one.id === c.req.param('id'))
      if (at < 0) return refuse(c, '该地址不存在')
      book.splice(at, 1)
      return ok(c, true)
    }),
  )
}
export default calls
