/*
 * Opens the details of the points with type 2.
 */
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'assetPackage/pages/userIntegral/integralDetails': { query: 'type=2' },
}
export default records
