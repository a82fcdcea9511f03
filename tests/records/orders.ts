/*
 * Opens the order detail page on the order that id('order', 1200) gives.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/order/order-detail/index': { query: `id=${id('order', 1200)}` },
}
export default records
