/*
 * Answers the shopping cart's calls: counting, listing, adding, changing and deleting lines. All
 * of them work on the array from cartOf and change it in place. A line is identified by its skuId
 * together with its marketId, so the same piece under two activities takes two lines, and adding
 * or changing must merge lines that would become equal. Prices and stock are worked out afresh for
 * each listing, while addPrice keeps what was noted when the piece went in.
 */
import type { Context } from 'hono'
import { cartOf, nextLine, type CartLine } from '../carts.ts'
import type { Calls } from '../index.ts'
import { basketOf } from '../orders/basket.ts'
import { yuan } from '../orders/money.ts'
import { ownPrices } from '../orders/ownPrices.ts'
import { stockOf } from '../orders/stock.ts'
import { ok, paged, refuse } from '../reply.ts'
import { forUser } from '../session.ts'
import { goodsById, skuById } from '../tenant/goods.ts'
import { id } from '../tenant/ids.ts'
import { timeText } from '../tenant/time.ts'
import { shopRecord, spuRecord } from '../tenant/records.ts'
import { shopById } from '../tenant/shops.ts'
import type { User } from '../tenant/users.ts'

/**
 * Both a missing shopId and '-1' stand for all shops.
 */
const ofShop = (lines: CartLine[], shopId = '') =>
  !shopId || shopId === '-1' ? lines : lines.filter((line) => line.shopId === shopId)

/** What a piece costs now, by the activity that it was put into the cart under. */
function priceNow(c: Context, user: User, { spuId, skuId, marketId }: CartLine) {
  // A basket of one piece goes through the same pricing as orders do. A special price, where there
  // is one, wins over the ordinary price.
  const [line] = basketOf([{ spuId, skuId, marketId, num: 1 }], false, ownPrices(c, user))
  return yuan(line!.special?.price ?? line!.price)
}

const calls: Calls = (app) => {
  // Counts lines, not pieces: one line with quantity 5 counts as 1.
  app.get('/mallapi/shoppingcart/count', (c) => ok(c, ofShop(cartOf(c), c.req.query('shopId')).length))

  app.get(
    '/mallapi/shoppingcart/page',
    forUser((c, user) =>
      paged(
        c,
        ofShop(cartOf(c), c.req.query('shopId')).map((line) => {
          // Goods that can't be found leave their fields empty, and the line itself stays in the
          // list. The sku is copied before stock and price are set, so the shared goods data isn't
          // changed.
          const spu = goodsById(line.spuId)
          const sku = skuById(line.skuId)
          return {
            ...line,
            specs: sku?.specs ?? [],
            labourPoints: spu?.labourPoints ?? null,
            goodsSpu: spu && spuRecord(c, spu),
            goodsSku: sku && { ...sku, stock: stockOf(c, sku), salesPrice: priceNow(c, user, line) },
            shopInfo: shopRecord(c, shopById(line.shopId)!),
          }
        }),
      ),
    ),
  )

  app.post(
    '/mallapi/shoppingcart',
    forUser(async (c) => {
      const asked = await c.req.json<Partial<CartLine>>()
      const sku = skuById(String(asked.skuId))
      // The goods are found through the sku, so a spuId in the request has no say.
      const spu = sku && goodsById(sku.spuId)
      if (!spu) return refuse(c, '该商品不存在或已下架')
      // The cart doesn't ask what their orders have to say.
      if (spu.remarkGroup || spu.extras) return refuse(c, '该商品需要填写信息，请直接购买')
      const cart = cartOf(c)
      const marketId = asked.marketId || ''
      const known = cart.find((line) => line.skuId === sku.id && line.marketId === marketId)
      // Stock must cover the line's new total, not just what is added: 2 in the cart and 3 more
      // are refused when 4 are left. A quantity of 0 or below counts as 1.
      const quantity = (known?.quantity ?? 0) + Math.max(1, Number(asked.quantity ?? 1))
      if (quantity > stockOf(c, sku)) return refuse(c, '库存不足')
      // A known line only grows; it keeps its place, addPrice and createTime.
      if (known) known.quantity = quantity
      else
        cart.unshift({
          id: id('cart', nextLine(c)),
          spuId: spu.id,
          skuId: sku.id,
          shopId: spu.shopId,
          quantity,
          addPrice: Number(asked.addPrice ?? sku.salesPrice),
          spuName: spu.name,
          specInfo: sku.specs.map(({ specValueName }) => specValueName).join(';'),
          picUrl: sku.picUrl,
          marketId,
          quotationId: asked.quotationId || '',
          createTime: timeText(Date.now()),
        })
      return ok(c, true)
    }),
  )

  app.put(
    '/mallapi/shoppingcart',
    forUser(async (c) => {
      const asked = await c.req.json<Partial<CartLine>>()
      const cart = cartOf(c)
      const line = cart.find(({ id }) => id === asked.id)
      if (!line) return refuse(c, '购物车中没有该商品')
      const sku = skuById(String(asked.skuId ?? line.skuId))
      // A line may move to another variant of the same goods, never to other goods.
      if (!sku || sku.spuId !== line.spuId) return refuse(c, '该规格不存在')
      // The twin is another line that already has the sku and activity this one is changing to.
      // The two become one: 2 here and 3 in the twin make 5, and the twin is dropped.
      const twin = cart.find(
        (one) => one !== line && one.skuId === sku.id && one.marketId === (asked.marketId ?? line.marketId),
      )
      const quantity = Math.max(1, Number(asked.quantity ?? line.quantity)) + (twin?.quantity ?? 0)
      if (quantity > stockOf(c, sku)) return refuse(c, '库存不足')
      // Nothing is changed until the stock check has passed, so a refusal leaves both lines as
      // they were.
      if (twin) cart.splice(cart.indexOf(twin), 1)
      line.marketId = asked.marketId ?? line.marketId
      if (sku.id !== line.skuId)
        Object.assign(line, {
          skuId: sku.id,
          addPrice: Number(asked.addPrice ?? sku.salesPrice),
          specInfo: sku.specs.map(({ specValueName }) => specValueName).join(';'),
          picUrl: sku.picUrl,
        })
      line.quantity = quantity
      return ok(c, true)
    }),
  )

  app.post(
    '/mallapi/shoppingcart/del',
    forUser(async (c) => {
      const ids = (await c.req.json<string[]>()).map(String)
      const cart = cartOf(c)
      // Emptying and refilling the same array keeps it the one that cartOf holds. The lines to
      // keep are picked before splice runs, and ids that aren't in the cart are ignored.
      cart.splice(0, cart.length, ...cart.filter((line) => !ids.includes(line.id)))
      return ok(c, true)
    }),
  )
}
export default calls
