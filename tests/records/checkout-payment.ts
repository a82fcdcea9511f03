/*
 * Opens the payment pages on one shared unpaid order and the result page on another. The apppay
 * page is signed out and gets the order's name, number, time and price in its query.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const unpaid = id('order', 2200)

const records: PageRecords = {
  'shopPackage/pages/pay/index': { query: `isPay=0&orderId=${unpaid}&orderBoxShow=true` },
  'shopPackage/pages/pay/underline-pay': { query: `order_id=${unpaid}&payment_type=0&trade_type=MWEB` },
  'shopPackage/pages/pay/apppay': {
    signedIn: false,
    query: `orderId=${unpaid}&name=烟酰胺透亮精华&orderNo=MM1&createTime=2027-01-01&paymentPrice=169`,
  },
  'shopPackage/pages/order/order-pay-result/index': { query: `orderId=${id('order', 100)}` },
}
export default records
