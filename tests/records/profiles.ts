/*
 * Tells the walk whose profile, or which type of form, each of these pages opens on.
 */
import type { PageRecords } from '../pages.ts'

/**
 * Encoded because the quotes, braces and Chinese characters of the JSON have to pass as one query
 * value.
 */
const friend = encodeURIComponent(JSON.stringify({ cuid: 'lin-xiaoyu', nickname: '林晓雨' }))

const records: PageRecords = {
  'findPackage/pages/homepage/homepage': { query: 'cuid=lin-xiaoyu' },
  'findPackage/pages/userHomePage/userHomePage': { query: 'user_id=lin-xiaoyu' },
  'findPackage/pages/followUserList/followUserList': { query: `data=${friend}` },
  'babyPackage/pages/selectUserInfo/selectUserInfo': { query: 'type=2' },
  'babyPackage/pages/changeUserInfo/changeUserTags': { query: 'type=1' },
}
export default records
