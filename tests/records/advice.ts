/*
 * Opens the consulting pages on one advice order, one adviser's appointment id, or both, and two
 * baby pages with fixed parameters.
 */
import { advisers } from '../../sandbox/tenant/advisers.ts'
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

/**
 * Skips two advisers and takes the third, so the order of that list matters here.
 */
const [, , adviser] = advisers
const query = `order_id=${id('advice', 5002)}`
const appointId = `appoint_id=${adviser!.appointId}`
const consult = 'consultPackage/pages/'
const baby = 'babyPackage/pages/'

const records: PageRecords = {
  [`${consult}techniciandetails/techniciandetails`]: { query: appointId },
  [`${consult}graphicconsultation/graphicconsultation`]: { query: `${query}&${appointId}` },
  [`${consult}orderconsult/orderconsultdatail`]: { query },
  [`${consult}serviceevaluation/serviceevaluation`]: { query },
  [`${baby}datamprovement/datamprovement`]: { query: 'state=2&is_default=1' },
  [`${baby}famaleSex/famaleSex`]: { query: 'type=2' },
}
export default records
