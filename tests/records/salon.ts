/*
 * Builds the queries of the appointment pages from the sandbox's own shops, technicians, piano
 * rooms and rentals. The values are read when the module loads, so an empty list there fails at
 * once and not in the middle of the walk.
 */
import { rentalNo } from '../../sandbox/rentals.ts'
import { goods } from '../../sandbox/tenant/goods.ts'
import { id } from '../../sandbox/tenant/ids.ts'
import { partners, points } from '../../sandbox/tenant/pianoRooms.ts'
import { shops, studios } from '../../sandbox/tenant/shops.ts'
import { technicians } from '../../sandbox/tenant/technicians.ts'
import type { PageRecords } from '../pages.ts'

/**
 * The third shop, used by both the store page and the meal page.
 */
const salon = shops[2]!.id
const [clerk] = technicians
const [point] = points
/**
 * Taken from the first point's own devices, so that dt_id and device_sn in the query below belong
 * together.
 */
const [device] = point!.devices
/**
 * The arrangement page puts appoint_id in front of this same pair.
 */
const place = `dt_id=${point!.id}&device_sn=${device!.id}`

const records: PageRecords = {
  'appointPackage/pages/storeList/storeList': {
    query: `type=1&goodId=${goods.find(({ serviceExp }) => serviceExp)!.id}`,
  },
  'appointPackage/pages/storeDetail/storeDetail': { query: `shop_id=${salon}` },
  'appointPackage/pages/mealProject/mealProject': { query: `type=2&shop_id=${salon}` },
  'appointPackage/pages/clerksDetail/clerksDetail': {
    query: `appointId=${clerk!.appointId}&shopId=${clerk!.shopId}`,
  },
  'appointPackage/pages/angelDetail/angelDetail': { query: `shop_id=${studios[0]!.id}` },
  'appointPackage/pages/couponBag/bagDetail/bagDetail': { query: `id=${id('packageCard', 1)}` },
  'appointPackage/pages/course/deviceDetail/deviceDetail': { query: place },
  'appointPackage/pages/course/arrangement/index': { query: `appoint_id=${device!.appointId}&${place}` },
  'appointPackage/pages/Sparring/sparringDetail/index': { query: `stafAppointId=${partners[0]!.appointId}` },
  'appointPackage/pages/pay/appointmentPay': { query: `order_no=${rentalNo(3)}` },
  'shopPackage/pages/order/order-book-detail/index': { query: `order_no=${rentalNo(0)}` },
}
export default records
