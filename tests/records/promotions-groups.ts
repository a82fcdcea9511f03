/*
 * Opens the detail pages of bargains, group purchases and flash sales on records that the sandbox
 * holds.
 */
import { id } from '../../sandbox/tenant/ids.ts'
import { seckillHalls, seckillsIn } from '../../sandbox/seckills.ts'
import type { PageRecords } from '../pages.ts'

const folder = 'shopPackage/pages'
/**
 * Flattening skips halls without a sale; if no hall had one, reading placeId below would throw
 * while the module loads.
 */
const seckill = seckillHalls().flatMap((hall) => seckillsIn(hall.id))[0]!

const records: PageRecords = {
  [`${folder}/bargain/bargain-detail/index`]: { query: `bargainUserId=${id('other', 7000)}` },
  [`${folder}/groupon/groupon-detail/index`]: { query: `id=${id('activity', 400)}` },
  [`${folder}/groupon/groupon-user-detail/index`]: { query: `id=${id('other', 6000)}` },
  [`${folder}/seckill/seckill-detail/index`]: { query: `seckillHallInfoId=${seckill.placeId}` },
}
export default records
