/*
 * Lists, adds and removes the goods and shops that a user has marked as favourites. A favourite
 * stores just a type and a relationId; the goods or shop record is joined when the list is read.
 * Removal works in place on the list that favourites(c) returns, either by the favourite's own id
 * or by type and relationId.
 */
import { addFavourite, favourites } from '../favourites.ts'
import type { Calls } from '../index.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { goodsById } from '../tenant/goods.ts'
import { timeText } from '../tenant/time.ts'
import { shopRecord, spuRecord } from '../tenant/records.ts'
import { shopById } from '../tenant/shops.ts'

const calls: Calls = (app) => {
  app.get(
    '/mallapi/usercollect/page',
    forUser((c) => {
      const { type, name = '' } = c.req.query()
      // The name can only be checked after the join, since it belongs to the goods or shop record.
      // An entry that resolves to neither stays in the plain list with two nulls, but drops out
      // once a name is given.
      return paged(
        c,
        favourites(c)
          .filter((one) => !type || one.type === type)
          .map((one) => {
            const [spu, shop] = [goodsById(one.relationId), shopById(one.relationId)]
            return {
              ...one,
              goodsSpu: spu ? spuRecord(c, spu) : null,
              shopInfo: shop ? shopRecord(c, shop) : null,
            }
          })
          .filter(({ goodsSpu, shopInfo }) => !name || (goodsSpu ?? shopInfo)?.name.includes(name)),
      )
    }),
  )
  app.post(
    '/mallapi/usercollect',
    forUser(async (c) => {
      const { type, relationIds = [] } = await c.req.json<{
        type?: string | number
        relationIds?: string[]
      }>()
      // Taken once, so everything added by one request carries the same time.
      const now = timeText(Date.now())
      return ok(
        c,
        relationIds.map((one) => addFavourite(c, String(type ?? 1), String(one), now)),
      )
    }),
  )
  // Removes the first match at most and tells whether there was one. The check of the index
  // matters: splice(-1, 1) would take away the last favourite instead.
  const withdraw = (list: ReturnType<typeof favourites>, test: (one: (typeof list)[number]) => boolean) => {
    const at = list.findIndex(test)
    if (at >= 0) list.splice(at, 1)
    return at >= 0
  }
  app.delete(
    '/mallapi/usercollect/:id{\\d+}',
    forUser((c) =>
      withdraw(favourites(c), ({ id }) => id === c.req.param('id')) ? ok(c, true) : refuse(c, '收藏不存在'),
    ),
  )
  app.delete(
    '/mallapi/usercollect',
    forUser(async (c) => {
      const { type, relationIds = [] } = await c.req.json<{
        type?: string | number
        relationIds?: string[]
      }>()
      // Ids that aren't among the favourites are passed over and the answer is still true, unlike
      // the removal by id above, which refuses.
      for (const one of relationIds)
        withdraw(favourites(c), (kept) => kept.type === String(type) && kept.relationId === String(one))
      return ok(c, true)
    }),
  )
}
export default calls
