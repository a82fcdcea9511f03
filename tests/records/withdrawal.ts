/*
 * Opens the withdrawal page with its withdrawal flag at 1.
 */
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'assetPackage/pages/Withdrawal/Withdrawal': { query: 'withdrawal=1' },
}
export default records
