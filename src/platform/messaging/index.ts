import { codeFor } from '../lateCode'
import type { Messaging } from './types'

export type * from './types'
export { refusals } from './types'
export { runningClient } from './runningClient'
export { userSignature } from './signature'

/** What every call fails with where no messaging service is configured. */
export const notAvailable = 'notAvailable'

/**
 * The service of an application id; without one that of the sandbox, where the build is made for it. Rejects with
 * `notAvailable` when there is none. Its code loads now: it is no small thing.
 */
export async function openMessaging(appId: number): Promise<Messaging> {
  if (appId) return (await codeFor(() => import('./cloud'))).cloudMessaging(appId)
  if (__SANDBOX__) return (await codeFor(() => import('./sandbox'))).sandboxMessaging()
  throw notAvailable
}
