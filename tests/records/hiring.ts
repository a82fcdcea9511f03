/*
 * Opens the work order pages on several of the user's orders, picked by place, and the remaining
 * ones on the first form or the first worker. Pages differ in whether they take the id, the number
 * or both, and in how they spell them.
 */
import { homeForms } from '../../sandbox/tenant/homeServices.ts'
import { id } from '../../sandbox/tenant/ids.ts'
import { workers } from '../../sandbox/tenant/workers.ts'
import type { PageRecords } from '../pages.ts'

const pages = 'workOrderPackage/pages'
/** The demo user's orders, by their place. */
const numberOf = (at: number) => `GD2027010100${String(at + 1).padStart(4, '0')}`
/**
 * Places count from zero, and the number runs one ahead of the id: place 1 has id number 59001 and
 * an order number ending in 0002, place 10 has 59010 and 0011.
 */
const idOf = (at: number) => id('other', 59_000 + at)
const both = (at: number) => `id=${idOf(at)}&orderNo=${numberOf(at)}`

const records: PageRecords = {
  [`${pages}/myWorkList/workOrderDetail`]: { query: `order_no=${numberOf(1)}&order_id=${idOf(1)}` },
  [`${pages}/myWorkList/completeSituation`]: { query: `orderId=${idOf(5)}` },
  [`${pages}/myWorkList/programmeProgress`]: { query: `orderNo=${numberOf(4)}&orderId=${idOf(4)}` },
  [`${pages}/myWorkList/approvalSupplementaryPayment`]: { query: both(1) },
  [`${pages}/myWorkList/acceptanceReview`]: { query: both(5) },
  [`${pages}/myWorkList/evaluateWorkOrder`]: { query: `id=${idOf(5)}` },
  [`${pages}/afterSalesAppeal/afterSalesAppeal`]: { query: both(10) },
  [`${pages}/selectEmployment/selectEmployment`]: { query: `orderNo=${numberOf(2)}` },
  [`${pages}/cart/form`]: { query: `id=${homeForms[0]!.id}` },
  [`${pages}/worker/workerDetail/workerDetail`]: { query: `id=${workers[0]!.id}` },
  [`${pages}/masterWorker/detail`]: { query: `id=${workers[0]!.id}` },
}
export default records
