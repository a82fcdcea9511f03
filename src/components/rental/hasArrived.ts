import { getOrderstatus } from '@/utils/api'
import { chargingOrderDetail } from '@/utils/api/rental'
import { isCancelled, isPaid } from './rentals'

const roomBy = async (orderNo: string) => (await chargingOrderDetail({ order_id: orderNo })).data

/**
 * Whether the money for a rented room is there, as the rental service says. It calls a room cancelled whose money came too
 * late: then the phone's word counts, or else the cashier's.
 */
export async function hasArrived(orderNo: string, byPhone = false) {
  const room = await roomBy(orderNo)
  if (room && isCancelled(room)) return byPhone ? { code: 0, data: true } : getOrderstatus(orderNo)
  return { code: 0, data: Boolean(room && isPaid(room)) }
}

/** Whether a rented room is cancelled: money for it has to go back. */
export async function isRoomCancelled(orderNo: string) {
  const room = await roomBy(orderNo)
  return Boolean(room && isCancelled(room))
}
