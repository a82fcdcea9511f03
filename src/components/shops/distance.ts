import { getDistance } from '@/common/distance'
import { positionOf, type Position } from './position'

/**
 * How far a shop lies from a position, measured on the device: km with one decimal. Empty while either position is
 * unknown.
 */
export function distanceText(
  from: Partial<Position> | '' | null | undefined,
  shop: { latitude?: number | string | null; longitude?: number | string | null },
): string {
  const start = positionOf(from)
  const goal = positionOf(shop as Partial<Position>)
  if (!start || !goal) return ''
  const km = getDistance(start.latitude, start.longitude, goal.latitude, goal.longitude)
  return (Math.round(km * 10_000) / 10_000).toFixed(1)
}
