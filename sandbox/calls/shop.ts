/*
 * Answers the searches, lookups and carousel of shops, and binds a user to a shop. Most lists run
 * through found, which filters by type and keyword, and then shopWithGoods, which takes the
 * caller's position. The shops list and the wider allShops are not interchangeable: invitation
 * codes and pick-up points look in shops alone. Apart from binding, which changes the signed-in
 * user, the routes only read.
 */
import type { Context } from 'hono'
import type { Calls } from '../index.ts'
import { picture } from '../pictures.ts'
import { ok, paged, refuse } from '../reply.ts'
import { userOf } from '../session.ts'
import { id } from '../tenant/ids.ts'
import { shopRecord, shopWithGoods, type Position } from '../tenant/records.ts'
import { allShops, shopById, shops } from '../tenant/shops.ts'
import { cityAt } from './mapService.ts'

/**
 * A missing or unreadable coordinate becomes NaN, which is falsy, so the result is undefined
 * unless both are given. A coordinate of exactly 0 counts as missing too.
 */
const position = (c: Context): Position | undefined => {
  const [latitude, longitude] = [Number(c.req.query('latitude')), Number(c.req.query('longitude'))]
  return latitude && longitude ? { latitude, longitude } : undefined
}

/** Shops of the asked type whose name or address holds the keyword. Suppliers are those with shelves of their own. */
const found = (c: Context) => {
  // The keyword falls back to name only when it is absent. An empty keyword matches every shop,
  // since any text includes the empty string. An empty type is treated as 2 below.
  const { name = '', keyword = name, type = '2' } = c.req.query()
  const asked = type === '1' ? shops : allShops.filter((shop) => String(shop.type) === (type || '2'))
  return asked.filter((shop) =>
    [shop.name, shop.address, shop.area].some((text) => text.toLowerCase().includes(keyword.toLowerCase())),
  )
}

/**
 * A shop without a distance counts as 0 and comes first. When none has one, the sort is stable and
 * the order of found remains.
 */
const nearest = (c: Context) =>
  found(c)
    .map((shop) => shopWithGoods(c, shop, position(c)))
    .toSorted((a, b) => (a.distance ?? 0) - (b.distance ?? 0))

const calls: Calls = (app) => {
  // The three addresses share one handler and so give the same answer, unsorted.
  for (const path of ['page', 'pagewithspu', 'indexShopList'])
    app.get(`/mallapi/shopinfo/${path}`, (c) =>
      paged(
        c,
        found(c).map((shop) => shopWithGoods(c, shop, position(c))),
      ),
    )
  app.get('/mallapi/shopinfo/getMicroShopByGeneral', (c) => {
    // A shopId of -1, also the default, means the micro shops of all general shops.
    const { shopId = '-1', shopCategoryCode, name = '', current = '1', size = '10' } = c.req.query()
    const micro = allShops.filter(
      (shop) =>
        shop.type === 4 &&
        (shopId === '-1' || shop.generalShopIds.includes(shopId)) &&
        (!shopCategoryCode || shop.shopCategoryCode === shopCategoryCode) &&
        shop.name.includes(name),
    )
    // Pages count from 1: current 2 with size 10 gives from 10 and the slice 10 to 20. The answer
    // is the bare slice, unlike the routes that go through paged.
    const from = (Number(current) - 1) * Number(size)
    return ok(
      c,
      micro.slice(from, from + Number(size)).map((shop) => shopWithGoods(c, shop, position(c))),
    )
  })
  app.get('/upms/dict/type/cshop_category', (c) =>
    ok(c, [
      { label: '自营门店', value: '1' },
      { label: '合作商家', value: '2' },
      { label: '个人工作室', value: '3' },
    ]),
  )
  app.get('/mallapi/shopinfo/near/search', (c) => paged(c, nearest(c)))

  app.post('/mallapi/shopinfo/getShopInfoByIds', async (c) => {
    // Ids may arrive as numbers, hence the String below. The answer follows the order of allShops,
    // not that of the ids; unknown ids are left out and repeated ones give one shop.
    const ids = await c.req.json<string[]>()
    return ok(
      c,
      allShops
        .filter((shop) => ids.map(String).includes(shop.id))
        .map((shop) => shopWithGoods(c, shop, position(c))),
    )
  })
  // Takes a shop code or a shop id and answers with a list, which is empty when neither matches.
  app.get('/mallapi/shopinfo/getByKey/:code', (c) =>
    ok(
      c,
      shops
        .filter((shop) => [shop.shopCode, shop.id].includes(c.req.param('code')))
        .map((shop) => shopRecord(c, shop)),
    ),
  )
  app.post('/mallapi/shopinfo/bindUserToShop/:code', (c) => {
    const shop = shops.find((shop) => [shop.shopCode, shop.id].includes(c.req.param('code')))
    if (!shop) return refuse(c, '邀请码不正确')
    const user = userOf(c)
    // Changes the stored user in place. Without a signed-in user nothing is bound, yet the shop is
    // still returned, so a code can be looked up before signing in.
    if (user) Object.assign(user, { belongShopId: shop.id, belongShopName: shop.name })
    return ok(c, { shopId: shop.id, name: shop.name })
  })
  // However far away they are: whoever looks at the sandbox may be anywhere. Another city has its own points only.
  app.on(['GET', 'POST'], '/mallapi/shopinfo/getRecentMicroShop', async (c) => {
    const from = c.req.method === 'POST' ? await c.req.json<Position & { city?: string }>() : undefined
    // A city counts as elsewhere only when it differs from the one cityAt finds for the
    // coordinates. Then just that city's shops remain; otherwise, as for every GET, all of them
    // do.
    const elsewhere =
      from?.city && from.city !== cityAt(from.latitude, from.longitude) ? from.city : undefined
    // Each shop is presented as a micro shop of type 4 that belongs to itself.
    const points = shops
      .filter(({ city }) => !elsewhere || city === elsewhere)
      .map((shop) => ({ ...shopRecord(c, shop, from), type: 4, generalShopIds: [shop.id] }))
    return ok(
      c,
      points.toSorted((a, b) => (a.distance ?? 0) - (b.distance ?? 0)),
    )
  })

  app.get('/mallapi/shopinfo/simple/:id', (c) => {
    const shop = shopById(c.req.param('id'))
    return shop ? ok(c, shopRecord(c, shop)) : refuse(c, '该店铺不存在')
  })
  // The digits-only pattern keeps this route from catching named addresses such as near or page.
  app.get('/mallapi/shopinfo/:id{\\d+}', (c) => {
    const shop = shopById(c.req.param('id'))
    return shop ? ok(c, shopRecord(c, shop, position(c))) : refuse(c, '该店铺不存在')
  })

  app.get('/mallapi/shopRotation/:id', (c) => {
    const shop = shopById(c.req.param('id'))
    if (!shop) return ok(c, [])
    // A slide holds either an image or an HTML description, with null for the other. The position
    // gives the id, so slides 1 to 3 use 201 to 203.
    const slide = (at: number, image: string | null, description: string | null) => ({
      id: id('other', 200 + at),
      image,
      relation: null,
      type: 1,
      description,
    })
    return ok(c, [
      slide(1, shop.imgUrl, null),
      slide(2, picture('banner', `vase.${shop.tone}`, { w: 900, h: 600, text: shop.name }), null),
      slide(3, null, `<p>${shop.detail}</p>`),
    ])
  })
}
export default calls
