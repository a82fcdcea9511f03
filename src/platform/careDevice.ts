import { isNative } from './device'

/**
 * A device that cares for the skin, linked to the phone. A container that can talk to one puts this bridge under
 * `window.HalvenneCare`.
 */
export interface CareBridge {
  isConnected(): boolean
  /** 1 low, 2 medium, 3 high; 0 for what the device decides itself. */
  setMode(level: number): Promise<void>
  /** Seconds of one treatment. */
  setTime(seconds: number, rounds: number): Promise<void>
}

declare global {
  interface Window {
    HalvenneCare?: CareBridge
  }
}

const bridge = () => (isNative() && window.HalvenneCare?.isConnected() ? window.HalvenneCare : undefined)

export const isCareConnected = () => Boolean(bridge())

/** `modeFailed`: nothing has changed. `timeFailed`: the intensity has, the time hasn't. */
export type CareOutcome = 'set' | 'notConnected' | 'modeFailed' | 'timeFailed'

/** Has the device work so hard and so long from its next start on. */
export async function setCare(level: number, seconds: number): Promise<CareOutcome> {
  const device = bridge()
  if (!device) return 'notConnected'
  const done = (work: Promise<void>) =>
    work.then(
      () => true,
      () => false,
    )
  if (!(await done(device.setMode(level)))) return 'modeFailed'
  return (await done(device.setTime(seconds, 1))) ? 'set' : 'timeFailed'
}
