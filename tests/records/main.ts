import type { PageRecords } from '../pages.ts'

/** How the walk opens the pages of the main package; a page that isn't here opens without a query, signed in. */
const records: PageRecords = {
  'pages/init/index': { signedIn: false, movesOn: true },
}
export default records
