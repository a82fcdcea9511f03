/*
 * Turns a plain list of routes into records that carry nothing but isEmpty, so none of these pages
 * gets a query or a sign-in setting of its own. A page that needs either belongs in a file that
 * spells its record out.
 */
import type { PageRecords } from '../pages.ts'

/** Opened by themselves they have nothing to show: another page hands it over, or the user has yet to make it. */
const routes = [
  'pages/shopping-cart/index',
  'shopPackage/pages/user/user-collect/index',
  'shopPackage/pages/order/order-confirm/index',
  'shopPackage/pages/order/order-refunds/submitRefund/submitRefund',
  'shopPackage/pages/seckill/seckill-order-confirm/index',
  'shopPackage/pages/bargain/bargain-order-confirm/index',
  'shopPackage/pages/groupon/groupon-order-confirm/index',
  'appointPackage/pages/order/order-confirm/index',
  'appointPackage/pages/order/order-confirm/submitAppointment',
  'assetPackage/pages/areaManager/areaManager',
  'assetPackage/pages/authentication/tonglianSignConfirm',
  'activePackage/pages/activity/myActivity/list',
  'skinPackage/pages/varenza/history/history',
  'skinPackage/pages/varenza/showphoto/showphoto',
  'skinPackage/pages/constitutionTest/questionnaire/questionnaire',
  'skinPackage/pages/aiDetection/dataGather',
  'skinPackage/pages/aiDetection/dataGatherApp',
  'skinPackage/pages/aiDetection/imageConfirm',
  'skinPackage/pages/aiDetection/questionnaire',
  'skinPackage/pages/aiDetection/reporting',
  'microClass/pages/order/order-confirm/index',
  'microClass/pages/pay/index',
  'microClass/pages/offlineLession/timeTable',
  'microClass/pages/offlineLession/notify',
  'microClass/pages/offlineLession/leaveApplication',
  'contractPackage/pages/webView/webview',
  'workOrderPackage/pages/improveInformation/improveInformation',
  'workOrderPackage/pages/cart/confirmPay',
]
/**
 * Each route becomes a pair of key and record: 'pages/shopping-cart/index' ends up as a key with {
 * isEmpty: true }. A route listed twice would leave one entry, without any error.
 */
const records: PageRecords = Object.fromEntries(routes.map((route) => [route, { isEmpty: true }]))
export default records
