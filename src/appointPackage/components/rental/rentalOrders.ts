import { ledger } from '@/app/ledger'
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { awaitsPayment, isPaid } from '@/components/rental/rentals'
import { showModal } from '@/platform/dialogs'
import { appointOrderPage, appointOrderPlaceOrder, listOf, type AppointPlaceOrderRequest } from '@/utils/api'
import { chargingOrderDetail } from '@/utils/api/rental'

/** How an order stands, for `orderOnce`. */
export async function askRental(orderNo: string): Promise<'open' | 'paid' | undefined> {
  const { data } = await chargingOrderDetail({ order_id: orderNo })
  if (!data) return undefined
  return isPaid(data) ? 'paid' : awaitsPayment(data) ? 'open' : undefined
}

interface Booking {
  request: AppointPlaceOrderRequest
  /** The request has gone out without an answer: the room may be booked. */
  sent?: boolean
}

/** Times that are still to be booked, by the order that pays for them: nobody pays for a room that isn't theirs. */
const bookings = ledger<Booking>('rentalBookings', { days: 30 })

export const noteBooking = (orderNo: string, request: AppointPlaceOrderRequest) =>
  void bookings.note(orderNo, { request: { ...request, orderNo } })

async function isBooked(orderNo: string) {
  const { data } = await appointOrderPage({ parentId: orderNo })
  return listOf(data?.records).some((one) => one.orderNo === orderNo && !isCode(one.status, 5))
}

/**
 * Books the time of an order, if that is still to be done, and gives whether it is the user's. What was ordered on another
 * phone can't be booked here: the server knows whether it has a time.
 */
export async function bookTime(orderNo: string): Promise<boolean> {
  try {
    const booked = await bookings.deliver(orderNo, async ({ request, sent }) => {
      if (!(sent && (await isBooked(orderNo)))) {
        bookings.note(orderNo, { request, sent: true })
        await appointOrderPlaceOrder(request)
      }
      return true
    })
    if (booked || (await isBooked(orderNo))) return true
    await showModal({ title: t('bagDetail.tips'), content: t('rental.noTime'), showCancel: false })
    return false
  } catch (failure) {
    if (failure instanceof Error) throw failure
    return false
  }
}
