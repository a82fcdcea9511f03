import type { PageRecords } from '../walk.spec.ts'

const records: PageRecords = {
  'commPackage/pages/MicroShopList/index': { profile: 'pickup' },
}
export default records
