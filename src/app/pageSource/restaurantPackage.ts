/*
 * Describes the restaurant subpackage, where guests may browse and search, but order details and
 * evaluations ask for the sign-in.
 */
import type { SubPackage } from './types'

/**
 * `shopDetails` has no mark: a guest sees it until one of its calls is refused.
 */
export const restaurantPackage: SubPackage = {
  root: 'restaurantPackage',
  pages: [
    { path: 'pages/takeawayIndex/takeawayIndex', guests: 'welcome' },
    { path: 'pages/storeDetails/storeDetails', guests: 'welcome' },
    { path: 'pages/shopDetails/shopDetails' },
    { path: 'pages/searchResult/index', guests: 'welcome' },
    { path: 'pages/categoryShopList/index', guests: 'welcome' },
    { path: 'pages/orderDetails/orderDetails', guests: 'signIn' },
    { path: 'pages/evaluate/evaluate', guests: 'signIn' },
  ],
}
