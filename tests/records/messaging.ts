/*
 * Hands the walk the query that three messaging pages need, all naming one conversation; the login
 * page also moves on.
 */
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'timPackage/pages/TUI-Chat/chat': { query: 'conversationID=C2Clin-xiaoyu' },
  'timPackage/pages/TUI-Chat/chatProfile': { query: 'conversationID=C2Clin-xiaoyu' },
  'timPackage/pages/TUI-Login/login': { query: 'conversationID=C2Clin-xiaoyu', movesOn: true },
}
export default records
