import { watch } from 'vue'
import { codeFor } from '../lateCode'
import { runningClient, type ChatIdentity, type Messaging } from '../messaging'
import { wakeSound } from './sound'
import type { Calls, CallWatcher } from './types'

export type * from './types'

/** The messaging service's signals that tell of a call. */
const signals = ['newInvitationReceived', 'ts_invitation_cancelled', 'ts_invitation_timeout']

/**
 * Tells what those who call the user do, for `hear` of the `Calls`. They are opened once somebody calls: their code is no
 * small thing, and most users never do.
 */
export function onCallers(messaging: Messaging, heard: (news: unknown) => void) {
  wakeSound()
  messaging.on('call', heard)
  watch(runningClient, (client) => signals.forEach((signal) => client?.addSignalingListener(signal, heard)), {
    flush: 'sync',
  })
}

/** Whether this build has a calling service, and this browser what it takes. */
export const canCall = () =>
  (__SANDBOX__ || Boolean(runningClient.value)) &&
  'RTCPeerConnection' in window &&
  Boolean(navigator.mediaDevices)

/** For the session of the user who is signed in now. Rejects when the code doesn't come. */
export async function openCalls(
  /** Asked once the code is there: a call may come while the sign-in ends. */
  identity: () => ChatIdentity & { appId: number },
  watcher: CallWatcher,
): Promise<Calls> {
  const client = runningClient.value
  if (client) return (await codeFor(() => import('./cloud'))).cloudCalls(client, identity(), watcher)
  if (__SANDBOX__) return (await codeFor(() => import('./sandbox'))).sandboxCalls(watcher)
  throw 'calls:fail not available'
}
