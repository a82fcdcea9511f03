import { t } from '@/app/translator'
import { currentCause } from '@/platform/cause'
import { phoneTime } from '@/platform/clock'
import { isAndroid, isIos } from '@/platform/device'
import { showModal, showToast } from '@/platform/dialogs'
import { currentPosition, locationState } from '@/platform/location'
import { showPermissionSpecification } from '@/platform/permissions'
import { openLocationSettings } from '@/platform/settingsPages'
import { getStorage, setStorage } from '@/platform/storage'
import {
  mapService,
  type AddressComponent,
  type AddressResult,
  type AdministrativeInfo,
  type MapReply,
  type PositionResult,
} from './mapService'

/** The last known position, kept as `user_location`. */
export interface UserLocation {
  latitude: number
  longitude: number
  /** When the position was asked for, ms; without one the record's age can't be told. */
  timestamp?: number
  address?: string
  address_component?: AddressComponent | null
  address_code?: Partial<AdministrativeInfo> | null
  accuracy?: number
  speed?: number
}

/** The address chosen for the home store list, kept as "index-location". */
export interface IndexLocation {
  address: string
  latitude: number
  longitude: number
  name: string
}

type Prompt =
  'api.Tips' | 'open.PhoneLocal' | 'modal.PleaseOpenLocationServer' | 'modal.confirm' | 'modal.DoNotOpen'

const prompts: Record<string, Record<Prompt, string>> = {
  'zh-CN': {
    'api.Tips': '提示',
    'open.PhoneLocal': '请打开手机定位服务权限后重新进入',
    'modal.PleaseOpenLocationServer': '为了提供更好的功能应用体验，请打开定位服务功能',
    'modal.confirm': '确定',
    'modal.DoNotOpen': '暂不打开',
  },
  'zh-HK': {
    'api.Tips': '提示',
    'open.PhoneLocal': '請打開手機定位服務權限後重新進入',
    'modal.PleaseOpenLocationServer': '為了提供更好的功能應用體驗，請打開定位服務功能',
    'modal.confirm': '確定',
    'modal.DoNotOpen': '暫不打開',
  },
  en: {
    'api.Tips': 'Tips',
    'open.PhoneLocal': 'Please turn on the location service of your phone and come back',
    'modal.PleaseOpenLocationServer': 'For a better experience, please turn on the location service',
    'modal.confirm': 'confirm',
    'modal.DoNotOpen': 'Not now',
  },
}
const prompt = prompts[getStorage<string>('lang') || 'zh-CN'] ?? prompts['zh-CN']!

const keep = (record: UserLocation) => {
  setStorage('user_location', record)
  return record
}

/**
 * Kept in the place of a position that the user or the phone refuses, so that every caller gets one. It has no address:
 * nobody is there.
 */
const fallback = { latitude: 23.13534, longitude: 113.27143 }
const keepFallback = (timestamp: number) => keep({ ...fallback, timestamp })

/** For who would rather know none: whether the phone has told the position. */
export const isFound = ({ latitude, longitude }: UserLocation) =>
  latitude !== fallback.latitude || longitude !== fallback.longitude

async function read(timestamp: number, stored: UserLocation | ''): Promise<UserLocation> {
  try {
    const reading = await currentPosition()
    return keep({ ...(stored || undefined), ...reading, timestamp })
  } catch (failure) {
    const { errMsg = '' } = failure as { errMsg?: string }
    showToast(
      errMsg.includes('auth deny')
        ? { title: t('place.denied') }
        : { title: t('place.deniedAdvice'), duration: 3000 },
    )
    return keepFallback(timestamp)
  }
}

/** Takes a fresh position. Fails only on an Android phone whose location service is off. */
export async function GetLocation(): Promise<UserLocation> {
  const now = phoneTime()
  const { tapped } = currentCause()
  const stored = getStorage<UserLocation>('user_location')

  if (isAndroid()) {
    if (!(await locationState()).servicesOn) {
      await showModal({
        title: prompt['api.Tips'],
        content: prompt['open.PhoneLocal'],
        confirmText: prompt['modal.confirm'],
        showCancel: false,
      })
      void openLocationSettings()
      throw '打开GPS'
    }
    await showPermissionSpecification({
      title: '位置权限说明',
      content: '便于您使用该功能推荐附近门店、与客服沟通等场景中发送语音消息',
      permissionKey: 'LOCATION',
      isAsked: tapped,
    })
  } else if (isIos()) {
    const { servicesOn, denied } = await locationState()
    if (!servicesOn || denied) {
      // Home and maps read the position by themselves.
      if (!tapped) return keepFallback(now)
      const { confirm } = await showModal({
        title: prompt['api.Tips'],
        content: prompt['modal.PleaseOpenLocationServer'],
        confirmText: prompt['modal.confirm'],
        cancelText: prompt['modal.DoNotOpen'],
      })
      if (confirm) void openLocationSettings()
      return keepFallback(now)
    }
  }
  return read(now, stored)
}

/** The kept position while it is younger than `maxAge` ms, else a fresh one. */
export async function getUserLocationInterval(maxAge = 180_000): Promise<UserLocation> {
  const stored = getStorage<UserLocation>('user_location')
  if (stored && phoneTime() - (stored.timestamp ?? 0) < Math.max(0, maxAge)) return stored
  return GetLocation()
}

/**
 * What the position brings, or nothing after three seconds: a phone may search for long, and its user think about the
 * question. Then the page goes on without it.
 */
export const soon = <T>(found: Promise<T>): Promise<T | undefined> =>
  Promise.race([found, new Promise<undefined>((resolve) => setTimeout(resolve, 3000))])

/** The address of a position, with nearby places for `get_poi` 1. */
export async function reverseGeocoder(
  latitude: number,
  longitude: number,
  get_poi: 0 | 1 = 0,
): Promise<MapReply<AddressResult>> {
  const reply = await mapService.reverseGeocoder({ location: { latitude, longitude, get_poi } })
  if (reply?.status !== 0 || !reply.result) throw reply
  return reply
}

/** The position of an address within a region. */
export async function geocoder(options: { address: string; region?: string }): Promise<PositionResult> {
  const reply = await mapService.geocoder(options)
  if (reply?.status !== 0 || !reply.result) throw reply?.result
  return reply.result
}

/** Takes the current position's address as the one that the home store list starts from. */
export async function getIndexLocation(): Promise<IndexLocation> {
  const { latitude, longitude } = await GetLocation().catch((reason: unknown) => {
    showToast(t('place.failed'))
    throw reason
  })
  const reply = await reverseGeocoder(latitude, longitude).catch((reason: unknown) => {
    showToast(t('place.unread'))
    throw reason
  })
  const { address, formatted_addresses } = reply.result
  if (!formatted_addresses) {
    showToast(t('place.unread'))
    throw reply
  }
  const record = { address, latitude, longitude, name: formatted_addresses.rough }
  setStorage('index-location', record)
  return record
}
