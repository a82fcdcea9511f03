/*
 * Asks the map service for distances and throws the whole reply unless its status is 0.
 */
import { mapService, type DistanceOptions, type DistanceResult } from '@/common/mapService'

export async function calculateDistance(options: DistanceOptions): Promise<DistanceResult> {
  const reply = await mapService.calculateDistance(options)
  if (reply?.status !== 0) throw reply
  return reply.result
}
