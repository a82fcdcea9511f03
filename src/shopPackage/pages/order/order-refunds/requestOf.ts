import { isCode } from '@/common/isCode'
import { findListed } from '@/components/use/findListed'
import { push } from '@/platform/pages'
import { attempt, orderRefundList, type AfterSalesRecord } from '@/utils/api'
import { kinds } from '../order-refundsList/afterSalesStates'

/** The newest request for money or goods of an order that stands in a state: the server names it in its lists alone. */
export async function requestOf(orderId: string, state: string): Promise<AfterSalesRecord | undefined> {
  const kind = kinds.find(({ states }) => isCode(state, ...states))
  if (!kind) return undefined
  const { data } = await findListed(
    (page) => orderRefundList({ afterSalesType: kind.type, refundStatus: state, ...page }),
    (one) => String(one.orderId) === orderId,
  )
  return data
}

/** Opens the page where the number of the parcel is entered. */
export const sendBack = ({ id, orderId }: Pick<AfterSalesRecord, 'id' | 'orderId'>) =>
  attempt(push('/shopPackage/pages/order/order-refunds/returnGoods/returnGoods', { id, order_id: orderId }))
