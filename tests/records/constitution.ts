import { newUser } from '../../sandbox/tenant/users.ts'
import type { PageRecords } from '../pages.ts'

const person = { self: 1, nick_name: '陈小满', age: 31, mobile: '13800138000' }
const photos = { face_url: '/sandbox/face/0.svg', tongue_url: '/sandbox/face/1.svg' }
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
  [`${root}aiDetection/dataGather`]: { query: `info=${json(person)}` },
  [`${root}aiDetection/dataGatherApp`]: { query: `info=${json(person)}` },
  [`${root}aiDetection/imageConfirm`]: { query: `imgData=${json({ ...person, ...photos })}` },
  [`${root}aiDetection/questionnaire`]: { query: `imgData=${json({ ...person, ...photos })}` },
  [`${root}aiDetection/reportDetail`]: { query: `report_id=${report_id}` },
  [`${root}aiDetection/reporting`]: { query: `params=${json({ ...person, answers: '' })}`, movesOn: true },
}
export default records
