/*
 * Lists membership grades, sells them and shows a user's purchases. A purchase carries its grade
 * and its end, from which both the current record and the history are built on request.
 */
import type { Calls } from '../index.ts'
import { buyMembership, purchasesOf } from '../memberships.ts'
import { ok, paged } from '../reply.ts'
import { forUser } from '../session.ts'
import { grades, type Grade } from '../tenant/memberships.ts'
import { timeText } from '../tenant/time.ts'

/**
 * `type` decides which optional part is read: coupons for 1, a point for 2, name and icon for 5.
 */
type Benefit = Partial<{ coupons: unknown[]; point: { num: number }; name: string; icon: string }> & {
  giveType: number
  type: number
}

/** What a grade gives, under the names of a member's own record. */
function benefitsOf({ frontRis }: Grade) {
  const benefits = frontRis as Benefit[]
  const coupons = (when: number) =>
    benefits.filter(({ type, giveType }) => type === 1 && giveType === when).flatMap((one) => one.coupons!)
  // `point` is flattened: giveType 1 with 100 points becomes { giveType: 1, num: 100 }.
  return {
    couponsGive1: coupons(1),
    couponsGive2: coupons(2),
    points: benefits.filter(({ type }) => type === 2).map(({ giveType, point }) => ({ giveType, ...point })),
    other: benefits
      .filter(({ type }) => type === 5)
      .map(({ type, giveType, icon, name }) => ({ type, giveType, icon, rightName: name })),
  }
}

const calls: Calls = (app) => {
  app.get('/mallapi/userinfolevel/page', (c) => paged(c, grades))
  app.post(
    '/mallapi/userinfolevel/buy',
    forUser(async (c, user) => {
      // `period` may arrive as text, so "12" is turned into 12 before buying.
      const { id, period } = await c.req.json<{ id: string; period: number | string }>()
      return ok(c, { outTradeNo: buyMembership(c, user, id, Number(period)) })
    }),
  )
  app.get(
    '/mallapi/userinfolevel/record',
    forUser((c, user) => {
      // The first entry is taken as the current one, so this depends on the order in which
      // `purchasesOf` lists them. With none, no record is sent.
      const [last] = purchasesOf(c, user)
      if (!last) return ok(c)
      const { grade, until } = last
      // The end is compared with the clock on each request, so nothing has to run when a
      // membership expires.
      return ok(c, {
        levelId: grade.id,
        levelName: grade.name,
        endTime: timeText(until),
        /** 1 current, 3 over. */
        status: until > Date.now() ? 1 : 3,
        activityId: grade.activeId,
        ...benefitsOf(grade),
      })
    }),
  )
  app.get(
    '/mallapi/userinfolevel/record/page',
    forUser((c, user) =>
      paged(
        c,
        purchasesOf(c, user).map(({ id, grade, from, until, outTradeNo }) => ({
          id,
          levelName: grade.name,
          buyTime: timeText(from),
          endTime: timeText(until),
          outTradeNo,
        })),
      ),
    ),
  )
}
export default calls
