import { isObject } from '@/utils/isObject'
import { listOf, ordeWorkOrderCmd } from '@/utils/api'
import { isPaid, timeToPay } from '../../../components/payable'
import { callbackAddress, placedOrders } from '../../../components/toCashier'

export interface CashierQuery {
  orderId: string
  orderSn: string
  isPay: string
  isFrom: string
  supInfo: string
  isOfferMode: string
  total_amount: string
  Callback: string
  goods_name: string
  hireMode: string
}

/** What the cashier takes the money for. */
export interface Bill {
  /** Its payment number. */
  outTradeNo: string
  amount: string | number
  caption: string
  /** Missing where the servers tell none: they know the order by its payment number. */
  callbackUrl?: string
  scene: 'ORDER' | 'OTHER'
  /** ms that are left to pay; without it there is no hurry. */
  left?: number
  paid?: boolean
  /** The order's own id; what is paid besides has none. */
  orderId?: string
}

const text = (value: unknown) => (typeof value === 'string' || typeof value === 'number' ? String(value) : '')

function readSupplement(json = ''): Record<string, unknown> {
  try {
    const read: unknown = JSON.parse(json)
    return isObject(read) ? read : {}
  } catch {
    return {}
  }
}

/** What a worker gets besides stands in the address; nothing for an order itself. */
export function feeIn(query: Partial<CashierQuery>): Bill | undefined {
  const isSupplement = Boolean(query.isFrom)
  if (!isSupplement && query.isOfferMode !== '1') return undefined
  const { total_amount, goods_name, Callback } = isSupplement ? readSupplement(query.supInfo) : query
  return {
    outTradeNo: query.orderSn ?? '',
    amount: text(total_amount),
    caption: text(goods_name) || (isSupplement ? '' : '上门费'),
    callbackUrl: text(Callback),
    scene: isSupplement || query.hireMode === '1' ? 'OTHER' : 'ORDER',
  }
}

/** An order is read by its number: the one that was placed last may be another. */
export async function orderBill({
  orderId = '',
  orderSn = '',
  hireMode,
}: Partial<CashierQuery>): Promise<Bill | undefined> {
  const { data: order } = await ordeWorkOrderCmd({ cmd: 'SeeWork', orderNo: orderId })
  return (
    order && {
      outTradeNo: order.thirdOutTradeNo || orderSn,
      amount: order.totalAmount ?? '',
      caption: listOf(order.goods)
        .map(({ goodsName }) => goodsName)
        .join('、'),
      callbackUrl:
        placedOrders.find(orderId)?.callbackUrl ||
        order.Callback ||
        callbackAddress(order.callback) ||
        undefined,
      scene: hireMode === '1' ? 'OTHER' : 'ORDER',
      left: timeToPay(order),
      paid: isPaid(order),
      orderId: order.id,
    }
  )
}
