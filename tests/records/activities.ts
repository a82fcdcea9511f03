import { id } from '../../sandbox/tenant/ids.ts'
import type { PageRecords } from '../pages.ts'

const activity = id('activity', 702)
const data = encodeURIComponent(
  JSON.stringify({ id: activity, activityName: '周末手作花束工作坊', activityStatus: 3, signUpNum: 4 }),
)
const pages = 'activePackage/pages/activity'

const records: PageRecords = {
  [`${pages}/activityList/detail`]: { query: `id=${activity}` },
  [`${pages}/activityManage/signCode`]: { query: `id=${activity}&title=花束` },
  [`${pages}/activityManage/enrollment`]: { query: `data=${data}` },
  [`${pages}/myActivity/detail`]: { query: `data=${data}` },
}
export default records
