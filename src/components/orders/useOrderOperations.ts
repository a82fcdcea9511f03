/*
 * Carries out what the buttons of an order stand for: it asks the user, calls the server, opens
 * pages, and reports results through `emit`, leaving it to the page to update what it shows.
 * Deleting, receiving and cancelling share one path: a confirmed question, then a call through
 * `accepted`, then an event. A declined question or a failed call ends quietly here, except that a
 * refusal emits `orderCancel` so that the page reads the order again. Cancelling a booked service
 * first asks how the visit stands and what comes back.
 */
import { AppStore } from '@/app/store'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { toAppointProject } from '@/common/util/appoint'
import { askHere } from '@/components/use/askHere'
import { dropMessages, showToast } from '@/platform/dialogs'
import { push, type QueryValues } from '@/platform/pages'
import {
  appointOrderCancelCost,
  attempt,
  cancelVirtualOrder,
  getAppointOrderQrDetail,
  inBackground,
  isRefused,
  isUnanswered,
  orderCancel,
  orderDel,
  orderGet,
  orderReceive,
  type ApiReply,
  type OrderInfo,
} from '@/utils/api'
import { isCodeFun } from '@/utils/globalFun'
import { courseIn, openCourse } from '../courses/course'
import { payOrder } from '../payment/cashier/toCashier'
import { mayCancel } from '../payment/doubts'
import { noteCancelled } from '../payment/purchases'
import { chooseForAfterSales, type AfterSalesChoice } from './afterSalesHandOver'
import { choosesLines, isBeingRefunded, isGivenUp, isTakeaway, payNumber, wholeId } from './codes'
import type { OperationName } from './operations'
import { isOver, returnOf, visitNow } from './visits'

/**
 * Maps the name of an event to the tuple of its arguments, from which the type of `emit` below is
 * derived.
 */
export interface OperationEvents {
  orderDel: [reply: ApiReply]
  /** The order was cancelled, or turned out to be paid or to have gone on otherwise: the page reads it again. */
  orderCancel: [reply?: ApiReply]
  orderReceive: [reply: ApiReply]
  /** The picture of the code that the shop wants to see. */
  showCode: [picture: string, order: OrderInfo]
  cancelVirtualOrder: [orderId: string]
}

/**
 * Handed over with each call rather than once at setup, so a handler works with the values its
 * caller passes at that moment.
 */
interface Bar {
  isVirtual: boolean
  isCourse: boolean
  shopRefunds: AfterSalesChoice
  /** What the tenant says about cancelling a booked service. */
  cancelTerms: string
}

const open = (route: string, query?: QueryValues) => attempt(push(route, query))

async function isConfirmed(content: string) {
  const { confirm } = await askHere({
    content,
    cancelText: t('userCenter.cancelText'),
    confirmText: t('userCenter.confirmText'),
    confirmColor: '#ff0000',
  })
  return confirm
}

/** Gives a paid service back. When only the answer gets lost, the order itself tells that it is done. */
async function giveBack(orderId: string, refundAmount: number | string): Promise<ApiReply> {
  try {
    return await cancelVirtualOrder({ orderId, refundAmount })
  } catch (failure) {
    // The order is read only when no answer came. After a refusal this is false, and the original
    // failure goes on to `accepted`, which has to recognise it.
    const order = isUnanswered(failure) && (await inBackground(() => orderGet(orderId)))?.data
    if (!order || !(isGivenUp(order) || isBeingRefunded(order))) throw failure
    dropMessages()
    // Shaped like a reply of the server, so the caller goes on as if the answer had arrived.
    return { code: 0, data: true }
  }
}

/**
 * What the buttons of an order do. A part of an order is paid, cancelled and deleted with the whole, but received alone
 * unless it is of courses.
 */
export function useOrderOperations(
  emit: <Name extends keyof OperationEvents>(name: Name, ...payload: OperationEvents[Name]) => void,
) {
  /** What the server refuses has mostly been cancelled, sent or received meanwhile. */
  const accepted = (call: Promise<ApiReply>) =>
    attempt(
      call.catch((failure: unknown) => {
        // Refused deletions and receipts emit `orderCancel` too, without a reply. Throwing again
        // makes `attempt` yield nothing, so the caller stops before its own event.
        if (isRefused(failure)) emit('orderCancel')
        throw failure
      }),
    )

  // `call` is a function so that the request starts only after the user has agreed; a promise
  // would already be under way.
  async function change(event: 'orderDel' | 'orderReceive', question: string, call: () => Promise<ApiReply>) {
    if (!(await isConfirmed(question))) return
    const reply = await accepted(call())
    if (reply) emit(event, reply)
  }

  // `satisfies` makes the compiler demand a handler for every `OperationName` and reject others,
  // while each handler keeps its own return type.
  return {
    orderDel: (order) => change('orderDel', t('orderOperate.isDelOrder'), () => orderDel(wholeId(order))),
    async orderCancel(order) {
      // Set only for a part of an order, as a warning put in front of the question. A doubt from
      // `mayCancel` replaces the usual question, not this warning.
      const others = order.parentId ? `${t('orderOperate.cancelsOthers')}\n` : ''
      const may = await mayCancel(
        payNumber(order),
        (doubt) => isConfirmed(others + (doubt ?? t('orderOperate.isCancelOrder'))),
        () => emit('orderCancel'),
      )
      // Without leave `reply` is false as well, so one check covers both a declined and a failed
      // cancellation.
      const reply = may && (await accepted(orderCancel(wholeId(order))))
      if (!reply) return
      // Noted only once the server has agreed, and before the event, so whoever handles the event
      // finds the note in place.
      noteCancelled(payNumber(order))
      emit('orderCancel', reply)
    },
    orderReceive: (order, { isCourse }) =>
      change('orderReceive', t('orderOperate.isConfirmReceipt'), () =>
        orderReceive(isCourse ? wholeId(order) : order.id || order.parentId!),
      ),

    goPay: (order, { isCourse }) =>
      // Food is paid where its own order stands.
      isTakeaway(order)
        ? open('/restaurantPackage/pages/orderDetails/orderDetails', { id: order.id })
        : payOrder(order, { cashier: isCourse ? 'courses' : 'mall' }),
    updateAddress: (order) =>
      open('/shopPackage/pages/order/order-update-address/index', {
        logisticsId: order.logisticsId,
        orderId: order.id,
        outTradeNo: order.orderNo,
        shop_id: order.shopId,
        thirdPlatformFrom: order.thirdPlatformFrom,
      }),
    // Here `id` is that of the logistics record and `order_id` that of the order; the address page
    // above takes the order as `orderId`.
    orderLogistics: (order) =>
      open('/shopPackage/pages/order/order-logistics/index', {
        id: order.orderLogistics?.id,
        outTradeNo: order.orderNo,
        shop_id: order.shopId,
        thirdPlatformFrom: order.thirdPlatformFrom,
        order_id: order.id,
      }),
    orderAppraise: ({ id }) => open('/shopPackage/pages/appraises/form/index', { orderId: id }),

    /** To the course that was bought, or that comes with what was. */
    async toLessons(order) {
      // Null means that the course is gone, which the user is told. Any other empty result ends
      // without a word from here.
      const course = await attempt(courseIn(order))
      if (course) await openCourse(course)
      else if (course === null) showToast(t('courses.gone'))
    },

    async goRefund(order, { shopRefunds }) {
      if (!isCodeFun('mallapi:enterprise:order:action')) return
      // A group that isn't complete yet, or a service that nobody has used, is given back as a whole.
      const choice = choosesLines(order) ? shopRefunds : { list: order.listOrderItem ?? [], info: order }
      if (!choice.list?.length) return showToast(t('orderOperate.selectGoods'))
      // Must come before the page opens: only the status travels in the query, the chosen lines go
      // through this handover. `useOrderList` empties it whenever its page is shown.
      chooseForAfterSales(choice)
      await open('/shopPackage/pages/order/order-refunds/submitRefund/submitRefund', { status: order.status })
    },

    async concatShop(order, { isVirtual }) {
      if (!isCode(AppStore.customer_service_type, 2)) return
      await open('/shopPackage/pages/customer-service/customer-service-list/index', {
        shopId: order.shopId,
        ...(isVirtual ? { goodsSpuId: order.listOrderItem?.[0]?.spuId } : { orderInfoId: order.id }),
      })
    },

    async showCode(order) {
      // Without a reservation the order carries its own code and no request is needed. Otherwise
      // the code is asked for by the parent's id, and a failed request emits nothing.
      if (!order.listOrderItem?.[0]?.isReserve) return emit('showCode', order.afhalenCode ?? '', order)
      const reply = await attempt(getAppointOrderQrDetail({ parentId: order.parentId }))
      if (reply) emit('showCode', reply.data ?? '', order)
    },
    toAppointOrderDetail: ({ parentId }) =>
      open('/appointPackage/pages/appointDetail/appointDetail', { parentId }),
    switchAppoint: (order) =>
      order.subscribeNo
        ? open('/appointPackage/pages/appointList/appointList')
        : attempt(
            toAppointProject({
              rightId: order.listOrderItem?.[0]?.spuId,
              paid: order.listOrderItem?.[0] ?? {},
              params: {
                is_skip: 1,
                isPay: order.isPay,
                orderIds: order.id,
              },
            }),
          ),
    async cancelVirtualOrder(order, { cancelTerms }) {
      const { id, subscribeNo, paymentPrice, paymentPoints } = order
      // Read afresh, since the order on the page may be out of date. If the server tells nothing,
      // `isOver` is false and the cancellation goes on.
      if (subscribeNo && isOver(await visitNow(subscribeNo), 'cancel')) return emit('orderCancel')
      // Asked before the question, because the amount is part of it; without an answer nothing is
      // cancelled.
      const cost = await attempt(appointOrderCancelCost({ orderId: subscribeNo, cost: String(paymentPrice) }))
      if (!cost) return
      // A late cancellation may cost something.
      const points = paymentPoints ? `${t('orderRefundsForm.integral')} ${paymentPoints}` : ''
      // Empty lines drop out: with no terms, no points and 20 to give back, the user reads just
      // the question and the refund.
      const lines = [t('showModal.isCancelReservation'), cancelTerms, returnOf(order, cost.data), points]
      if (!(await isConfirmed(lines.filter(Boolean).join('\n')))) return
      // Sends the same amount that the user has just agreed to.
      const reply = await accepted(giveBack(id, cost.data))
      if (!reply) return
      // An amount of 20 or '20' says that money was paid back; 0, or anything that isn't a number,
      // says only that it was cancelled.
      showToast(t(Number(cost.data) > 0 ? 'orderOperate.paidBack' : 'appointList.Canceled'))
      emit('cancelVirtualOrder', id)
    },
  } satisfies Record<OperationName, (order: OrderInfo, bar: Bar) => unknown>
}
