/*
 * Opens the takeaway pages on the first food shop, with its own coordinates and delivery scope.
 */
import { foodShops, menuOf } from '../../sandbox/tenant/food.ts'
import type { PageRecords } from '../pages.ts'

const [shop] = foodShops
/**
 * Comes from the menu of that same shop, so id and shopId agree; a shop without dishes would throw
 * on load.
 */
const dish = menuOf(shop!.id)[0]!.dishes[0]!

const records: PageRecords = {
  'shopPackage/pages/productDdetails/index': { query: `id=${shop!.id}` },
  'shopPackage/pages/selectAddress/index': {
    query: `latitude=${shop!.latitude}&longitude=${shop!.longitude}&scope=${shop!.scope}`,
  },
  'shopPackage/pages/selectAddress/addAddress': {
    query: `data=${encodeURIComponent(JSON.stringify({ title: '新增收货地址' }))}`,
  },
  'restaurantPackage/pages/shopDetails/shopDetails': { query: `id=${dish.id}&shopId=${shop!.id}` },
}
export default records
