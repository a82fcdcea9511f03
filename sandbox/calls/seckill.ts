/*
 * Lists the seckill halls, the seckills within a hall, and a single seckill. Both seckill routes
 * start from a place, which is a seckill together with its hall and a placeId, and seckillRecord
 * widens it with goods, sku, stock and shop.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { stockOf } from '../orders/stock.ts'
import { found } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { seckillHalls, seckillPlace, seckillsIn } from '../seckills.ts'
import { goodsById, skuById } from '../tenant/goods.ts'
import { shopRecord, spuDetail } from '../tenant/records.ts'
import { isShelfOf, shopById } from '../tenant/shops.ts'

/** `SeckillInfo`: a seckill in one of its halls. */
function seckillRecord(c: Context, { seckill, hall, placeId }: NonNullable<ReturnType<typeof seckillPlace>>) {
  // The assertions here and below need each seckill to name an existing sku, spu and shop. Stock
  // is worked out per request through stockOf and overrides any stock the sku carries.
  const sku = skuById(seckill.skuId)!
  return {
    ...seckill,
    seckillHall: hall,
    seckillHallInfo: { id: placeId, seckillHallId: hall.id, seckillInfoId: seckill.id },
    // One promotion at a time.
    goodsSpu: { ...spuDetail(c, goodsById(seckill.spuId)!), marketBaseRule: null, marketSkus: [] },
    goodsSku: { ...sku, stock: stockOf(c, sku) },
    shopInfo: shopRecord(c, shopById(seckill.shopId)!),
  }
}

const calls: Calls = (app) => {
  app.get('/mallapi/seckillhall/list', (c) => ok(c, seckillHalls()))
  app.get('/mallapi/seckillinfo/page', (c) => {
    const { seckillHallId = '', shopId } = c.req.query()
    return paged(
      c,
      seckillsIn(seckillHallId)
        .filter(({ seckill }) => isShelfOf(seckill.shopId, shopId))
        .map((one) => seckillRecord(c, one)),
    )
  })
  // The id is that of a place, as seckillPlace resolves it, so the answer includes the hall too.
  app.get('/mallapi/seckillinfo/:id', (c) =>
    ok(c, seckillRecord(c, found(seckillPlace(c.req.param('id')), '该秒杀不存在或已结束'))),
  )
}
export default calls
