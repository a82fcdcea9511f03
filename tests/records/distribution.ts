/*
 * Opens a withdrawal and a demand, each by an id of its own.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/distribution/distribution-withdraw-detail/index': { query: `id=${id('other', 7504)}` },
  'shopPackage/pages/newDemand/detail': { query: `id=${id('other', 7701)}` },
}
export default records
