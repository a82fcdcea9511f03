/*
 * Opens the customer service list with the id of shop 1.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/customer-service/customer-service-list/index': { query: `shopId=${id('shop', 1)}` },
}
export default records
