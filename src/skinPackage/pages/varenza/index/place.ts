import { GetLocation, reverseGeocoder } from '@/common/location'
import { setStorage } from '@/platform/storage'
import { attempt } from '@/utils/api'

/** Where the user is now, for pages that depend on it. */
export async function renewPlace() {
  const position = await attempt(GetLocation())
  if (!position) return
  const { latitude, longitude } = position
  const result = (await reverseGeocoder(latitude, longitude).catch(() => undefined))?.result
  setStorage(
    'user_location',
    result
      ? { latitude, longitude, address: result.address, address_component: result.address_component ?? null }
      : { latitude, longitude, address: '' },
  )
}
