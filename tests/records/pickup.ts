/*
 * Has the shop list open under the pickup profile, without a query.
 */
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'commPackage/pages/MicroShopList/index': { profile: 'pickup' },
}
export default records
