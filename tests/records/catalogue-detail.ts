/*
 * Opens the goods detail page on the id of goods 2.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/goods/goods-detail/index': { query: `id=${id('goods', 2)}` },
}
export default records
