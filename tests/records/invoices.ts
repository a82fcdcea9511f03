/*
 * Opens the invoice application with one order in order_ids.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'assetPackage/pages/invoiceApply/index': { query: `order_ids=${id('order', 1200)}` },
}
export default records
