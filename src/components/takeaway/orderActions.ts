import { t } from '@/app/translator'
import { mayCancel } from '@/components/payment/doubts'
import { noteCancelled } from '@/components/payment/purchases'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showModal, showToast } from '@/platform/dialogs'
import { push } from '@/platform/pages'
import {
  addShopCart,
  attempt,
  cancel,
  clearShopCart,
  getShopCart,
  inBackground,
  listOf,
  postShopCart,
  Reminder,
  type TakeawayCartLine,
  type TakeawayOrder,
} from '@/utils/api'
import { linePiece } from './cartLines'
import { canCancel, isPaid, paidBy } from './orderSteps'

// What users do with their takeaway orders.

export const orderList = '/shopPackage/pages/order/order-list/takeawayOrderList'

export const openMenu = (shopId: string) =>
  attempt(push('/shopPackage/pages/productDdetails/index', { id: shopId }))

export const openDish = (id: string, shopId: string) =>
  attempt(push('/restaurantPackage/pages/shopDetails/shopDetails', { id, shopId }))

export const openOrder = ({ id }: TakeawayOrder) =>
  attempt(push('/restaurantPackage/pages/orderDetails/orderDetails', { id }))

/** The order is named by the key that elsewhere names a variant. */
export const openReview = ({ id, shopId }: TakeawayOrder) =>
  attempt(push('/restaurantPackage/pages/evaluate/evaluate', { shopId, skuId: id }))

/** Refunds are asked for where those of the mall are. */
export const openRefund = ({ id }: TakeawayOrder) =>
  attempt(push('/shopPackage/pages/order/order-detail/index', { id }))

/** Only the shop can change what was ordered. */
export const askShop = (shopId: string) =>
  attempt(push('/shopPackage/pages/customer-service/customer-service-list/index', { shopId }))

/** The order has a conversation of its own with the shop and the rider. */
export const chatAboutOrder = ({ id, shopId, shopInfo }: TakeawayOrder) =>
  attempt(
    push('/timPackage/pages/TUI-Login/login', { conversationID: id, i: 3, name: shopInfo?.name, shopId }),
  )

const linesAt = async (shopId: string) => {
  const reply = await attempt(getShopCart({ shopId }))
  return reply && listOf(reply.data?.foodShopCartItemList)
}

/** The server takes a piece a request. What is sold out by now stays away. */
async function putBack(lines: TakeawayCartLine[]) {
  for (const line of lines)
    for (let pieces = Number(line.quantity); pieces > 0; pieces--)
      await inBackground(() => addShopCart({ ...linePiece(line), type: '1' }))
}

/** What a user can do with a takeaway order. Each does its work once, however often it is tapped. */
export function useTakeawayOrderActions() {
  /**
   * Asks, and cancels an order that the shop hasn't accepted; others lead to the refund. True once it is cancelled, false
   * when the user would rather not; nothing when it has failed: the order may stand otherwise than the page shows.
   */
  const { submit: cancelOrder } = useSubmitGuard(async (order: TakeawayOrder) => {
    if (!canCancel(order)) {
      await openRefund(order)
      return false
    }
    const question = isPaid(order)
      ? { title: t('takeaway.refundTitle'), content: t('takeaway.refundWay') }
      : { title: t('orderOperate.cancelOrder'), content: t('orderOperate.isCancelOrder') }
    let isDeclined = false
    const ask = async (doubt = question.content) => {
      const answer = await showModal({
        ...question,
        content: doubt,
        cancelText: t('takeaway.keepOrder'),
        confirmText: t('orderOperate.cancelOrder'),
      })
      isDeclined = !answer.confirm
      return answer.confirm
    }
    const may = isPaid(order) ? await ask() : await mayCancel(paidBy(order), ask)
    if (!may) return isDeclined ? false : undefined
    if (!(await attempt(cancel(order.id)))) return undefined
    noteCancelled(paidBy(order))
    showToast(t('rental.cancelled'))
    return true
  })

  const { submit: remindShop } = useSubmitGuard(async ({ id }: TakeawayOrder) => {
    if ((await attempt(Reminder(id)))?.ok) showToast(t('takeaway.reminded'))
  })

  /** Fills the shop's cart with what was ordered, and opens its menu. If it can't be, the cart is as it was. */
  const { submit: orderAgain } = useSubmitGuard(async (order: TakeawayOrder) => {
    const { shopId } = order
    const former = await linesAt(shopId)
    if (!former) return
    const isEmptied = await attempt(clearShopCart({ shopId }))
    if (!isEmptied || !(await attempt(postShopCart(order)))) {
      // Without an answer it may have been emptied or filled all the same.
      const lines = await linesAt(shopId)
      if (lines ? !lines.length : isEmptied) return putBack(former)
      if (!isEmptied) return
    }
    await openMenu(shopId)
  })

  return { cancelOrder, remindShop, orderAgain }
}
