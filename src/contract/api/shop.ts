/*
 * Finds shops, the goods related to them and the open tree of categories.
 */
import { call } from '@/utils/api/shared'
import { getNearlyFoodShop } from '@/utils/api/shop'

export const getRecentMicroShop = call('/mallapi/shopinfo/getRecentMicroShop', 'get', { quiet: true })
export const getStoreRelatedProducts = call('/mallapi/shopinfo/getSpus', 'get')
/**
 * The path starts with /mall, unlike the two calls above.
 */
export const getGoodsCategory = call('/mall/goodscategory/tree/open', 'get')

// Second names of calls that pages make.
export const getFoodShop = getNearlyFoodShop
