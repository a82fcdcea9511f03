/*
 * Serves three lists that tie services to places: package goods on a shop's shelves, the shops
 * that offer a given service, and the studios with matching goods. They hinge on the shelf owner:
 * goods carry the shopId of the shelves they stand on, and shelvesOf turns a shop's id into that
 * owner's id, so several shops can offer the same goods.
 */
import type { Calls } from '../index.ts'
import { found } from '../refusal.ts'
import { ok, paged } from '../reply.ts'
import { goods, goodsById, goodsOfShop } from '../tenant/goods.ts'
import { shopRecord, spuRecord } from '../tenant/records.ts'
import { allShops, isShelfOf, shelvesOf, studios } from '../tenant/shops.ts'
import { daysAgo } from '../tenant/time.ts'

/** What the pages of services read beside goods and shops. */
const calls: Calls = (app) => {
  app.get('/mallapi/goodsspu/package/page', (c) =>
    paged(
      c,
      goods
        .filter(({ packageExp, shopId }) => packageExp && isShelfOf(shopId, c.req.query('shopId')))
        .map((spu) => spuRecord(c, spu)),
    ),
  )
  app.get('/mallapi/shopinfo/getServiceSpuShop', (c) => {
    // The shopId here is the shelf owner's, so the filter below compares it with
    // shelvesOf(shop.id) and not with shop.id.
    const { shopId } = found(goodsById(c.req.query('spuId') ?? ''), '服务不存在')
    return paged(
      c,
      allShops
        .filter((shop) => shelvesOf(shop.id) === shopId)
        .map((shop) => shopRecord(c, shop, { latitude: 23.12436, longitude: 113.29528 })),
    )
  })

  app.get('/mallapi/shopinfo/angel', (c) => {
    // Without a cateId a studio needs at least one item of goods to be listed; with one, an item
    // whose first or second category matches.
    const { shopId, cateId } = c.req.query()
    return ok(
      c,
      studios
        .filter(({ id }) => isShelfOf(shelvesOf(id), shopId))
        .filter(({ id }) =>
          goodsOfShop(id).some((spu) => !cateId || [spu.categoryFirst, spu.categorySecond].includes(cateId)),
        )
        .map(({ id, name }, at) => ({
          id,
          name,
          count: [386, 271, 95][at],
          createTime: daysAgo(800 - at * 210),
          categories: [['面部护理', '敏感肌'], ['肩颈舒缓'], ['肩颈舒缓', '运动恢复']][at],
        })),
    )
  })
}
export default calls
