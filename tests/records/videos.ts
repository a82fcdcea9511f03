/*
 * Opens the first sandbox video as a guest who is signed out.
 */
import { videos } from '../../sandbox/tenant/videos.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'videoPackage/pages/detail/index': { query: `id=${videos[0]!.id}`, signedIn: false },
}
export default records
