import { newUser } from '../../sandbox/tenant/users.ts'
import type { PageRecords } from '../pages.ts'

const json = (record: object) => encodeURIComponent(JSON.stringify(record))
/** Of those that the demo user has had before, the first about the constitution. */
const report_id = '20484'
const datas = json({
  method: 'HealthManage.getReportOne',
  user_id: newUser('13800138000').id,
  report_id,
})
const root = 'skinPackage/pages/'

const records: PageRecords = {
  [`${root}constitutionTest/report/report`]: { query: `datas=${datas}`, movesOn: true },
  [`${root}constitutionTest/report/reportWeb`]: { query: `datas=${datas}` },
  [`${root}aiDetection/reportDetail`]: { query: `report_id=${report_id}` },
}
export default records
