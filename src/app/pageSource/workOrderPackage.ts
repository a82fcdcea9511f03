import type { SubPackage } from './types'

export const workOrderPackage: SubPackage = {
  root: 'workOrderPackage',
  pages: [
    { path: 'pages/workOrderList/list' },
    { path: 'pages/worker/workerList/workerList' },
    { path: 'pages/worker/workerDetail/workerDetail' },
    { path: 'pages/categoryList/categoryList' },
    { path: 'pages/servicesDetail/servicesDetail' },
    { path: 'pages/myWorkList/myWorkList' },
    { path: 'pages/myWorkList/approvalSupplementaryPayment' },
    { path: 'pages/myWorkList/acceptanceReview' },
    { path: 'pages/myWorkList/completeSituation' },
    { path: 'pages/myWorkList/programmeProgress' },
    { path: 'pages/myWorkList/evaluateWorkOrder' },
    { path: 'pages/myWorkList/workOrderDetail' },
    { path: 'pages/improveInformation/improveInformation' },
    { path: 'pages/cart/confirmPay' },
    { path: 'pages/cart/pay/index' },
    { path: 'pages/cart/cart' },
    { path: 'pages/cart/paySuccess' },
    { path: 'pages/cart/form' },
    { path: 'pages/masterWorker/list' },
    { path: 'pages/masterWorker/detail' },
    { path: 'pages/selectEmployment/selectEmployment' },
    { path: 'pages/afterSalesAppeal/afterSalesAppeal' },
  ],
}
