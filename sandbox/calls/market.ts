import type { Calls } from '../index.ts'
import { ok, paged, refuse } from '../reply.ts'
import { goods, goodsById } from '../tenant/goods.ts'
import { cycles } from '../tenant/cycles.ts'
import { halls, seckillRecord } from '../tenant/market.ts'
import { spuDetail } from '../tenant/records.ts'

const calls: Calls = (app) => {
  app.get('/mallapi/marketBaseRule/getMarketHalls', (c) => ok(c, halls()))

  app.get('/mallapi/marketSpu/page', (c) => {
    const { shopId } = c.req.query()
    const offered = goods.filter(
      ({ offer, ...spu }) =>
        offer?.kind === 'seckill' &&
        offer.state === 2 &&
        (!shopId || shopId === '-1' || spu.shopId === shopId),
    )
    return paged(c, offered.map(seckillRecord))
  })

  app.get('/mallapi/marketSpu/get', (c) => {
    const { spuId = '', activityId } = c.req.query()
    const spu = goodsById(spuId)
    return spu ? ok(c, spuDetail(c, spu, activityId)) : refuse(c, '该商品不存在或已下架')
  })

  app.get('/mallapi/cycleMarket/sku/:id', (c) => {
    const cycle = cycles.find(({ id }) => id === c.req.param('id'))
    return cycle ? ok(c, cycle) : refuse(c, '该周期购活动不存在或已结束')
  })

  app.post('/mallapi/marketStatistics', (c) => ok(c, true))
}
export default calls
