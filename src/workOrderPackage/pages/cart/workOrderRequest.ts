import { getUser } from '@/app/session'
import { listOf, type CouponRecord, type UserAddress } from '@/utils/api'
import type { WorkOrderGoodsLine } from '../../components/orderLines'
import type { Visit } from './visit'

interface Order {
  lines: WorkOrderGoodsLine[]
  address: UserAddress
  visit: Visit
  remark: string
  coupon?: CouponRecord
  /** Yuan that the coupon takes off, and that are left to pay. */
  discount: number
  due: number
  /** The saved answers of the service's form. */
  fromId: string
  workerId: string
}

/** What tells an order from others, as its buyer sees it: all but its price. */
export const wantedIn = (request: ReturnType<typeof workOrderRequest>) =>
  Object.fromEntries(Object.entries(request).filter(([name]) => !/amount|coupon/i.test(name)))

/** `WorkOrderSubmitRequest` */
export function workOrderRequest(order: Order) {
  const { lines, address, visit, coupon, workerId } = order
  const { id: userId, nickName: userName } = getUser()
  return {
    shopId: lines[0]?.shopId ?? '',
    userId,
    userName,
    appointmentDate: visit.date,
    appointmentTime: visit.time,
    appType: 'MA',
    goodsList: lines.map(({ id, goodsNum = 1, addedGoods }) => ({
      goodsId: id,
      quantity: goodsNum,
      addedGoods,
    })),
    fromId: order.fromId,
    addressId: address.id,
    remark: order.remark,
    address: {
      areaCode: listOf(address.areaCodes).join(','),
      userName: address.userName,
      telNum: address.telNum,
      detailInfo: address.detailInfo,
      longLatitude: address.longLatitude ? address.longLatitude.split(',') : [],
      provinceName: address.provinceName,
      cityName: address.cityName,
      countyName: address.countyName,
    },
    // The coupon itself, not the user's copy.
    ...(coupon && { platformCouponId: coupon.id, platformDiscountAmount: order.discount }),
    payAmount: order.due,
    ...(workerId && { workerId }),
  }
}
