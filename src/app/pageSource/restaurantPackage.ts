import type { SubPackage } from './types'

export const restaurantPackage: SubPackage = {
  root: 'restaurantPackage',
  pages: [
    { path: 'pages/takeawayIndex/takeawayIndex' },
    { path: 'pages/storeDetails/storeDetails' },
    { path: 'pages/shopDetails/shopDetails' },
    { path: 'pages/searchResult/index' },
    { path: 'pages/categoryShopList/index' },
    { path: 'pages/orderDetails/orderDetails' },
    { path: 'pages/evaluate/evaluate' },
  ],
}
