/*
 * Opens the skin test pages, two of them on one and the same report of a user.
 */
import { newUser } from '../../sandbox/tenant/users.ts'
import type { PageRecords } from '../pages.ts'

/** The first that the demo user has had before. */
const report = `userId=${newUser('13800138000').id}&reportId=20481`

/**
 * The camera page has no query but moves on; the web report gets an encoded empty object as its
 * datas.
 */
const records: PageRecords = {
  'skinPackage/pages/varenza/detail/detail': { query: report },
  'skinPackage/pages/varenza/camera/camera': { movesOn: true },
  'skinPackage/pages/skinTextureTest/newReport/newReport': { query: report },
  'skinPackage/pages/skinTextureTest/report/reportWeb': { query: 'age=28&datas=%7B%7D' },
}
export default records
