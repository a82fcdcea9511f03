import { subscriptionNumber } from '../../sandbox/orders/history.ts'
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const folder = 'assetPackage/pages/flowerCalendar'
const orderId = id('order', subscriptionNumber * 100)
const delivery = `id=${id('delivery', subscriptionNumber * 10_000 + 11)}&stageText=第十二期`

const records: PageRecords = {
  [`${folder}/list`]: { query: `orderId=${orderId}&currentDay=2027-01-02` },
  [`${folder}/orderDetail`]: {
    query: `orderId=${orderId}&${delivery}&deliveryState=1&allowDelay=true&modifyAddressRule=1`,
  },
  [`${folder}/updateAddress`]: { query: `orderId=${orderId}` },
  [`${folder}/updateTime`]: { query: delivery },
}
export default records
