/*
 * Opens the project pages on two fixed projects, or, where no project is named, by a type or as a
 * given user.
 */
import type { PageRecords } from '../pages.ts'

/**
 * Six records share this one object, so a change here reaches all of them.
 */
const own = { query: 'project_id=5001', signedIn: true }
/**
 * Leaves signedIn out, so the default of the walk holds.
 */
const one = { query: 'id=5004' }

const records: PageRecords = {
  'projectPackage/pages/itemDetail/itemDetail': one,
  'projectPackage/pages/baseInfo/baseInfo': one,
  'projectPackage/pages/plane/plane': one,
  'projectPackage/pages/target/target': own,
  'projectPackage/pages/budgetPlan/budgetPlan': own,
  'projectPackage/pages/menber/menber': own,
  'projectPackage/pages/editProject/editProject': own,
  'projectPackage/pages/lastDevement/lastDevement': own,
  'projectPackage/pages/addynamic/addynamic': own,
  'projectPackage/pages/joinProject/joinProject': { query: 'type=1', signedIn: true },
  'projectPackage/pages/inviteInfo/inviteList': { signedIn: '13800138006' },
}
export default records
