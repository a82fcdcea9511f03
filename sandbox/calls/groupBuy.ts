/*
 * Serves group buys, the groups open for them, and the members' places in those groups. A place
 * leads to its group buy, and groupBuyRecord joins that with its goods, variant and shop, so the
 * answers that show a group buy have the same shape. Visitors without a session can look at
 * groups, but need one to list their own places.
 */
import type { Context } from 'hono'
import {
  groupBuyById,
  groupBuys,
  groupOf,
  openGroups,
  placeRecord,
  placesOf,
  type GroupBuy,
} from '../groupBuys.ts'
import type { Calls } from '../index.ts'
import { purchasesOf } from '../orders/book.ts'
import { stockOf } from '../orders/stock.ts'
import { ok, paged, refuse } from '../reply.ts'
import { expired, userOf } from '../session.ts'
import { goodsById, skuById } from '../tenant/goods.ts'
import { shopRecord, spuDetail } from '../tenant/records.ts'
import { isShelfOf, shopById } from '../tenant/shops.ts'

/** `GrouponInfo`. */
function groupBuyRecord(c: Context, groupBuy: GroupBuy) {
  // The variant, goods and shop of a group buy are taken to exist, and a dangling id breaks the
  // answer. The stock comes from stockOf, replacing the figure on the variant itself.
  const sku = skuById(groupBuy.skuId)!
  return {
    ...groupBuy,
    // One promotion at a time.
    goodsSpu: { ...spuDetail(c, goodsById(groupBuy.spuId)!), marketBaseRule: null, marketSkus: [] },
    goodsSku: { ...sku, stock: stockOf(c, sku) },
    shopInfo: shopRecord(c, shopById(groupBuy.shopId)!),
  }
}

const gone = '该拼团不存在或已结束'

const calls: Calls = (app) => {
  app.get('/mallapi/grouponinfo/page', (c) =>
    paged(
      c,
      groupBuys
        .filter((one) => isShelfOf(one.shopId, c.req.query('shopId')))
        .map((one) => groupBuyRecord(c, one)),
    ),
  )
  app.get('/mallapi/grouponinfo/:id{\\d+}', (c) => {
    const groupBuy = groupBuyById(c.req.param('id'))
    return groupBuy ? ok(c, groupBuyRecord(c, groupBuy)) : refuse(c, gone)
  })

  app.get('/mallapi/grouponuser/page/grouponing', (c) =>
    paged(c, openGroups(c, c.req.query('grouponId') ?? '')),
  )
  /** The members of a group, or the user's own places in groups. */
  app.get('/mallapi/grouponuser/page', (c) => {
    // With a groupId the members are listed whoever asks. A missing status is replaced by the
    // place's own, which lets the filter pass everything.
    const { groupId, status } = c.req.query()
    if (groupId) return paged(c, groupOf(c, groupId))
    const user = userOf(c)
    if (!user) return expired(c)
    // The result is dropped, so this call can matter only through what it changes before placesOf
    // reads.
    purchasesOf(c, user)
    return paged(
      c,
      placesOf(c, user)
        .filter((place) => place.status === (status ?? place.status))
        .map((place) => ({ ...place, grouponInfo: groupBuyRecord(c, groupBuyById(place.grouponId)!) })),
    )
  })
  /** A group, with the viewer's place in it. */
  app.get('/mallapi/grouponuser/:id{\\d+}', (c) => {
    const groupId = c.req.param('id')
    const user = userOf(c)
    const purchase = user && purchasesOf(c, user).find(({ group }) => group?.groupId === groupId)
    const members = groupOf(c, groupId)
    // The first member stands for the whole group, so groupOf has to put the leader first. An
    // empty group is treated as gone.
    const [leader] = members
    if (!leader) return refuse(c, gone)
    const own = members.find(({ userId }) => userId === user?.id)
    // Spreading an undefined own adds nothing, so outsiders get no grouponUser. A member whose
    // purchase isn't found gets a null orderId.
    return ok(c, {
      ...placeRecord(c, leader),
      validBeginTime: leader.createTime,
      grouponInfo: groupBuyRecord(c, groupBuyById(leader.grouponId)!),
      ...(own && { grouponUser: { ...own, orderId: purchase?.orders[0]!.id ?? null } }),
    })
  })
}
export default calls
