/*
 * Opens the wheel pages on the first wheel and the blind box pages on the first box.
 */
import { boxes, wheels } from '../../sandbox/tenant/lotteries.ts'
import type { PageRecords } from '../pages.ts'

const wheel = `id=${wheels[0]!.id}`
const { id, spuId, options } = boxes[0]!
/**
 * The price comes from the box's first option, so the query follows the sandbox when that amount
 * changes; count stays at one.
 */
const purchase = `type=blind&price=${options[0]!.amount}&count=1&spuId=${spuId}&blindId=${id}`

const records: PageRecords = {
  'activePackage/pages/turntable/turntable': { query: wheel },
  'activePackage/pages/turntable/records': { query: wheel },
  'activePackage/pages/blind-shop/index': { query: `type=blind&blindId=${spuId}`, signedIn: false },
  'activePackage/pages/blind-shop/pay': { query: purchase },
  'activePackage/pages/blind-shop/result': { query: purchase, isEmpty: true },
  'activePackage/pages/blind-shop/address': { query: 'pageType=blind' },
}
export default records
