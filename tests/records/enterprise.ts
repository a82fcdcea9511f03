import { firm } from '../../sandbox/tenant/firm.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'firmPackage/pages/examine/qrCode/qrCodeInvite': {
    query: `id=${firm.id}&name=${encodeURIComponent(firm.name)}`,
  },
  'firmPackage/pages/registerFirm/addFirm/index': { query: `firm=${firm.id}&set=1` },
}
export default records
