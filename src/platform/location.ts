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

const options = { enableHighAccuracy: true, timeout: 10_000, maximumAge: 0 }

/** Browsers don't count how long the user takes over their question, which may stay open for good. ms */
const patience = 15_000

async function read(): Promise<{
  coords: { latitude: number; longitude: number; accuracy: number; speed: number | null }
}> {
  if (!isNative())
    return new Promise((resolve, reject) => {
      setTimeout(() => reject(new Error('timeout')), patience)
      navigator.geolocation.getCurrentPosition(resolve, reject, options)
    })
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
