/*
 * Opens the red packet page and the business card page, each on an id of the kind 'other'.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/redPacket/sendRedpacket': { query: `redpack_id=${id('other', 8000)}` },
  'babyPackage/pages/businessCard/businessCardDeatil': { query: `card_id=${id('other', 8100)}` },
}
export default records
