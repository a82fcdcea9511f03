/*
 * Describes the work order subpackage: lists and details of workers and services are open to
 * guests, while a user's own orders, the cart, payment and appeals ask for the sign-in.
 */
import type { SubPackage } from './types'

/**
 * Each page has a mark and none has a `style`, so all of them open with the default window.
 * `workOrderList/list` is open to guests, unlike everything under `myWorkList`. In `cart` the mark
 * is repeated on each page, `paySuccess` included, because a page opened directly by its address
 * is judged by its own entry.
 */
export const workOrderPackage: SubPackage = {
  root: 'workOrderPackage',
  pages: [
    { path: 'pages/workOrderList/list', guests: 'welcome' },
    { path: 'pages/worker/workerList/workerList', guests: 'welcome' },
    { path: 'pages/worker/workerDetail/workerDetail', guests: 'welcome' },
    { path: 'pages/categoryList/categoryList', guests: 'welcome' },
    { path: 'pages/servicesDetail/servicesDetail', guests: 'welcome' },
    { path: 'pages/myWorkList/myWorkList', guests: 'signIn' },
    { path: 'pages/myWorkList/approvalSupplementaryPayment', guests: 'signIn' },
    { path: 'pages/myWorkList/acceptanceReview', guests: 'signIn' },
    { path: 'pages/myWorkList/completeSituation', guests: 'signIn' },
    { path: 'pages/myWorkList/programmeProgress', guests: 'signIn' },
    { path: 'pages/myWorkList/evaluateWorkOrder', guests: 'signIn' },
    { path: 'pages/myWorkList/workOrderDetail', guests: 'signIn' },
    { path: 'pages/improveInformation/improveInformation', guests: 'signIn' },
    { path: 'pages/cart/confirmPay', guests: 'signIn' },
    { path: 'pages/cart/pay/index', guests: 'signIn' },
    { path: 'pages/cart/cart', guests: 'signIn' },
    { path: 'pages/cart/paySuccess', guests: 'signIn' },
    { path: 'pages/cart/form', guests: 'signIn' },
    { path: 'pages/masterWorker/list', guests: 'welcome' },
    { path: 'pages/masterWorker/detail', guests: 'welcome' },
    { path: 'pages/selectEmployment/selectEmployment', guests: 'signIn' },
    { path: 'pages/afterSalesAppeal/afterSalesAppeal', guests: 'signIn' },
  ],
}
