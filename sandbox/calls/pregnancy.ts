import type { Calls } from '../index.ts'
import { routerOk } from '../reply.ts'

/** What home asks for in the pregnancy edition, of a user without an archive and without a tutor nearby. */
const answers: Record<string, unknown> = {
  'User.getUserInfoExtend': { list: [] },
  'OrderMatching.worker_MatchingWorker': null,
}

const calls: Calls = (app) => {
  for (const road of ['/pellow/router/rest', '/work/router/rest'])
    app.get(road, async (c, next) => {
      const { method = '' } = c.req.query()
      return method in answers ? routerOk(c, answers[method]) : next()
    })
}
export default calls
