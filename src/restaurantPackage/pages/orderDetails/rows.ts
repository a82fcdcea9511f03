import { isCode } from '@/common/isCode'
import { formatDate, timeOf } from '@/common/date'
import { maskedPhone } from '@/common/maskedPhone'
import { money } from '@/common/money'
import type { DetailRow } from '@/components/DetailRows.vue'
import { honorific } from '@/components/takeaway/foodAddress'
import type { TakeawayOrder } from '@/utils/api'

/** A name of which only the first sign is shown, for whoever looks over the user's shoulder. */
export const filterUserName = (name: string | null | undefined) => (name ? `${[...name][0]}**` : '')

/** A time of today without its day. */
export function setMiaoTime(seconds: TakeawayOrder['userAssignTime'], now = Date.now()): string {
  const moment = Number(seconds) * 1000
  if (!moment) return ''
  const isToday = formatDate('YYYYmmdd', moment) === formatDate('YYYYmmdd', now)
  return formatDate(isToday ? 'HH:MM' : 'mm-dd HH:MM', moment)
}

function carrier(way: TakeawayOrder['deliveryWay']) {
  const name = isCode(way, 3) ? '配送' : isCode(way, 4) ? '自配送' : (way ?? '')
  return `由${name}提供配送服务`
}

/** What is wanted so much later than it was ordered was ordered ahead, ms. */
const ahead = 60 * 60_000

const wantedTime = ({ userAssignTime, createTime }: TakeawayOrder) =>
  Number(userAssignTime) * 1000 - timeOf(createTime ?? '') > ahead ? setMiaoTime(userAssignTime) : '立即配送'

export function deliveryRows(order: TakeawayOrder): DetailRow[] {
  const { foodUserAddress: address, deliveryWay } = order
  const receiver = address && {
    person: `${filterUserName(address.userName)}(${honorific(address.gender)}) ${maskedPhone(address.telNum)}`,
    place: [address.provinceName, address.cityName, address.countyName, address.street, address.streetNumber]
      .filter(Boolean)
      .join(''),
  }
  return [
    { title: '期望时间', value: wantedTime(order) },
    ...(receiver ? [{ title: '配送地址', value: `${receiver.person}\n${receiver.place}` }] : []),
    { title: '配送服务', value: carrier(deliveryWay) },
  ]
}

export function orderRows(order: TakeawayOrder): DetailRow[] {
  const { platformDiscountAmount: byPlatform } = order
  return [
    { title: '订单编号', value: order.orderNo, copies: true },
    { title: '下单时间', value: order.createTime },
    { title: '支付时间', value: order.paymentTime || '待支付' },
    { title: '留言备注', value: order.userMessage || '无' },
    { title: '商品小计', value: `${money(order.salesPrice)}+${money(order.freightPrice)}运费` },
    { title: '包装费用', value: money(order.packagingAmount) },
    { title: '商品优惠', value: `-${money(order.paymentCouponPrice)}` },
    ...(Number(byPlatform) ? [{ title: '平台优惠', value: `-${money(byPlatform)}` }] : []),
  ]
}
