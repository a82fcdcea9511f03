import type { Operations } from '../index.ts'
import { routerOk } from '../reply.ts'

/** What home asks for in the pregnancy edition, of a user without an archive and without a tutor nearby. */
export const operations: Operations = {
  pellow: { 'User.getUserInfoExtend': (c) => routerOk(c, { list: [] }) },
  work: { 'OrderMatching.worker_MatchingWorker': (c) => routerOk(c) },
}
