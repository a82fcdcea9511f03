/*
 * Turns a takeaway order into titled rows for display: one list tells when, where and by whom it
 * is brought, the other its number, times, note and bill. Both read the order without changing it,
 * and take their words from the translator. A row that doesn't apply is spread in as an empty
 * array, so the others keep their order.
 */
import { t } from '@/app/translator'
import { isCode } from '@/common/isCode'
import { formatDate, timeOf } from '@/common/date'
import { maskedPhone } from '@/common/maskedPhone'
import { money } from '@/common/money'
import type { DetailRow } from '@/components/DetailRows.vue'
import { stepOf, steps } from '@/components/takeaway/orderSteps'
import { honorific } from '@/components/takeaway/foodAddress'
import { serverTime } from '@/platform/clock'
import type { TakeawayOrder } from '@/utils/api'

/** A name of which only the first sign is shown, for whoever looks over the user's shoulder. */
export const filterUserName = (name: string | null | undefined) => (name ? `${[...name][0]}**` : '')

/** A time of today without its day. */
export function setMiaoTime(seconds: TakeawayOrder['userAssignTime'], now = serverTime()): string {
  // The order counts in seconds, the formatting in milliseconds. Null becomes 0 and undefined NaN,
  // and both end as an empty text on the next line.
  const moment = Number(seconds) * 1000
  if (!moment) return ''
  // Calendar days are compared, not a span of 24 hours: 23:50 seen twenty minutes later already
  // carries its day.
  const isToday = formatDate('YYYYmmdd', moment) === formatDate('YYYYmmdd', now)
  return formatDate(isToday ? 'HH:MM' : 'mm-dd HH:MM', moment)
}

function carrier(way: TakeawayOrder['deliveryWay']) {
  // Codes 3 and 4 have a translated name. Any other value goes into the sentence as it came, and
  // null or undefined as an empty text.
  const name = isCode(way, 3)
    ? t('takeawayOrders.rider')
    : isCode(way, 4)
      ? t('takeawayOrders.ownRider')
      : (way ?? '')
  return t('takeawayOrders.carrier', { name })
}

/** What is wanted so much later than it was ordered was ordered ahead, ms. */
const ahead = 60 * 60_000

/**
 * Ordered at 12:00 and wanted at 12:45 is 45 minutes, so "at once"; so is exactly 13:00, since the
 * difference must exceed the hour. An undefined userAssignTime makes the difference NaN, which
 * fails the comparison and also gives "at once".
 */
const wantedTime = ({ userAssignTime, createTime }: TakeawayOrder) =>
  Number(userAssignTime) * 1000 - timeOf(createTime ?? '') > ahead
    ? setMiaoTime(userAssignTime)
    : t('takeawayOrders.atOnce')

export function deliveryRows(order: TakeawayOrder): DetailRow[] {
  const { foodUserAddress: address, deliveryWay } = order
  // Stays empty when the order has no address, and then the address row is left out below.
  const receiver = address && {
    person: `${filterUserName(address.userName)}(${honorific(address.gender)}) ${maskedPhone(address.telNum)}`,
    place: [address.provinceName, address.cityName, address.countyName, address.street, address.streetNumber]
      .filter(Boolean)
      .join(''),
  }
  return [
    { title: t('takeawayOrders.wantedTime'), value: wantedTime(order) },
    ...(receiver
      ? [{ title: t('takeawayOrders.address'), value: `${receiver.person}\n${receiver.place}` }]
      : []),
    { title: t('takeawayOrders.service'), value: carrier(deliveryWay) },
  ]
}

export function orderRows(order: TakeawayOrder): DetailRow[] {
  // Tested as a number further down, so that a text such as "0.00", which is truthy by itself,
  // leaves the row out just as 0 or undefined does.
  const { platformDiscountAmount: byPlatform } = order
  // Shown in place of the payment time when there is none; a cancelled order gets a wording of its
  // own.
  const unpaid = stepOf(order) === steps.cancelled ? 'orderList.unpaid' : 'takeawayOrders.unpaid'
  // The shop's offer keeps its row even when it is zero, unlike the platform's discount.
  return [
    { title: t('creditsDetail.orderNo'), value: order.orderNo, copies: true },
    { title: t('appointDetail.Ordertime'), value: order.createTime },
    { title: t('appointDetail.Paymenttime'), value: order.paymentTime || t(unpaid) },
    { title: t('takeawayOrders.note'), value: order.userMessage || t('distributionWithdrawDetail.nothing') },
    {
      title: t('takeawayOrders.dishes'),
      value: t('takeawayOrders.withFreight', {
        sum: money(order.salesPrice),
        freight: money(order.freightPrice),
      }),
    },
    { title: t('takeawayOrders.packaging'), value: money(order.packagingAmount) },
    { title: t('takeawayOrders.shopOffer'), value: `-${money(order.paymentCouponPrice)}` },
    ...(Number(byPlatform)
      ? [{ title: t('orderConfirm.platformDiscount'), value: `-${money(byPlatform)}` }]
      : []),
  ]
}
