/*
 * Opens three promotion pages on ids from the sandbox; the fourth takes no query, but is signed in
 * as the imported member instead of the default user.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import { member } from '../../sandbox/tenant/users.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/full-cobble-goods/index': { query: `fullId=${id('activity', 500)}` },
  'activePackage/pages/specialOffer/specialOffer': { query: `id=${id('activity', 2)}` },
  'shopPackage/pages/plus-vip-join/plus-vip-join': { query: `level_id=${id('other', 702)}` },
  'shopPackage/pages/plus-vip-join/vipDetail': { signedIn: member },
}
export default records
