/*
 * Opens a goods detail on the id of goods 67, and the coupon bag under the shop profile.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/integral/integralGoodsDetail/integralGoodsDetail': { query: `id=${id('goods', 67)}` },
  'appointPackage/pages/couponBag/couponBag': { profile: 'shop' },
}
export default records
