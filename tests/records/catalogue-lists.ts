/*
 * Opens the goods list by a first-level category, the brand page by its id, and the supplier shops
 * by a name to search.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'shopPackage/pages/goods/goods-list/index': { query: `categoryFirst=${id('category', 1)}` },
  'shopPackage/pages/brand/brand-detail': { query: `id=${id('brand', 1)}` },
  'shopPackage/pages/shop/supplier-shop-list/index': { query: 'name=店' },
}
export default records
