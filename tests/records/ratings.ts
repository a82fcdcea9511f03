/*
 * Opens the logistics, address and review pages on orders of different numbers, since each names
 * its own; the review list takes the first goods instead, and is opened by a guest.
 */
import { goods } from '../../sandbox/tenant/goods.ts'
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/order/order-logistics/index': { query: `order_id=${id('order', 1100)}` },
  'shopPackage/pages/order/order-update-address/index': {
    query: `orderId=${id('order', 2300)}&logisticsId=${id('order', 2399)}`,
  },
  'shopPackage/pages/appraises/form/index': { query: `orderId=${id('order', 700)}` },
  'shopPackage/pages/appraises/list/index': { query: `spuId=${goods[0]!.id}`, signedIn: false },
}
export default records
