import { canCall, onCallers } from '@/platform/calls'
import { showToast } from '@/platform/dialogs'
import { codeFor, codeForTap } from '@/platform/lateCode'
import { log } from '@/platform/log'
import type { Messaging } from '@/platform/messaging'

/** Everything about calls comes with the first of them. */
let loading: Promise<typeof import('./call')> | undefined

const load = () =>
  (loading ??= import('./call').catch((failure: unknown) => {
    loading = undefined
    throw failure
  }))

/** Lets others call whoever is signed in. */
export const awaitCalls = (messaging: Messaging) =>
  onCallers(messaging, (news) =>
    codeFor(load).then(
      ({ hear }) => hear(messaging, news),
      (failure: unknown) => log.warn('a call is missed', failure),
    ),
  )

/** Calls somebody, with `otherwise` for builds and browsers that can't. */
export async function callUser(
  messaging: Messaging,
  userID: string,
  hasPicture: boolean,
  otherwise: string,
): Promise<void> {
  if (!canCall()) return showToast({ title: otherwise, duration: 3000 })
  const { call } = await codeForTap(load)
  await call(messaging, userID, hasPicture)
}

/** The session in which the user calls and is called ends. */
export const endCalls = async () => (await loading?.catch(() => undefined))?.close()
