/*
 * Opens the card list for shop 1 on its first type, and the other card pages each on an id of its
 * own.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'assetPackage/pages/rechargeCardList/rechargeCardList': { query: `shopId=${id('shop', 1)}&typeidx=0` },
  'assetPackage/pages/rechargeCardDetail/rechargeCardDetail': { query: `id=${id('other', 1000)}` },
  'assetPackage/pages/rechargeCardContent/rechargeCardContent': { query: `id=${id('other', 901)}` },
  'assetPackage/pages/myEquity/exChange': { query: `id=${id('other', 3002)}` },
}
export default records
