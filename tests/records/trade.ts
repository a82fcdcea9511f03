/*
 * Opens an inquiry by its sandbox id, and the rich text page by type 11.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'commPackage/pages/inquiryAdmin/detail': { query: `id=${id('other', 7602)}` },
  'firmPackage/pages/richText/index': { query: 'type=11' },
}
export default records
