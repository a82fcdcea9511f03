/*
 * Opens a micro page by its id with tab 1.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'pages/microPage/microPage': { query: `id=${id('page', 3)}&tab=1` },
}
export default records
