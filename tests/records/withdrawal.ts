import type { PageRecords } from '../walk.spec.ts'

const records: PageRecords = {
  'assetPackage/pages/Withdrawal/Withdrawal': { query: 'withdrawal=1' },
}
export default records
