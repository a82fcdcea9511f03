import { firm } from '../../sandbox/tenant/firm.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'firmPackage/pages/registerFirm/addFirm/index': { query: `firm=${firm.id}&set=1` },
}
export default records
