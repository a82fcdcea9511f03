import { chargingOrderDetail } from '@/utils/api/rental'
import { isPaid } from './rentals'

/** Whether the money for a rented room is there, which only the rental service knows. */
export async function hasArrived(orderNo: string) {
  const { data } = await chargingOrderDetail({ order_id: orderNo })
  return { code: 0, data: Boolean(data && isPaid(data)) }
}
