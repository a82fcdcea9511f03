import { noteNumber, purchaseBy } from '@/components/payment/purchases'
import { getWorkSupInfo, inBackground, listOf, ordeWorkOrderCmd } from '@/utils/api'
import { isPaid, timeToPay } from '../../../components/payable'
import {
  askedFees,
  callbackAddress,
  hiredFor,
  type AskedFee,
  type Placed,
  type WorkCashierQuery,
} from '../../../components/toCashier'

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
  /** What was chosen where it was ordered. */
  placed?: Placed
  /** What else pays for the same. */
  about?: string
}

/** Whether the money is for the worker, and not for the order itself. */
export const isForWorker = ({ isFrom, isOfferMode }: Partial<WorkCashierQuery>) =>
  Boolean(isFrom) || isOfferMode === '1'

/** What a worker asks by now: they may have changed it since the user was told. */
async function priceNow({ about, orderId }: AskedFee, number: string) {
  const isMeant = ({ id }: { id: string }) => id === number
  const orderNo = hiredFor(about)
  if (orderNo)
    return listOf((await ordeWorkOrderCmd({ cmd: 'SeeWork', orderNo })).data?.offer).find(isMeant)?.price
  if (!orderId) return undefined
  return listOf((await getWorkSupInfo({ orderId })).data?.workOrderSup).find(isMeant)?.workAmount
}

/** What the user was asked for; nothing else is taken. */
export async function feeBill({ orderSn = '' }: Partial<WorkCashierQuery>): Promise<Bill | undefined> {
  const fee = askedFees.find(orderSn)
  if (!fee?.caption) return undefined
  const price = await inBackground(() => priceNow(fee, orderSn))
  return { ...fee, amount: price ?? fee.amount ?? '', outTradeNo: orderSn, scene: 'OTHER' }
}

/** An order is read by its number: the one that was placed last may be another. */
export async function orderBill({ orderId = '' }: Partial<WorkCashierQuery>): Promise<Bill | undefined> {
  const { data: order } = await ordeWorkOrderCmd({ cmd: 'SeeWork', orderNo: orderId })
  if (order?.thirdOutTradeNo) noteNumber(orderId, order.thirdOutTradeNo)
  const { order: placed, outTradeNo } = purchaseBy<Placed>(orderId) ?? {}
  return (
    order && {
      outTradeNo: order.thirdOutTradeNo || outTradeNo || '',
      amount: order.totalAmount ?? '',
      caption: listOf(order.goods)
        .map(({ goodsName }) => goodsName)
        .join('、'),
      callbackUrl: placed?.callbackUrl || order.Callback || callbackAddress(order.callback) || undefined,
      scene: 'ORDER',
      left: timeToPay(order),
      paid: isPaid(order),
      orderId: order.id,
      placed,
    }
  )
}
