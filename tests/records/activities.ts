/*
 * Opens the detail, sign code and enrolment pages on one shared activity; its page under
 * myActivity is marked isEmpty.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const activity = id('activity', 702)
const pages = 'activePackage/pages/activity'

const records: PageRecords = {
  [`${pages}/activityList/detail`]: { query: `id=${activity}` },
  [`${pages}/activityManage/signCode`]: { query: `id=${activity}` },
  [`${pages}/activityManage/enrollment`]: { query: `id=${activity}` },
  [`${pages}/myActivity/detail`]: { query: `id=${activity}`, isEmpty: true },
}
export default records
