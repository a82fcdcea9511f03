import { isCode } from '@/common/isCode'
import type { TakeawayOrder } from '@/utils/api'
import { askRiderService, tellRiderService } from '@/utils/riderService'

/** Who brings an order. */
export interface RiderInfo {
  lat?: number | string | null
  lng?: number | string | null
  avatar?: string | null
  user_name?: string | null
  /** Up to 5, in halves. */
  score?: number | string | null
  phone?: string | null
}

/** The order's rider, as soon as there is one. */
export async function riderOf({ deliveryOrderSn }: TakeawayOrder): Promise<RiderInfo | undefined> {
  if (!deliveryOrderSn) return undefined
  const reply = await askRiderService<{ status?: number | string; data?: RiderInfo | null }>(
    '/api/external/getMotormanInfo',
    { order_sn: deliveryOrderSn },
    'GET',
  )
  return isCode(reply?.status, 0) ? (reply?.data ?? undefined) : undefined
}

/** Rates the rider of an order. False when the riders' service couldn't be reached. */
export const rateRider = ({ id }: Pick<TakeawayOrder, 'id'>, score: 1 | 5, content: string) =>
  tellRiderService('/api/External/comment', { order_sn: id, score, content })
