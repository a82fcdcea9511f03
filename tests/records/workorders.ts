/*
 * Opens the first home service, and the payment page for a fixed order number with isPay at 0.
 */
import { homeServices } from '../../sandbox/tenant/homeServices.ts'
import type { PageRecords } from '../pages.ts'

const pages = 'workOrderPackage/pages'

const records: PageRecords = {
  [`${pages}/servicesDetail/servicesDetail`]: { query: `id=${homeServices[0]!.id}` },
  [`${pages}/cart/pay/index`]: { query: 'isPay=0&orderId=GD20270101000001' },
}
export default records
