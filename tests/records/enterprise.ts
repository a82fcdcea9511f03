import { firm } from '../../sandbox/tenant/firm.ts'
import type { PageRecords } from '../pages.ts'

const handed = `firm=${encodeURIComponent(JSON.stringify(firm))}`

const records: PageRecords = {
  'firmPackage/pages/registerFirm/addFirm/index': { query: `${handed}&set=1` },
  'firmPackage/pages/registerFirm/authFirm/index': { query: handed },
}
export default records
