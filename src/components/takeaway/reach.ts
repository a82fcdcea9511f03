import type { FoodUserAddress } from '@/utils/api'
import { getDistance } from '@/common/distance'

interface Shop {
  latitude?: number | string | null
  longitude?: number | string | null
  /** km around the shop. */
  scope?: number | string | null
}

/** Whether a shop delivers to an address, as far as the device can tell. One without a radius delivers everywhere. */
export function isInReach(
  { latitude, longitude }: Pick<FoodUserAddress, 'latitude' | 'longitude'>,
  shop: Shop,
): boolean {
  const scope = parseFloat(String(shop.scope ?? ''))
  const [from, to] = [
    [latitude, longitude],
    [shop.latitude, shop.longitude],
  ].map((place) => place.map((one) => parseFloat(String(one ?? '')))) as [[number, number], [number, number]]
  if (![scope, ...from, ...to].every(Number.isFinite)) return true
  return getDistance(...from, ...to) <= scope
}
