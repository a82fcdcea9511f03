/*
 * Gives two asset pages their type, and marks the upgrade page as movesOn.
 */
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'pages/upgrade/upgradeSkip': { movesOn: true },
  'assetPackage/pages/income/views/directPersonal': { query: 'type=1' },
  'assetPackage/pages/releaseDetail/releaseDetail': { query: 'type=2' },
}
export default records
