import type { Calls } from '../index.ts'
import { ok, paged, refuse } from '../reply.ts'
import { goods, goodsById } from '../tenant/goods.ts'
import { halls, seckillRecord } from '../tenant/market.ts'
import { spuDetail } from '../tenant/records.ts'

const calls: Calls = (app) => {
  app.get('/mallapi/marketBaseRule/getMarketHalls', (c) => ok(c, halls()))

  app.get('/mallapi/marketSpu/page', (c) => {
    const { shopId } = c.req.query()
    const offered = goods.filter(
      (spu) => spu.offer?.kind === 'seckill' && (!shopId || shopId === '-1' || spu.shopId === shopId),
    )
    return paged(c, offered.map(seckillRecord))
  })

  app.get('/mallapi/marketSpu/get', (c) => {
    const spu = goodsById(c.req.query('spuId') ?? '')
    return spu ? ok(c, spuDetail(c, spu)) : refuse(c, '该商品不存在或已下架')
  })

  app.post('/mallapi/marketStatistics', (c) => ok(c, true))
}
export default calls
