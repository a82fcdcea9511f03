import { getUser } from '@/app/session'
import { noteUsed, orderOnce } from '@/components/payment/keptOrders'
import { attempt, creating, postFormDataById, type RemarkAnswer } from '@/utils/api'
import { matchingOrderPay } from '@/utils/api/orderMatching'
import { stateOf } from './payable'
import { placedOrders } from './toCashier'

/** Home needs the module of the call, and not what asks before a repeat. */
const order = creating('deposit', matchingOrderPay, {
  by: ['goods_list'],
  question: 'workOrders.maybePlaced',
})

interface DepositOrder {
  orderNo: string
}

/**
 * Orders one of a service by the answers to its form. A refused order can be tried again without saving them twice, and
 * whoever comes back with the same answers gets the same order.
 */
export function useDeposit() {
  let saved: { answers: string; id: string } | undefined

  async function save(groupId: string, remarkItems: RemarkAnswer[]) {
    const answers = JSON.stringify(remarkItems)
    if (saved?.answers === answers) return saved.id
    const form = { userId: getUser().id ?? '', groupId, remarkItems, relationId: '' }
    const reply = await attempt(postFormDataById<string | null>(form))
    saved = reply && { answers, id: String(reply.data ?? '') }
    return saved?.id
  }

  async function place(goodsId: string, groupId: string, remarkItems: RemarkAnswer[]) {
    const from_id = await save(groupId, remarkItems)
    if (from_id === undefined) return undefined
    const { id: user_id, nickName: user_name } = getUser()
    const goods_list = JSON.stringify([{ goods_id: goodsId, quantity: 1 }])
    const asked = { user_id, user_name, app_type: 'MA', goods_list, from_id } as const
    const placed = (await attempt(order(asked)))?.data
    const orderNo = placed?.orderInfo?.order_no
    if (!orderNo) return undefined
    placedOrders.note(orderNo, { callbackUrl: '', services: `deposit ${goodsId}`, orderSn: placed?.orderSn })
    return { id: orderNo, order: { orderNo } }
  }

  return async (goodsId: string, groupId: string, remarkItems: RemarkAnswer[]) => {
    const bill = { deposit: goodsId, groupId, remarkItems }
    const found = await orderOnce<DepositOrder>(bill, () => place(goodsId, groupId, remarkItems), stateOf)
    // The user sees what became of it; the same again is a new order.
    if (found?.paid) noteUsed(bill)
    return found
  }
}
