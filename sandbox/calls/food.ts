/*
 * Serves the food side of the mall: searching shops, menus, the cart, delivery addresses, and
 * orders from pricing to payment and cancelling. Several paths are shared with the rest of the
 * mall; their handlers look for a food shop, dish or order first and call next() when there is
 * none, so they must be registered ahead of the handlers that answer everything else. Carts,
 * addresses and orders live in the food modules, and only the shops marked as favourites are kept
 * here. An order passes through computePrice, new and unifiedOrder2, each working out afresh what
 * it needs.
 */
import type { Context } from 'hono'
import { appraisalsOn } from '../appraisals.ts'
import {
  changeFoodCart,
  checkFoodCart,
  distanceTo,
  foodCartOf,
  foodCartRecord,
  type FoodLine,
} from '../foodCarts.ts'
import {
  codesOf,
  endFood,
  foodAddressesOf,
  foodOrderBy,
  foodOrderRecord,
  foodOrdersOf,
  orderFoodAgain,
  placeFood,
  priceFood,
  saveFoodAddress,
  type FoodAddress,
} from '../foodOrders.ts'
import type { Calls } from '../index.ts'
import { payableBy, startPayment } from '../payments.ts'
import { picture } from '../pictures.ts'
import { found } from '../refusal.ts'
import { ok, paged, refuse } from '../reply.ts'
import { expired, forUser, userOf } from '../session.ts'
import {
  dishById,
  dishOfSku,
  foodShopById,
  foodShops,
  menuOf,
  type FoodDish,
  type FoodShop,
} from '../tenant/food.ts'
import { id } from '../tenant/ids.ts'
import { kilometres } from '../tenant/shops.ts'
import { daysAgo } from '../tenant/time.ts'
import { part } from '../world.ts'

/**
 * Maps a user id and a shop id, joined by a space, to the collectId that clients use to undo the
 * marking.
 */
const favourites = part(() => new Map<string, string>())

/**
 * A missing coordinate becomes NaN, which is falsy like 0, so the position is undefined unless
 * both are given and neither is 0.
 */
const positionIn = (c: Context) => {
  const [latitude, longitude] = [Number(c.req.query('latitude')), Number(c.req.query('longitude'))]
  return latitude && longitude ? { latitude, longitude } : undefined
}

/** Where the shops are. Whoever looks at the sandbox may be anywhere, and finds them as near as somebody who lives here. */
const neighbourhood = { latitude: 23.1325, longitude: 113.2812 }
/**
 * A position less than 20 kilometres from the neighbourhood is used as it is; one 300 kilometres
 * away, or none at all, is replaced by the neighbourhood itself.
 */
function lookout(c: Context) {
  const at = positionIn(c)
  return at && kilometres(at, neighbourhood) < 20 ? at : neighbourhood
}

/** As menus list it. */
function listed(dish: FoodDish) {
  // Takes off the spec tree, the SKUs, the extras and the description, which clients fetch through
  // routes of their own once a dish is opened.
  const { tree: _, skus: __, extras: ___, description: ____, ...record } = dish
  return record
}

/**
 * Strips the menu and three other internal fields, then adds what depends on who is asking.
 * Visitors are served too: without a user, collectId is null, just as for a shop that isn't
 * marked.
 */
function shopRecord(c: Context, place: FoodShop) {
  const { menu: _, first: __, activity: ___, off: ____, ...shop } = place
  const user = userOf(c)
  return {
    ...shop,
    collectId: (user && favourites(c).get(`${user.id} ${shop.id}`)) ?? null,
    shopUserList: [{ id: `service-${shop.id}-1` }],
    distance: distanceTo(place, lookout(c)),
  }
}

const dishesOf = (shop: FoodShop) => menuOf(shop.id).flatMap(({ dishes }) => dishes)
/**
 * The plain average over the whole menu: dishes at 20 and 30 give 25. Without dishes it is 0 / 0,
 * so NaN, and such a shop then fails both price comparisons in search.
 */
const usualPrice = (shop: FoodShop) => {
  const prices = dishesOf(shop).map(({ priceDown }) => priceDown)
  return prices.reduce((sum, price) => sum + price, 0) / prices.length
}

type Found = ReturnType<typeof shopRecord> & { usualPrice: number }
/**
 * Keyed by the order parameter. Any other key, the default 1 among them, falls back to a
 * comparison that gives 0 and so keeps the order of foodShops, since toSorted is stable.
 */
const sorts: Record<string, (a: Found, b: Found) => number> = {
  2: (a, b) => a.distance - b.distance,
  3: (a, b) => b.score - a.score,
  5: (a, b) => a.minPrice - b.minPrice,
  6: (a, b) => a.usualPrice - b.usualPrice,
  7: (a, b) => b.usualPrice - a.usualPrice,
  8: (a, b) => b.monthSales - a.monthSales,
}

/** The shops that a search finds, with the dishes that it is about. */
function search(c: Context) {
  const { keyword = '', majorId = '', order = '1', newShop, deliveryFee, book } = c.req.query()
  const { floorPrice = '0', topPrice = 'Infinity' } = c.req.query()
  // The category only leaves out every third of the shops that remain after the status check. With
  // a majorId ending in 004, position 0 gives 4 % 3 = 1 and stays, position 1 gives 2 and stays,
  // position 2 gives 0 and goes. Moving this filter further down would change the positions and so
  // the result.
  return foodShops
    .filter((shop) => shop.baseSetVo.status !== 0)
    .filter((_, at) => !majorId || (at + Number(majorId.slice(-3))) % 3 !== 0)
    .flatMap((shop) => {
      const dishes = dishesOf(shop)
      const about = dishes.filter(({ name }) => name.includes(keyword))
      // A shop is found by its own name or by that of a dish. An empty keyword is part of every
      // name, so it finds all shops.
      if (!shop.name.includes(keyword) && !about.length) return []
      const record = { ...shopRecord(c, shop), usualPrice: usualPrice(shop) }
      // Shows up to three dishes that match, or the first three of the menu when only the shop's
      // name does. usualPrice still covers all dishes, so the price filters and sorting don't
      // shift with the keyword.
      return [{ ...record, goodsSpuList: (about.length ? about : dishes).slice(0, 3).map(listed) }]
    })
    .filter((shop) => (!newShop || shop.isNew) && (!book || shop.takesBookings))
    .filter((shop) => !deliveryFee || shop.minPrice === 0)
    .filter((shop) => shop.usualPrice >= Number(floorPrice) && shop.usualPrice <= Number(topPrice))
    .toSorted(sorts[order] ?? (() => 0))
}

interface Change {
  skuId: string
  shopId: string
  type: string
  orderMaterials?: { materialId: string }[] | null
}

/**
 * Pricing and ordering describe the same lines in different words: num and orderMaterialIds here,
 * quantity and orderMaterials in OrderRequest. The platform coupon has two names as well. Both
 * handlers convert their lines to FoodLine before anything is priced.
 */
interface PriceRequest {
  orderTag?: number | string
  skuItems?: { skuId: string; shopId?: string; num: number; orderMaterialIds?: string[] }[]
  userAddressId?: string
  userShopCouponId?: string[]
  userPlatformCouponId?: string
}

interface OrderRequest {
  orderTag?: number | string
  skus?: { skuId: string; quantity: number; orderMaterials?: { materialId: string }[] }[]
  userAddressId?: string
  userShopCouponId?: string[]
  platformCouponId?: string
  userMessage?: string
  userAssignTime?: string
  isDelayReceived?: boolean
  paymentPrice?: number | string
}

/**
 * The tag may come as a number or as text, hence the comparison as text.
 */
const isFood = ({ orderTag }: { orderTag?: number | string }) => String(orderTag) === '3'

const opinions: [name: string, score: number, words: string, days: number][] = [
  ['林小姐', 5, '送到还是烫的，汤和面分开装，很用心。', 2.3],
  ['老周', 4, '味道不错，就是分量可以再多一点。', 6.1],
  ['黄太', 5, '小朋友一个人吃完一整份。', 11.4],
]
/**
 * The last digit of the dish's id decides how many opinions it has: 7 gives 7 % 4 = 3, while 0, 4
 * and 8 give none. Multiplying by 10 leaves room for the position, so a dish ending in 0000012
 * numbers its two opinions 120 and 121 and never meets those of its neighbour.
 */
const opinionsOn = (dish: FoodDish) =>
  opinions.slice(0, Number(dish.id.slice(-1)) % 4).map(([nickName, goodsScore, content, days], at) => ({
    id: id('appraisal', Number(dish.id.slice(-7)) * 10 + at),
    nickName,
    headimgUrl: picture('avatar', nickName, { w: 120, h: 120 }),
    goodsScore,
    content,
    createTime: daysAgo(days),
    picUrls: at === 0 ? [dish.picUrls[0]!] : [],
    listGoodsAppraises: [],
  }))

const calls: Calls = (app) => {
  // Shops and their dishes.
  app.get('/mallapi/shopinfo/searchShop', (c) => {
    const { current = '1', size = '10' } = c.req.query()
    // Page 2 at size 10 ends at 20 and so covers the positions 10 to 19. The answer is the bare
    // list without a total, so a client notices the end by a short or empty page.
    const end = Number(current) * Number(size)
    return ok(c, search(c).slice(end - Number(size), end))
  })
  app.get('/mallapi/shopinfo/foodShop/:id', (c) => {
    const shop = foodShopById(c.req.param('id'))
    return shop ? ok(c, shopRecord(c, shop)) : refuse(c, '该店铺不存在')
  })
  // The code may belong to a shop that isn't a food shop, and then the next handler answers.
  // Promise.resolve gives both branches the same type, as next() returns a promise.
  app.get('/mallapi/shopinfo/getByKey/:code', (c, next) => {
    const shop = foodShopById(c.req.param('code'))
    return shop
      ? Promise.resolve(ok(c, [{ ...shopRecord(c, shop), goodsCount: dishesOf(shop).length }]))
      : next()
  })
  app.get('/mallapi/shopRotation/:id', (c, next) => {
    const shop = foodShopById(c.req.param('id'))
    if (!shop) return next()
    const [first, second] = dishesOf(shop)
    // Only shops with something in off get slides. A menu with fewer than two dishes leaves
    // undefined entries, which flatMap turns into nothing.
    const slides = shop.off ? [first, second] : []
    return Promise.resolve(
      ok(
        c,
        slides.flatMap((dish, at) =>
          dish
            ? {
                id: id('other', 7000 + at),
                image: picture('banner', `${at ? 'soup' : 'meal'}.${at ? 'honey' : 'clay'}`, {
                  w: 900,
                  h: 320,
                  text: dish.name,
                }),
                type: 2,
                relation: `/shopPackage/pages/shopDetails/shopDetails?id=${dish.id}`,
              }
            : [],
        ),
      ),
    )
  })
  app.get('/mallapi/goodsspu/getAllShopSpu/:shop', (c, next) => {
    const shop = foodShopById(c.req.param('shop'))
    if (!shop) return next()
    return Promise.resolve(
      ok(
        c,
        menuOf(shop.id).map(({ name, dishes }) => ({ name, goodsSpuList: dishes.map(listed) })),
      ),
    )
  })
  app.get('/mallapi/goodsspu/:id{\\d+}', (c, next) => {
    const dish = dishById(c.req.param('id'))
    return dish ? Promise.resolve(ok(c, dish)) : next()
  })
  app.get('/mallapi/goodsspuspec/tree', (c, next) => {
    const dish = dishById(c.req.query('spuId'))
    return dish ? Promise.resolve(ok(c, dish.tree)) : next()
  })
  app.get('/mallapi/goodssku/getSkuBySpec', (c, next) => {
    const { spuId, specValueIds } = c.req.query()
    const dish = dishById(spuId)
    if (!dish) return next()
    // Without specValueIds the answer is a single SKU, the first; with it, a list. The ids are
    // compared as one text joined by commas, so they must come in the order in which the SKU holds
    // them.
    if (specValueIds === undefined) return Promise.resolve(ok(c, dish.skus[0]))
    return Promise.resolve(
      ok(
        c,
        dish.skus.filter(({ valueIds }) => valueIds.join() === specValueIds),
      ),
    )
  })
  app.get('/mallapi/foodmaterial/getSpuMaterialInfo/:id', (c) =>
    ok(c, dishById(c.req.param('id'))?.extras ?? []),
  )
  app.get('/mallapi/goodsappraises/page', (c, next) => {
    const dish = dishById(c.req.query('spuId'))
    if (!dish) return next()
    // Appraisals kept in the sandbox come before the fixed opinions, so a new one shows up at the
    // top part of the list.
    return Promise.resolve(
      paged(c, [...appraisalsOn(c, ({ spuId }) => spuId === dish.id), ...opinionsOn(dish)]),
    )
  })
  app.post(
    '/mallapi/foodusercollect',
    forUser(async (c, user) => {
      const { relationIds } = await c.req.json<{ relationIds: string[] }>()
      // The key holds user and shop, so marking a shop twice overwrites the entry and leaves no
      // duplicate.
      for (const shopId of relationIds)
        favourites(c).set(`${user.id} ${shopId}`, id('other', Number(shopId.slice(-6))))
      return ok(c, true)
    }),
  )
  app.delete(
    '/mallapi/foodusercollect/:id',
    forUser((c, user) => {
      // The client knows only the collectId, which is the value and not the key, so the entries
      // have to be scanned. The key found this way is what the deletion needs.
      const kept = [...favourites(c)].find(
        ([key, one]) => key.startsWith(user.id) && one === c.req.param('id'),
      )
      if (!kept) return refuse(c, '收藏不存在')
      favourites(c).delete(kept[0])
      return ok(c, true)
    }),
  )

  // The cart.
  app.get(
    '/mallapi/shopCart/get',
    forUser((c, user) => {
      const shop = found(foodShopById(c.req.query('shopId')), '该店铺不存在')
      // Passes on the position as sent, possibly undefined, and doesn't fall back to the
      // neighbourhood as the shop records do.
      return ok(c, foodCartRecord(foodCartOf(c, user, shop.id), shop, positionIn(c)))
    }),
  )
  app.post(
    '/mallapi/shopCart/add',
    forUser(async (c, user) => {
      const { skuId, shopId, type, orderMaterials } = await c.req.json<Change>()
      const extraIds = (orderMaterials ?? []).map(({ materialId }) => materialId)
      changeFoodCart(c, user, shopId, { skuId, extraIds, type })
      return ok(c, true)
    }),
  )
  app.get(
    '/mallapi/shopCart/clear',
    forUser((c, user) => {
      // Empties the array in place. Assigning a new array would leave the cart that foodCartOf
      // handed out untouched.
      foodCartOf(c, user, c.req.query('shopId') ?? '').length = 0
      return ok(c, true)
    }),
  )
  app.get(
    '/mallapi/shopCart/check',
    forUser((c, user) => {
      const shopId = c.req.query('shopId') ?? ''
      // The result isn't used, so a cart that can't be ordered is only reported if the check
      // throws.
      checkFoodCart(foodCartOf(c, user, shopId), shopId)
      return ok(c, true)
    }),
  )
  app.post(
    '/mallapi/shopCart/another',
    forUser(async (c, user) => {
      const { id } = await c.req.json<{ id: string }>()
      orderFoodAgain(c, found(foodOrderBy(c, user, id), '订单不存在'))
      return ok(c, true)
    }),
  )

  // Addresses.
  app.get(
    '/mallapi/foodAddr/getMyAddressList',
    forUser((c, user) => ok(c, foodAddressesOf(c, user))),
  )
  app.get(
    '/mallapi/foodAddr/getDetail',
    forUser((c, user) => ok(c, foodAddressesOf(c, user).find(({ id }) => id === c.req.query('id')) ?? null)),
  )
  app.get(
    '/mallapi/foodAddr/getUserDefault',
    forUser((c, user) => ok(c, foodAddressesOf(c, user).find(({ isDefault }) => isDefault === '1') ?? null)),
  )
  app.post(
    '/mallapi/foodAddr/saveOrUpdate',
    forUser(async (c, user) => ok(c, saveFoodAddress(c, user, await c.req.json<Partial<FoodAddress>>()))),
  )
  app.get(
    '/mallapi/foodAddr/delete/:id',
    forUser((c, user) => {
      const book = foodAddressesOf(c, user)
      const at = book.findIndex(({ id }) => id === c.req.param('id'))
      // Needed before the splice, where an index of -1 would remove the last address of the book.
      if (at < 0) return refuse(c, '该地址不存在')
      book.splice(at, 1)
      return ok(c, true)
    }),
  )
  app.get(
    '/mallapi/orderinfo/checkOrderAddressAllowOrder',
    forUser((c, user) => {
      const { shopId, userAddresId } = c.req.query()
      const shop = found(foodShopById(shopId), '该店铺不存在')
      const address = foodAddressesOf(c, user).find(({ id }) => id === userAddresId)
      // The edge belongs to the area: with a scope of 5, distances of 4.2 and 5 are allowed and
      // 5.1 isn't. The scope is sent along as centerDistance.
      return ok(c, { allow: distanceTo(shop, address) <= shop.scope, centerDistance: shop.scope })
    }),
  )

  // Orders.
  app.post('/mallapi/orderinfo/computePrice', async (c, next) => {
    // The body has to be read to tell food from other orders. Hono keeps what it has read, so the
    // handler behind next() can read it again.
    const request = await c.req.json<PriceRequest>()
    if (!isFood(request)) return next()
    // forUser can't wrap this route, because requests that aren't about food must pass through
    // first. The session is therefore checked by hand, as in the next route.
    const user = userOf(c)
    if (!user) return expired(c)
    const items = request.skuItems ?? []
    const lines = items.map(({ skuId, num, orderMaterialIds }): FoodLine => ({
      skuId,
      quantity: num,
      extraIds: orderMaterialIds ?? [],
    }))
    // The first item decides on the shop, and all lines are priced for that one.
    const shopId = dishOfSku(items[0]?.skuId)?.shopId ?? ''
    const { reply, lineOf } = priceFood(c, user, shopId, lines, request)
    // lines was mapped from items one to one, so the position finds the matching price. Fields
    // from lineOf win over those the client sent.
    return ok(c, { ...reply, skuItems: items.map((item, at) => ({ ...item, ...lineOf(at) })) })
  })
  app.post('/mallapi/orderinfo/new', async (c, next) => {
    const request = await c.req.json<OrderRequest>()
    if (!isFood(request)) return next()
    const user = userOf(c)
    if (!user) return expired(c)
    const lines = (request.skus ?? []).map(({ skuId, quantity, orderMaterials }): FoodLine => ({
      skuId,
      quantity,
      extraIds: (orderMaterials ?? []).map(({ materialId }) => materialId),
    }))
    const shopId = dishOfSku(lines[0]?.skuId)?.shopId ?? ''
    // Nothing is stored until the lines have been checked, priced again and compared with what the
    // client expects to pay.
    checkFoodCart(lines, shopId)
    // Only the platform coupon needs renaming; priceFood reads it under the name used by
    // computePrice.
    const priced = priceFood(c, user, shopId, lines, {
      ...request,
      userPlatformCouponId: request.platformCouponId,
    })
    // The price may arrive as text, so "28.5" equals 28.5 after Number(). A missing one becomes
    // NaN, equals nothing and is refused.
    if (Number(request.paymentPrice) !== priced.reply.payAmount)
      return refuse(c, '价格有变动，请重新提交订单')
    // The assigned time is multiplied by 1000, so seconds become the milliseconds that JavaScript
    // dates use. Without one, expected is NaN.
    const order = placeFood(c, user, priced, {
      message: request.userMessage ?? '',
      expected: Number(request.userAssignTime) * 1000,
      isAhead: request.isDelayReceived ?? false,
    })
    const { orderNo, name, createTime, paymentPrice } = foodOrderRecord(order)
    // The id in the answer is the parentId, not the order's own id.
    return ok(c, { id: order.parentId, orderNo, name, createTime, paymentPrice })
  })
  app.get('/mallapi/order/:id', (c, next) => {
    const user = userOf(c)
    const order = user && foodOrderBy(c, user, c.req.param('id'))
    return order ? Promise.resolve(ok(c, { order: foodOrderRecord(order) })) : next()
  })
  app.post('/mallapi/orderinfo/unifiedOrder2', async (c, next) => {
    const { id, paymentType = '' } = await c.req.json<Record<string, string>>()
    const user = userOf(c)
    // A visitor and a user without such an order are treated alike: both are passed on to the next
    // handler.
    const order = user && foodOrderBy(c, user, id)
    if (!order) return next()
    const payable = payableBy(c, order.orderNo)
    // Comes before the check of the status, because only a null status can still be paid. A paid
    // order with a status of its own would otherwise be called cancelled.
    if (order.paidAt) return refuse(c, '订单已支付')
    if (!payable || codesOf(order).status !== null) return refuse(c, '订单已取消')
    // Whatever isn't the shop's own is paid on a page of its provider; a mini program names no way.
    const isOwn = ['3', '4', '10'].includes(paymentType)
    // Types 3, 4 and 10 go through unchanged and without a tradeType. Any other named type, 7 for
    // instance, becomes 15, and a missing one becomes 1, both with the tradeType APP_ZFB.
    return ok(
      c,
      startPayment(c, payable, {
        amount: order.amounts.payAmount,
        payType: isOwn ? paymentType : paymentType ? '15' : '1',
        tradeType: isOwn ? undefined : 'APP_ZFB',
      }),
    )
  })
  app.get(
    '/mallapi/foodorder/page',
    forUser((c, user) => {
      const { status, appraisesStatus } = c.req.query()
      // The tab of what came to nothing holds all of it.
      const wanted = status === '5' ? ['5', '6', '7'] : [status]
      // The orders become records first, since both filters compare fields of the record. Without
      // a status every order stays, so wanted plays no part then.
      return paged(
        c,
        foodOrdersOf(c, user)
          .map(foodOrderRecord)
          .filter((order) => !status || wanted.includes(String(order.status)))
          .filter((order) => !appraisesStatus || order.appraisesStatus === appraisesStatus),
      )
    }),
  )
  app.put(
    '/mallapi/foodorder/cancel/:id',
    forUser((c, user) => {
      endFood(c, found(foodOrderBy(c, user, c.req.param('id')), '订单不存在'))
      return ok(c, true)
    }),
  )
  app.get(
    '/mallapi/foodorder/reminder/:id',
    forUser((c, user) => {
      // Only makes sure that the order is the user's; the reminder itself leaves no trace.
      found(foodOrderBy(c, user, c.req.param('id')), '订单不存在')
      return c.json({ code: 0, ok: true, data: true, msg: 'success' })
    }),
  )
  app.get(
    '/mallapi/foodorder/:id{\\d+}',
    forUser((c, user) =>
      ok(c, foodOrderRecord(found(foodOrderBy(c, user, c.req.param('id')), '订单不存在'))),
    ),
  )
  /** As the mall's own page of an order shows it, where refunds are asked for. */
  app.get('/mallapi/orderinfo/:id{\\d+}', (c, next) => {
    const user = userOf(c)
    const order = user && foodOrderBy(c, user, c.req.param('id'))
    if (!order) return next()
    // Address and status are taken out because the mall's page expects them in another shape; the
    // rest of the record is passed on.
    const { foodUserAddress, status, ...record } = foodOrderRecord(order)
    const { address, detailInfo, userName, telNum, latitude, longitude } = foodUserAddress
    // A status of null is sent as "0", and after-sales service is open only at 2 and 3.
    // longLatitude puts the longitude first. Each item gets its total as paymentPrice, so two at
    // 12 make 24.
    return Promise.resolve(
      ok(c, {
        ...record,
        status: String(status ?? 0),
        orderType: '7',
        settlementStatus: '0',
        allowAfterSales: status === 2 || status === 3 ? 1 : 0,
        orderLogistics: {
          id: foodUserAddress.id,
          userName,
          telNum,
          address: `${address}${detailInfo}`,
          longLatitude: `${longitude},${latitude}`,
        },
        listOrderItem: record.listOrderItem.map((item) => ({
          ...item,
          paymentPrice: item.salesPrice * item.quantity,
          refundNum: 0,
          status: '0',
        })),
      }),
    )
  })
}
export default calls
