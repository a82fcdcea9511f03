import { ask, das, dis, requestTo, unreachable, type OnData, type OnFail } from '@/common/util/distribution'

/** Asks for asset and reward figures. A refusal is shown, and reaches `onFail` as a failed transfer does. */
export const requestDisApi = requestTo(das)

/** Asks for site settings and stakeholder records. */
export const requestDisApiAfter = requestTo(dis)

/** Says so, too, when the service can't be reached. */
export const requestApiPost = <T = unknown>(
  path: string,
  data: unknown,
  onData?: OnData<T>,
  onFail?: OnFail,
) => void ask(das, path, data, 'POST', onData, onFail, unreachable)
