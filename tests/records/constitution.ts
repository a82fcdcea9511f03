import type { PageRecords } from '../walk.spec.ts'

const person = { self: 1, nick_name: '陈小满', age: 31, mobile: '13800138000' }
const photos = { face_url: '/sandbox/face/0.svg', tongue_url: '/sandbox/face/1.svg' }
const json = (record: object) => encodeURIComponent(JSON.stringify(record))
const root = 'skinPackage/pages/'

const records: PageRecords = {
  [`${root}constitutionTest/report/report`]: { query: `datas=${json({ report_id: 1 })}`, movesOn: true },
  [`${root}constitutionTest/report/reportWeb`]: { query: `datas=${json({ report_id: 1 })}` },
  [`${root}aiDetection/dataGather`]: { query: `info=${json(person)}` },
  [`${root}aiDetection/dataGatherApp`]: { query: `info=${json(person)}` },
  [`${root}aiDetection/imageConfirm`]: { query: `imgData=${json({ ...person, ...photos })}` },
  [`${root}aiDetection/questionnaire`]: { query: `imgData=${json({ ...person, ...photos })}` },
  [`${root}aiDetection/reporting`]: { query: `params=${json({ ...person, answers: '' })}`, movesOn: true },
}
export default records
