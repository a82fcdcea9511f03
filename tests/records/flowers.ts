/*
 * Opens the flower calendar pages on one subscription order and one of its deliveries.
 */
import { subscriptionNumber } from '../../sandbox/orders/history.ts'
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const folder = 'assetPackage/pages/flowerCalendar'
const orderId = id('order', subscriptionNumber * 100)
/**
 * Both ids derive from the same number: a subscription 7 would give order 700 and delivery 70011.
 */
const delivery = `orderId=${orderId}&id=${id('delivery', subscriptionNumber * 10_000 + 11)}`

const records: PageRecords = {
  [`${folder}/list`]: { query: `orderId=${orderId}&currentDay=2027-01-02` },
  [`${folder}/orderDetail`]: { query: delivery },
  [`${folder}/updateAddress`]: { query: `orderId=${orderId}` },
  [`${folder}/updateTime`]: { query: delivery },
}
export default records
