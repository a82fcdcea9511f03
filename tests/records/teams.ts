/*
 * Opens the past performance page with an income_type of -1.
 */
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'assetPackage/pages/historyPerformance/historyPerformance': { query: 'income_type=-1' },
}
export default records
