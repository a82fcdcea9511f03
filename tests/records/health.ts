/*
 * Opens the health pages mostly on one shared file, passed as id or as fileId. The report has its
 * own id, and the profile step gets only a flag.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

/** The demo user's own. */
const file = id('health', 2)

const records: PageRecords = {
  'healthPackage/pages/file/fileDetail/index': { query: `id=${file}` },
  'healthPackage/pages/file/editReport/index': { query: `id=${file}` },
  'healthPackage/pages/addProfile/step': { query: 'isExitSelf=1' },
  'healthPackage/pages/report/reportDetail/reportDetail': { query: `id=${id('health', 12)}` },
  'skinPackage/pages/healthRecords/newRecords': { query: `isSelf=1&fileId=${file}` },
  'skinPackage/pages/healthRecords/addLogs': { query: `fileId=${file}` },
}
export default records
