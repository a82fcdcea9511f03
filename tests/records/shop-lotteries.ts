/*
 * Opens the list of wheels and the first shop lottery's wheel, both as a guest who is signed out.
 */
import { shopLotteries } from '../../sandbox/tenant/shopLotteries.ts'
import type { PageRecords } from '../pages.ts'

const records: PageRecords = {
  'activePackage/pages/dunmoTurntable/turntableList': { signedIn: false },
  'activePackage/pages/dunmoTurntable/turntable': {
    query: `activeId=${shopLotteries[0]!.id}`,
    signedIn: false,
  },
}
export default records
