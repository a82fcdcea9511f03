/*
 * Opens the restaurant search with a word that is already percent-encoded, the first food shop,
 * and two orders by their ids; the evaluation page gets its order id as skuId.
 */
import { foodShops } from '../../sandbox/tenant/food.ts'
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'restaurantPackage/pages/searchResult/index': { query: 'name=%E9%9D%A2' },
  'restaurantPackage/pages/storeDetails/storeDetails': { query: `id=${foodShops[0]!.id}` },
  'restaurantPackage/pages/orderDetails/orderDetails': { query: `id=${id('order', 800_011)}` },
  'restaurantPackage/pages/evaluate/evaluate': { query: `skuId=${id('order', 800_021)}` },
}
export default records
