import { getUser } from '@/app/session'
import { orderOnce } from '@/components/payment/orderOnce'
import { attempt, postFormDataById, type RemarkAnswer } from '@/utils/api'
import { stateOf } from './payable'
import { placeDeposit, sayNoNumber } from './placing'
import type { Placed } from './toCashier'

/**
 * Orders one piece of a service by the answers to its form. A refused order can be tried again without saving them
 * twice, and whoever comes back with the same answers gets the same order.
 */
export function useDeposit() {
  let saved: { answers: string; id: string } | undefined

  async function save(groupId: string, remarkItems: RemarkAnswer[]) {
    const answers = JSON.stringify(remarkItems)
    if (saved?.answers === answers) return saved.id
    const form = { userId: getUser().id ?? '', groupId, remarkItems, relationId: '' }
    const reply = await attempt(postFormDataById(form))
    saved = reply && { answers, id: String(reply.data ?? '') }
    return saved?.id
  }

  async function place(goodsId: string, groupId: string, remarkItems: RemarkAnswer[]) {
    const from_id = await save(groupId, remarkItems)
    if (from_id === undefined) return undefined
    const { id: user_id, nickName: user_name } = getUser()
    const goods_list = JSON.stringify([{ goods_id: goodsId, quantity: 1 }])
    return placeDeposit({ user_id, user_name, app_type: 'MA', goods_list, from_id })
  }

  return (goodsId: string, groupId: string, remarkItems: RemarkAnswer[]) =>
    orderOnce<Placed>({
      wanted: { deposit: goodsId, groupId, remarkItems },
      about: `deposit ${goodsId}`,
      staysHere: true,
      question: 'workOrders.maybePlaced',
      sayNoNumber,
      ask: stateOf,
      place: () => place(goodsId, groupId, remarkItems),
    })
}
