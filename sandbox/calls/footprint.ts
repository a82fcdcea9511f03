/*
 * Answers two calls about the goods a user has looked at: one pages the footprints with their
 * goods filled in, the other lists the distinct days they fall on. Both treat updateTime as text
 * that starts with a ten-character day.
 */
import type { Context } from 'hono'
import { footprints } from '../footprints.ts'
import type { Calls } from '../index.ts'
import { ok, paged } from '../reply.ts'
import { forUser } from '../session.ts'
import { goodsById } from '../tenant/goods.ts'
import { spuRecord } from '../tenant/records.ts'

const calls: Calls = (app) => {
  app.get(
    '/mallapi/userfootprint/page',
    forUser((c, user) => {
      const { createTime = '' } = c.req.query()
      return paged(
        c,
        footprints(c, user)
          .filter(({ updateTime }) => updateTime.startsWith(createTime))
          .map(({ goodsId, ...one }) => ({ ...one, goodsSpu: spuRecord(c, goodsById(goodsId)!) })),
      )
    }),
  )
  app.delete(
    '/mallapi/usercollect/daylog',
    forUser(async (c: Context, user) => {
      const { startDay, endDay } = await c.req.json<{ startDay: string; endDay: string }>()
      // Several visits on one day collapse into one entry. The range check below compares text and
      // includes both startDay and endDay.
      const days = new Set(footprints(c, user).map(({ updateTime }) => updateTime.slice(0, 10)))
      return ok(
        c,
        [...days].filter((day) => day >= startDay && day <= endDay).map((day) => ({ day })),
      )
    }),
  )
}
export default calls
