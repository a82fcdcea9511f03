import { push } from '@/platform/pages'
import { attempt, listOf, orderRefundList, type AfterSalesRecord } from '@/utils/api'
import { kinds } from '../order-refundsList/afterSalesStates'

/** The requests for money or goods of an order: the server names them in its lists alone, the newest first. */
export async function requestsOf(orderId: string): Promise<AfterSalesRecord[]> {
  const lists = await Promise.all(
    kinds.map(({ type }) =>
      orderRefundList({ afterSalesType: type, refundStatus: '', current: 1, size: 50 }),
    ),
  )
  return lists.flatMap(({ data }) => listOf(data?.records)).filter((one) => String(one.orderId) === orderId)
}

/** Opens the page where the number of the parcel is entered. */
export const sendBack = ({ id, orderId }: Pick<AfterSalesRecord, 'id' | 'orderId'>) =>
  attempt(push('/shopPackage/pages/order/order-refunds/returnGoods/returnGoods', { id, order_id: orderId }))
