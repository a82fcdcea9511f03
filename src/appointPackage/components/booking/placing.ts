/*
 * Turns a filled-in booking into an appointment, with a new order where one has to pay for it, and
 * leads the user on. The handler that `usePlacing` returns checks the time, price, minimum amount,
 * contact, consent, form and address in that order and stops at the first that fails, before
 * anything is placed. `place` then makes order and appointment together, while `placeAlone` books
 * against an order that stands already, or against none. Both end at the cashier or at what was
 * booked, and with a package card `settle` first reads what is left to pay.
 */
import { tenantHas } from '@/app/tenants'
import { t } from '@/app/translator'
import { validateMobile } from '@/common/validators'
import { addressHolds } from '@/components/address/ownAddress'
import { isEnough } from '@/components/checkout/leastAmount'
import { orderIn } from '@/components/orders/codes'
import { toCashier } from '@/components/payment/cashier/toCashier'
import { sayPaid } from '@/components/payment/telling'
import { usePayment } from '@/components/payment/usePayment'
import { useSubmitGuard } from '@/components/use/useSubmitGuard'
import { showLoading, showToast } from '@/platform/dialogs'
import { frontPage, push, replace, usePage } from '@/platform/pages'
import { attempt, orderNoPayGet, postAllPurposePay, type NewOrder } from '@/utils/api'
import { appoint, appointOnce, mayBookAgain, ownVisits } from './appointments'
import { isAtHome, keepContact, type BookedTime, type Booking } from './booking'
import { bookOnce } from './bookOnce'
import { callbackUrl, orderOf, paidByEarlier, paidByNew, requestOf } from './request'

/** The first thing that keeps a booking from being placed, in words. */
function faultOf({ mode, address, contact }: Booking): string | undefined {
  // `mode` is 0 until a place is chosen, so this also catches a booking on which nobody has
  // decided.
  if (!mode.value) return t('booking.chooseMode')
  if (isAtHome(mode.value) && !address.value.detailInfo) return t('orderConfirm.addressMissing')
  if (!contact.name) return t('booking.noName')
  if (!contact.phone) return t('constitutionTest.entermobile')
  // Tested after the empty phone, so that a missing number gets a message of its own.
  if (!validateMobile(contact.phone)) return t('booking.wrongPhone')
  return undefined
}

const agreementFault = ({ shared }: Booking) =>
  tenantHas('choosesPlaceOfService')
    ? t('booking.readTerms')
    : t('appointPackageComfirmOrder.Pleasetick') +
      (shared ? t('booking.readTerms') : '<刮痧注意事项及风险知情书>')

/** Places the appointment with the order that pays for it, once, and goes on to the payment or to what was booked. */
export function usePlacing(booking: Booking, timeOf: () => BookedTime | string, agreed: () => boolean) {
  const { query, withCard, isPaidFor } = booking
  const payment = usePayment()
  // Remembered when the composable is called; `isLeft` compares it later with whatever page is in
  // front by then.
  const page = usePage()
  /** Whoever has gone back meanwhile finds the appointment in their list, and its order when they book it again. */
  const isLeft = () => frontPage() !== page

  async function toSuccess(phpOrderId: string, orderId = query.order_id) {
    if (isLeft()) return
    const { shop_id } = query
    const told = phpOrderId
      ? replace('/appointPackage/pages/appointSuccess/appointSuccess', { shop_id, orderId, phpOrderId })
      : // What nobody can name stands among the others.
        replace('/appointPackage/pages/appointList/appointList')
    // The front page is asked for anew, since this one has just been replaced. If the replacement
    // fails, nobody is told of a payment.
    if (await attempt(told)) sayPaid(frontPage()!, orderId)
  }

  // `open` decides whether this page stays beneath the cashier: `settle` pushes, the other callers
  // replace.
  async function pay(open: typeof push, phpOrderId: string, order: NewOrder) {
    if (isLeft()) return showToast(t('booking.held'))
    const { shop_id } = query
    await toCashier(order, { shop_id, orderNo: order.orderNo, phpOrderId, is_appoint: '1' }, { open })
  }

  /** A booking with a package card mostly costs nothing any more, which the server has to be told. */
  async function settle(phpOrderId: string, placedOrder: NewOrder) {
    const reply = await attempt(orderNoPayGet(placedOrder.id))
    if (!reply) return
    const order = orderIn(reply.data)
    // It stands among the user's orders all the same.
    if (!order) return showToast(t('booking.held'))
    // The price comes from the order as just read: "12.50" goes to the cashier, "0.00" becomes 0
    // and is settled below as a free payment.
    if (Number(order.paymentPrice) > 0) return pay(push, phpOrderId, placedOrder)
    const end = await payment.payWith({
      payType: '3',
      free: true,
      outTradeNo: order.orderNo,
      bought: { name: order.name },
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
        // A reply without data becomes a rejection, with the reply itself as the reason, so
        // `payWith` gets no value to go on with.
        return reply.data ? reply : Promise.reject(reply)
      },
    })
    // The new order's id is handed over, because `toSuccess` would otherwise take the one from the
    // page's address.
    if (end === 'settled' || end === 'paid') await toSuccess(phpOrderId, placedOrder.id)
  }

  /** Places an appointment whose order stands already, or which needs none. */
  async function placeAlone(time: BookedTime) {
    const earlier = await paidByEarlier(booking)
    // Undefined means that the named order could not be read. A booking that names no order still
    // gets an object, with empty `itemIds`, and goes on.
    if (!earlier) return
    const { orderId, orderNo } = earlier
    const isSkipped = query.is_skip === '1'
    // Only without an order are the user's own visits at this time looked up; with one,
    // `appointOnce` is given the order's id instead.
    if (!orderId && !(await mayBookAgain(await ownVisits(time.schedulingId)))) return
    const request = requestOf(booking, time, earlier)
    const phpOrderId = await (orderId
      ? appointOnce(request, { orderId, isPaid: isSkipped })
      : appoint(request, { isPaid: isSkipped }))
    // Only undefined stops here. An empty id passes and leads `toSuccess` to the list of
    // appointments.
    if (phpOrderId === undefined) return
    // With `is_skip` "1" and a named order that is unpaid, the user goes to the cashier; if that
    // order is paid, or none is named, straight to what was booked.
    return isSkipped && orderId && !earlier.isPaid
      ? pay(replace, phpOrderId, { id: orderId, isPay: '0', orderNo })
      : toSuccess(phpOrderId)
  }

  async function place(time: BookedTime) {
    const booked = await bookOnce({
      bill: orderOf(booking),
      lines: booking.lines,
      schedulingId: time.schedulingId,
      alone: true,
      price: booking.amount.value,
      // A function, because the appointment names the order's id and number, which exist only once
      // the order has been placed.
      requestFor: (order) => requestOf(booking, time, paidByNew(order, booking)),
    })
    if (!booked) return
    const { order, paid, appointmentId } = booked
    if (paid) return toSuccess(appointmentId, order.id)
    // What a card leaves to pay isn't known yet, so `settle` has to read the order before a
    // cashier is opened.
    return withCard ? settle(appointmentId, order) : pay(replace, appointmentId, order)
  }

  return useSubmitGuard(async () => {
    const time = timeOf()
    // A string in place of a time is the reason why there is none. It is shown before the loading
    // cover goes up, so nothing has to be taken down.
    if (typeof time === 'string') return showToast(time)
    const uncover = showLoading(t('booking.submitting'), true)
    try {
      // A price that is missing or under way is none.
      if (booking.pricing.value !== 'done') return showToast(t('goodsDetail.networkBusy'))
      if (!isPaidFor && !(await isEnough(Number(booking.orderAmount.value)))) return
      const { contact } = booking
      // Trimmed in place before `faultOf`, so that a name of mere blanks counts as missing, and
      // the request later reads the same trimmed values.
      Object.assign(contact, { name: contact.name.trim(), phone: contact.phone.trim() })
      const fault = faultOf(booking)
      if (fault) return showToast(fault)
      // Kept only once name and phone have passed, but before the consent: whoever still has to
      // tick the terms has their contact kept already.
      keepContact(contact)
      if (!agreed()) return showToast(agreementFault(booking))
      if (booking.form?.id && !booking.answers.value.length)
        return showToast({ title: t('goodsDeatil.illOutForm'), icon: 'error' })
      const { mode, address, handedBack } = booking
      if (isAtHome(mode.value) && !(await addressHolds(address.value, handedBack.setUserAddress))) return
      // The `await` holds the cover up until the placing has ended; without it `finally` would run
      // while the requests are still under way.
      await (query.is_skip === '1' || query.appointModel === '2' ? placeAlone(time) : place(time))
    } finally {
      // Reached by every early return above as well as by a failure.
      uncover()
    }
  })
}
