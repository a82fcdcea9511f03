/*
 * Loads one order for its detail page, together with its pickup point, booking code and rider, and
 * keeps track of the lines ticked for after-sales. useRecord calls readOrder and hands the order
 * to readCode and findRider, which fill refs of their own. What the user ticks stays in a list of
 * ids, from which cancelInfo derives the choice anew whenever the order or the ticks change.
 */
import { computed, ref, shallowRef } from 'vue'
import { $onLaunched } from '@/app/launch'
import { tenantHas } from '@/app/tenants'
import { isCode } from '@/common/isCode'
import {
  chosenForAfterSales,
  type AfterSalesChoice,
  type ShownOrder,
} from '@/components/orders/afterSalesHandOver'
import { choosesLines, isByRider, isVirtualOrder } from '@/components/orders/codes'
import { useRecord } from '@/components/use/useRecord'
import { replace, usePage } from '@/platform/pages'
import {
  attempt,
  getAppointOrderQrDetail,
  listOf,
  orderGet,
  shopInfoGet,
  type OrderInfo,
  type OrderItem,
} from '@/utils/api'
import { askRiderService } from '@/utils/riderService'

export interface DetailQuery {
  id: string
  /** Names the order when there is no id. */
  order_no: string
  /** Set: the cashier opens as soon as the order is there. */
  callPay: string
  /** Set for work goods. */
  isWorkGoods: string
  /** Set for courses, which have a cashier of their own. */
  isCourse: string
}

export interface Rider {
  user_name?: string | null
  phone?: string | null
  lat?: number | string | null
  lng?: number | string | null
}

/**
 * The order number is sent under both names. A reply with another status than 0, or without data,
 * gives undefined, which findRider takes as nothing new.
 */
async function readRider({ orderNo }: OrderInfo): Promise<Rider | undefined> {
  const query = { group_no: orderNo, third_order_no: orderNo }
  const reply = await askRiderService<{ status?: number; data?: Rider | null }>(
    '/api/external/getMotormanInfo',
    query,
    'GET',
  )
  return isCode(reply?.status, 0) ? (reply?.data ?? undefined) : undefined
}

/**
 * Of 3 pieces with 1 refunded, 2 are left; a missing refundNum counts as none refunded.
 */
export const piecesLeft = ({ quantity, refundNum }: OrderItem) => quantity - (refundNum ?? 0)

/** One order with what belongs to it, and the lines that the user ticks for after-sales. */
export function useOrderDetail(query: Partial<DetailQuery>) {
  const page = usePage()
  const detail = useRecord(readOrder, { use: (order) => Promise.all([readCode(order), findRider(order)]) })
  const { record: orderInfo, reload: load } = detail
  const appointUrl = ref('')
  const riderInfo = shallowRef<Rider>()

  const canChoose = computed(() => Boolean(orderInfo.value && choosesLines(orderInfo.value)))
  // Begins with the lines handed over for after-sales earlier, so those are still ticked.
  const ticked = ref((chosenForAfterSales().list ?? []).map(({ id }) => id))
  const toggle = ({ id }: OrderItem) =>
    (ticked.value = ticked.value.includes(id)
      ? ticked.value.filter((other) => other !== id)
      : [...ticked.value, id])
  // Ids that aren't in this order, or whose line has no piece left, stay in ticked but don't get
  // into the choice.
  const cancelInfo = computed<AfterSalesChoice>(() => ({
    list: listOf(orderInfo.value?.listOrderItem).filter(
      (line) => ticked.value.includes(line.id) && piecesLeft(line) > 0,
    ),
    info: orderInfo.value,
  }))

  async function readOrder(): Promise<{ data?: ShownOrder }> {
    await $onLaunched
    // Once an order is loaded its own id is used, so a page opened by order_no reloads by id.
    const key = orderInfo.value?.id || query.id || query.order_no
    const order = key && (await orderGet(key)).data
    if (!order) {
      // The page may have been left while the request ran; then the list must not replace what the
      // user sees now.
      if (page.shown) await attempt(replace('/shopPackage/pages/order/order-list/index'))
      return {}
    }
    const point = order.afhalenId && (await attempt(shopInfoGet(order.afhalenId)))
    // With no pickup point or a failed request, the point read earlier is kept, so a reload
    // doesn't blank it.
    const afhalenInfo = point ? point.data : orderInfo.value?.afhalenInfo
    const listOrderItem = listOf(order.listOrderItem)
    return { data: { ...order, listOrderItem, afhalenInfo, isWorkGoods: Boolean(query.isWorkGoods) } }
  }

  /** The code of a booked service comes from the appointment. */
  async function readCode(order: OrderInfo) {
    if (!isVirtualOrder(order) || !order.listOrderItem?.[0]?.isReserve || !order.subscribeNo) return
    const reply = await attempt(getAppointOrderQrDetail({ orderId: order.subscribeNo }))
    if (reply) appointUrl.value = reply.data ?? ''
  }
  async function findRider(order: OrderInfo) {
    // A reading that brings nothing leaves the last known rider in place.
    if (isByRider(order) && tenantHas('asksForRider'))
      riderInfo.value = (await readRider(order)) ?? riderInfo.value
  }

  return { detail, orderInfo, appointUrl, riderInfo, canChoose, ticked, toggle, cancelInfo, load }
}
