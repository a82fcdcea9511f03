import { groupBuyById, groupOf, openGroups } from '../groupBuys.ts'
import type { Calls } from '../index.ts'
import { ok, paged, refuse } from '../reply.ts'
import { goodsById, skuById } from '../tenant/goods.ts'
import { shopRecord, spuDetail } from '../tenant/records.ts'
import { shopById } from '../tenant/shops.ts'

const calls: Calls = (app) => {
  app.get('/mallapi/grouponinfo/:id{\\d+}', (c) => {
    const groupBuy = groupBuyById(c.req.param('id'))
    const spu = groupBuy && goodsById(groupBuy.spuId)
    if (!spu) return refuse(c, '该拼团不存在或已结束')
    return ok(c, {
      ...groupBuy,
      // One promotion at a time.
      goodsSpu: { ...spuDetail(c, spu), marketBaseRule: null, marketSkus: [] },
      goodsSku: skuById(groupBuy.skuId),
      shopInfo: shopRecord(c, shopById(spu.shopId)!),
    })
  })
  app.get('/mallapi/grouponuser/page/grouponing', (c) =>
    paged(c, openGroups(c, c.req.query('grouponId') ?? '')),
  )
  app.get('/mallapi/grouponuser/page', (c) => paged(c, groupOf(c, c.req.query('groupId') ?? '')))
  app.get('/mallapi/grouponuser/:id{\\d+}', (c) => {
    const [leader] = groupOf(c, c.req.param('id'))
    return leader ? ok(c, leader) : refuse(c, '该拼团不存在或已结束')
  })
}
export default calls
