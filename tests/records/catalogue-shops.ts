/*
 * Opens the shop pages on one and the same shop, whose id goes by id, shopId or shop_id depending
 * on the page; the map also needs coordinates.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const shop = id('shop', 1)

const records: PageRecords = {
  'shopPackage/pages/shop/map-shop-detail/index': { query: `id=${shop}&lat=23.129&long=113.27` },
  'shopPackage/pages/shop/pay/pay': { query: `shopId=${shop}` },
  'shopPackage/pages/shop/shop-category/index': { query: `id=${shop}` },
  'shopPackage/pages/shop/shop-detail/index': { query: `id=${shop}` },
  'shopPackage/pages/shop/shopIntroduce/shopIntroduce': { query: `shop_id=${shop}` },
}
export default records
