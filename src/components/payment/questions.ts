import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { isTakeaway, orderIn } from '@/components/orders/codes'
import { withHttpTimeout } from '@/platform/http'
import { codeFor } from '@/platform/lateCode'
import {
  getInvestPayStatus,
  getOrderstatus,
  inBackground,
  ordeWorkOrderCmd,
  orderNoPayGet,
  type ApiReply,
  type OrderInfo,
} from '@/utils/api'
import { noteArrived, purchaseBy, type Knowing, type Purchase, type Question } from './purchases'

const rental = () => codeFor(() => import('@/components/rental/hasArrived'))

/** A purchase keeps their name beyond a restart. */
const knowing: Record<Knowing, (number: string) => Promise<ApiReply>> = {
  cashier: (number) => getOrderstatus(number),
  workOrders: (number) => getOrderstatus(number),
  investments: (number) => getInvestPayStatus(number),
  rental: async (number) => (await rental()).hasArrived(number),
}

/** Asks whether the money for a purchase is there. */
export const question =
  ({ outTradeNo = '', knownAs, asked = 'cashier', arrived }: Partial<Purchase>): Question =>
  async () =>
    arrived === 'server' ? { code: 0, data: true } : knowing[asked](knownAs ?? outTradeNo)

/** The same by the number that it is paid by. */
export const questionOf = (outTradeNo: string): Question => question(purchaseBy(outTradeNo) ?? { outTradeNo })

/** Cancelled, or refunded: it pays for nothing more. The codes of food are its own. */
export const isGivenUp = (order: OrderInfo) => isCode(order.status, 6, isTakeaway(order) ? 7 : 5)

/** The way to those who return the money for an order. */
export const supportFor = ({ id, shopId }: Partial<OrderInfo>) => ({
  route: '/shopPackage/pages/customer-service/customer-service-list/index',
  query: { ...(shopId && { shopId }), ...(id && { orderInfoId: id }) },
  word: t('orderRefunds.contact'),
})

/** Who returns the money for an order that is cancelled by now; nothing for what isn't, or is no order. */
async function payerBack({ outTradeNo = '', ofOrder: id, asked }: Purchase) {
  if (asked === 'rental')
    return (await (await rental()).isRoomCancelled(outTradeNo)) ? supportFor({}) : undefined
  if (!id) return undefined
  if (asked === 'workOrders') {
    const work = (await ordeWorkOrderCmd({ cmd: 'SeeWork', orderNo: id })).data
    return work && isCode(work.status, 0) ? supportFor({}) : undefined
  }
  const order = orderIn((await orderNoPayGet(id)).data)
  return order && isGivenUp(order) ? supportFor(order) : undefined
}

/** ms; the way on to "支付成功" waits for it. */
const patience = 5000

/**
 * Notes that the money for a number is there, and gives whether it has paid for anything. An order may have been cancelled
 * while its payer was at their wallet: then the shop has to return the money, which they are told instead.
 */
export async function noteMoney(number: string, arrived: Purchase['arrived'] = 'server'): Promise<boolean> {
  const purchase = purchaseBy(number)
  if (!purchase) return true
  if (purchase.arrived === 'server') return !purchase.isOver
  const onward = await inBackground(() => withHttpTimeout(patience, () => payerBack(purchase)))
  noteArrived(number, onward ? { arrived: 'server', isOver: true, onward } : { arrived })
  return !onward
}
