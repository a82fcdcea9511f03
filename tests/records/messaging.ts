import type { PageRecords } from '../walk.spec.ts'

const records: PageRecords = {
  'timPackage/pages/TUI-Login/login': { query: 'conversationID=C2Clin-xiaoyu', movesOn: true },
}
export default records
