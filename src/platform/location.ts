import { keepCause } from './cause'
import { isNative } from './device'

export interface PositionReading {
  latitude: number
  longitude: number
  /** m */
  accuracy: number
  /** m/s, where the phone tells it. */
  speed?: number
}

export interface LocationState {
  /** The phone's own switch; a browser counts as on. */
  servicesOn: boolean
  /** The user has refused this application the position, and isn't asked again. */
  denied: boolean
}

const codeOf = (error: unknown) => String((error as { code?: unknown } | undefined)?.code ?? '')
const codes = { refused: ['1', 'OS-PLUG-GLOC-0003', 'OS-PLUG-GLOC-0008'], servicesOff: 'OS-PLUG-GLOC-0007' }

async function readState() {
  if (!isNative()) return (await navigator.permissions.query({ name: 'geolocation' })).state
  const { Geolocation } = await import('@capacitor/geolocation')
  return (await Geolocation.checkPermissions()).coarseLocation
}

export async function locationState(): Promise<LocationState> {
  try {
    return { servicesOn: true, denied: (await keepCause(readState)) === 'denied' }
  } catch (error) {
    return { servicesOn: codeOf(error) !== codes.servicesOff, denied: false }
  }
}

/** ms */
const patience = 10_000
const options = { enableHighAccuracy: true, timeout: patience, maximumAge: 0 }

/** Since when the browser owes an answer. It doesn't count how long the user takes over its question. */
let askedAt: number | undefined

/**
 * The position that a browser tells. Some web views leave the question open for good: nobody waits for it longer than
 * once.
 */
export const locateInBrowser = () =>
  new Promise<GeolocationPosition>((resolve, reject) => {
    askedAt ??= performance.now()
    setTimeout(() => reject(new Error('timeout')), askedAt + patience - performance.now())
    const answered =
      <T>(take: (answer: T) => void) =>
      (answer: T) => {
        askedAt = undefined
        take(answer)
      }
    navigator.geolocation.getCurrentPosition(answered(resolve), answered(reject), options)
  })

async function read(): Promise<{
  coords: { latitude: number; longitude: number; accuracy: number; speed: number | null }
}> {
  if (!isNative()) return locateInBrowser()
  const { Geolocation } = await import('@capacitor/geolocation')
  return Geolocation.getCurrentPosition(options)
}

/** The current position; fails with an `errMsg`, which holds "auth deny" when the user refused. */
export async function currentPosition(): Promise<PositionReading> {
  try {
    const { latitude, longitude, accuracy, speed } = (await keepCause(read)).coords
    return { latitude, longitude, accuracy, ...(speed !== null && { speed }) }
  } catch (error) {
    const reason = codes.refused.includes(codeOf(error))
      ? 'auth deny'
      : ((error as { message?: string } | undefined)?.message ?? 'unavailable')
    throw { errMsg: `getLocation:fail ${reason}` }
  }
}
