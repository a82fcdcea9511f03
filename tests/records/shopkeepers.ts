/*
 * Opens the material details on the record that id('other', 41_000) gives.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'assetPackage/pages/materialStore/materialDetails': { query: `dynamic_id=${id('other', 41_000)}` },
}
export default records
