import { keepCause } from '../cause'
import { isNative } from '../device'
import { locateInBrowser } from '../location'

/** `undetermined`: the system would ask the user. `denied`: it no longer does. */
export type PermissionState = 'authorized' | 'undetermined' | 'denied'

interface Permission {
  state: () => Promise<PermissionState>
  /** Lets the system ask the user, and gives the state after the answer. */
  request: () => Promise<PermissionState>
}

const stateOf = (answer: string | undefined): PermissionState => {
  if (answer === 'granted' || answer === 'limited') return 'authorized'
  return answer === 'denied' ? 'denied' : 'undetermined'
}

/** A browser asks on first use, so a request is a first use. */
function inBrowser(name: string, use: () => Promise<unknown>): Permission {
  // Not every browser tells the state of every permission, and iPhones with iOS 15 tell none.
  let untold: PermissionState = 'undetermined'
  const state = async () => {
    try {
      return stateOf((await navigator.permissions.query({ name: name as PermissionName })).state)
    } catch {
      return untold
    }
  }
  return {
    state,
    request: () => use().then(() => (untold = 'authorized'), state),
  }
}

const openOnce = async (wanted: MediaStreamConstraints) => {
  const stream = await navigator.mediaDevices.getUserMedia(wanted)
  stream.getTracks().forEach((track) => track.stop())
}

/** A permission in the container: its plug-in for that kind answers with records of states, by names of its own. */
function inContainer<Name extends string>(
  name: Name,
  load: () => Promise<{
    checkPermissions: () => Promise<Record<Name, string>>
    requestPermissions: () => Promise<Record<Name, string>>
  }>,
): Permission {
  const ask = async (call: 'checkPermissions' | 'requestPermissions') => {
    try {
      return stateOf((await (await load())[call]())[name])
    } catch {
      // The location plug-in refuses to answer while the phone's location service is off.
      return 'undetermined' as const
    }
  }
  return { state: () => ask('checkPermissions'), request: () => ask('requestPermissions') }
}

const always: Permission = {
  state: () => Promise.resolve('authorized'),
  request: () => Promise.resolve('authorized'),
}
const microphone = inBrowser('microphone', () => openOnce({ audio: true }))

const browser = {
  camera: inBrowser('camera', () => openOnce({ video: true })),
  location: inBrowser('geolocation', locateInBrowser),
  album: always,
  microphone,
}
// A plug-in answers to every name, `then` included: it has to travel in a record, or awaiting it never ends.
const container = {
  camera: inContainer('camera', async () => {
    const { Camera } = await import('@capacitor/camera')
    return {
      checkPermissions: () => Camera.checkPermissions(),
      requestPermissions: () => Camera.requestPermissions({ permissions: ['camera'] }),
    }
  }),
  location: inContainer('coarseLocation', async () => {
    const { Geolocation } = await import('@capacitor/geolocation')
    return {
      checkPermissions: () => Geolocation.checkPermissions(),
      requestPermissions: () => Geolocation.requestPermissions(),
    }
  }),
  album: inContainer('publicStorage', async () => {
    const { Filesystem } = await import('@capacitor/filesystem')
    return {
      checkPermissions: () => Filesystem.checkPermissions(),
      requestPermissions: () => Filesystem.requestPermissions(),
    }
  }),
  microphone,
}

/** The kind that an Android permission belongs to; those of no kind need no asking here. */
const kinds: [RegExp, keyof typeof container][] = [
  [/CAMERA$/, 'camera'],
  [/EXTERNAL_STORAGE$/, 'album'],
  [/RECORD_AUDIO$/, 'microphone'],
  [/LOCATION/, 'location'],
]

/** Permissions of one kind are one question to the user. */
export const kindOf = (permission: string) => kinds.find(([pattern]) => pattern.test(permission))?.[1] ?? ''

const find = (permission: string) => {
  const kind = kindOf(permission)
  return kind ? (isNative() ? container : browser)[kind] : always
}

export const permissionState = (permission: string) => keepCause(async () => find(permission).state())

export const askSystem = (permission: string) => keepCause(async () => find(permission).request())
