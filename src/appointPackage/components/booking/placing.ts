import { ledger } from '@/app/ledger'
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { validateMobile } from '@/common/validators'
import { isEnough } from '@/components/checkout/leastAmount'
import { orderOnce } from '@/components/payment/keptOrders'
import { usePayment } from '@/components/payment/usePayment'
import { useSendOnce } from '@/components/use/useSendOnce'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showToast } from '@/platform/dialogs'
import { push, replace } from '@/platform/pages'
import {
  appointOrderPaySuccess,
  appointOrderPlaceOrder,
  attempt,
  hasCode,
  orderNew,
  orderNoPayGet,
  postAllPurposePay,
  type NewOrder,
} from '@/utils/api'
import { orderIn } from '@/components/orders/codes'
import { isAtHome, keepContact, type BookedTime, type Booking } from './booking'
import { appointmentOf, callbackUrl, orderOf, paidByEarlier, paidByNew, type PaidBy } from './request'

/** Appointments by the order that pays for them: whoever comes back to the booking has one already. */
const placed = ledger<string>('appointments', { days: 1 })

/** The first thing that keeps a booking from being placed, in words. */
function faultOf({ mode, address, contact }: Booking): string | undefined {
  if (!mode.value) return '请选择服务方式'
  if (isAtHome(mode.value) && !address.value.detailInfo) return '请选择地址'
  if (!contact.name.trim()) return '请输入联系人称呼'
  if (!contact.phone.trim()) return '请输入手机号码'
  if (!validateMobile(contact.phone.trim())) return '手机号码有误'
  return undefined
}

const agreementFault = () =>
  tenantHas('choosesPlaceOfService')
    ? '请阅读并同意上门服务协议'
    : `${t('appointPackageComfirmOrder.Pleasetick')}<刮痧注意事项及风险知情书>`

/** Places the appointment with the order that pays for it, once, and goes on to the payment or to what was booked. */
export function usePlacing(booking: Booking, timeOf: () => BookedTime | string, agreed: () => boolean) {
  const { query, withCard, shared } = booking
  const sendOnce = useSendOnce(() => ({
    content: t('booking.maybePlaced'),
    confirmText: t('appointProject.submitAppointment'),
  }))
  const payment = usePayment()

  /** The id of the appointment; nothing when the shop refuses it. */
  async function appoint(time: BookedTime, paidBy: PaidBy, isPaid: boolean) {
    const { order } = paidBy
    const known = order && placed.find(order.id)
    if (known) return known
    const request = { ...appointmentOf(booking, time, paidBy) }
    const sent = await sendOnce(async () => {
      const reply = isPaid ? await appointOrderPaySuccess(request) : await appointOrderPlaceOrder(request)
      return hasCode(reply, 0) ? reply.data : Promise.reject(reply)
    })
    if (!sent) return void showToast('预约失败')
    const { reply } = sent
    const id = String((typeof reply === 'object' ? reply?.orderId : reply) ?? '')
    if (order) placed.note(order.id, id)
    showToast('预约成功')
    return id
  }

  const toSuccess = (phpOrderId: string, orderId = query.order_id) =>
    attempt(
      replace('/appointPackage/pages/appointSuccess/appointSuccess', {
        shop_id: query.shop_id,
        orderId,
        phpOrderId,
      }),
    )

  function toCashier(go: typeof push, phpOrderId: string, { id, isPay, orderNo }: NewOrder) {
    const { shop_id } = query
    return attempt(
      go('/shopPackage/pages/pay/index', { isPay, orderId: id, shop_id, orderNo, phpOrderId, is_appoint: 1 }),
    )
  }

  /** A booking with a package card mostly costs nothing any more, which the server has to be told. */
  async function settle(phpOrderId: string, placedOrder: NewOrder) {
    const order = orderIn((await attempt(orderNoPayGet(placedOrder.id)))?.data)
    if (!order) return
    if (Number(order.paymentPrice) > 0) return toCashier(push, phpOrderId, placedOrder)
    const end = await payment.payWith({
      payType: '3',
      free: true,
      outTradeNo: order.orderNo,
      post: async () => {
        const reply = await postAllPurposePay({
          outTradeNo: order.orderNo,
          relationId: '',
          amount: order.paymentPrice,
          body: order.name,
          payType: '3',
          tradeType: 'MWEB',
          scene: 'ORDER',
          subScene: '',
          callbackUrl: callbackUrl(),
        })
        return reply.data ? reply : Promise.reject(reply)
      },
    })
    if (end === 'settled' || end === 'paid') await toSuccess(phpOrderId, placedOrder.id)
  }

  async function place(time: BookedTime) {
    const standsAlready = query.is_skip === '1'
    if (standsAlready || query.appointModel === '2') {
      const phpOrderId = await appoint(time, paidByEarlier(booking), standsAlready)
      if (phpOrderId === undefined) return
      const unpaid = standsAlready && query.isPay !== '1' && query.appointModel !== '2' && query.orderIds
      return unpaid
        ? toCashier(replace, phpOrderId, { id: unpaid, isPay: '0', orderNo: query.orderNo })
        : toSuccess(phpOrderId)
    }
    const wanted = orderOf(booking)
    const found = await orderOnce({ ...wanted, ...time }, async () => {
      const reply = await attempt(orderNew<NewOrder | null>({ ...wanted }))
      if (!hasCode(reply, 0) || !reply?.data?.id) return undefined
      const { id, isPay, orderNo, orderIds, orders } = reply.data
      return { id, order: { id, isPay, orderNo, orderIds, orders } }
    })
    if (!found) return
    const { order, paid } = found
    const phpOrderId = await appoint(time, paidByNew(order, shared), paid)
    if (phpOrderId === undefined) return
    if (paid) return toSuccess(phpOrderId, order.id)
    return withCard ? settle(phpOrderId, order) : toCashier(replace, phpOrderId, order)
  }

  return useSubmitGuard(async () => {
    const time = timeOf()
    if (typeof time === 'string') return showToast(time)
    const uncover = showLoading('提交中...', true)
    try {
      // A price that is missing or under way is none.
      if (booking.pricing.value !== 'done') return showToast(t('goodsDetail.networkBusy'))
      if (!(await isEnough(Number(booking.orderAmount.value)))) return
      const fault = faultOf(booking)
      if (fault) return showToast(fault)
      keepContact(booking.contact)
      if (!agreed()) return showToast(agreementFault())
      if (booking.form?.id && !booking.answers.value.length)
        return showToast({ title: '请先填写表单', icon: 'error' })
      await place(time)
    } finally {
      uncover()
    }
  })
}
