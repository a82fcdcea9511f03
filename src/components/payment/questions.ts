import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { isGivenUp, orderIn } from '@/components/orders/codes'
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

const fillUps = () => codeFor(() => import('./fillUps'))
const rental = () => codeFor(() => import('@/components/rental/hasArrived'))

/** A purchase keeps their name beyond a restart. */
const knowing: Record<Knowing, (number: string, purchase: Partial<Purchase>) => Promise<ApiReply>> = {
  cashier: (number) => getOrderstatus(number),
  workOrders: (number) => getOrderstatus(number),
  investments: (number) => getInvestPayStatus(number),
  rental: async (number) => (await rental()).hasArrived(number),
  async fillUps(number, purchase) {
    const reply = await getOrderstatus(number)
    return reply.data === true ? reply : { ...reply, data: Boolean(await keptBy(purchase)) }
  },
}

/** Asks whether the money for a purchase is there. */
export function question(purchase: Partial<Purchase>): Question {
  const { outTradeNo = '', knownAs, asked = 'cashier', arrived } = purchase
  return async () =>
    arrived === 'server' ? { code: 0, data: true } : knowing[asked](knownAs ?? outTradeNo, purchase)
}

/** The same by the number that it is paid by. */
export const questionOf = (outTradeNo: string): Question => question(purchaseBy(outTradeNo) ?? { outTradeNo })

/** The way to those who return the money for an order. */
export const supportFor = ({ id, shopId }: Partial<OrderInfo>) => ({
  route: '/shopPackage/pages/customer-service/customer-service-list/index',
  query: { ...(shopId && { shopId }), ...(id && { orderInfoId: id }) },
  word: t('orderRefunds.contact'),
})

/** Money that has filled up the payer's own purse, and pays for nothing. */
const keptBy = async ({ fillsUp, ofOrder = '' }: Partial<Purchase>) =>
  fillsUp && (await fillUps()).keptMoney(fillsUp, ofOrder)

/** Where money stands that pays for nothing, and where its payer goes on; nothing if it pays for what they bought. */
async function stranded(purchase: Purchase): Promise<Pick<Purchase, 'news' | 'onward'> | undefined> {
  const { outTradeNo = '', ofOrder: id, asked, fillsUp } = purchase
  if (fillsUp) return keptBy(purchase)
  if (asked === 'rental')
    return (await (await rental()).isRoomCancelled(outTradeNo)) ? { onward: supportFor({}) } : undefined
  if (!id) return undefined
  if (asked === 'workOrders') {
    const work = (await ordeWorkOrderCmd({ cmd: 'SeeWork', orderNo: id })).data
    return work && isCode(work.status, 0) ? { onward: supportFor({}) } : undefined
  }
  const order = orderIn((await orderNoPayGet(id)).data)
  return order && isGivenUp(order) ? { onward: supportFor(order) } : undefined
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
  const over = await inBackground(() => withHttpTimeout(patience, () => stranded(purchase)))
  noteArrived(number, over ? { arrived: 'server', isOver: true, ...over } : { arrived })
  return !over
}
