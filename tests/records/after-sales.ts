/*
 * Opens the return page by an after-sales id, and the submit and form pages by two different order
 * items.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/order/order-refunds/returnGoods/returnGoods': { query: `id=${id('afterSales', 3)}` },
  'shopPackage/pages/order/order-refunds/submit/index': { query: `orderItemId=${id('orderItem', 800)}` },
  'shopPackage/pages/order/order-refunds/form/index': { query: `orderItemId=${id('orderItem', 400)}` },
}
export default records
