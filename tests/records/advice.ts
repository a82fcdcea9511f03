import { advisers } from '../../sandbox/tenant/advisers.ts'
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const json = (record: object) => encodeURIComponent(JSON.stringify(record))
const [, , adviser] = advisers
const order = {
  id: id('advice', 5002),
  order_id: id('advice', 5002),
  appoint_id: adviser!.appointId,
  name: adviser!.name,
  avatar: adviser!.avatar,
  price: adviser!.price,
}
const consult = 'consultPackage/pages/'
const baby = 'babyPackage/pages/'

const records: PageRecords = {
  [`${consult}techniciandetails/techniciandetails`]: { query: `data=${json(adviser!)}` },
  [`${consult}graphicconsultation/graphicconsultation`]: {
    query: `order_id=${order.order_id}&appoint_id=${order.appoint_id}`,
  },
  [`${consult}orderconsult/orderconsultdatail`]: { query: `data=${json(order)}` },
  [`${consult}serviceevaluation/serviceevaluation`]: { query: `data=${json(order)}` },
  [`${baby}datamprovement/datamprovement`]: { query: 'state=2&is_default=1' },
  [`${baby}famaleSex/famaleSex`]: { query: 'type=2' },
}
export default records
