import type { Calls } from '../index.ts'
import { movementsOf, movePoints } from '../points.ts'
import { ok, paged } from '../reply.ts'
import { forUser, userOf } from '../session.ts'

const calls: Calls = (app) => {
  app.get(
    '/mallapi/pointsrecord/page',
    forUser((c, user) => paged(c, movementsOf(c, user))),
  )
  app.post('/mallapi/pointsrecord/share', (c) => {
    const user = userOf(c)
    if (user) movePoints(c, user, 2, '分享有礼')
    return ok(c, true)
  })
}
export default calls
