/*
 * Answers a store lookup with the details of one shop, reading the request as JSON or, when that
 * fails, as form data.
 */
import type { Calls } from '../index.ts'
import { kilometres, shopById, shops } from '../tenant/shops.ts'

const calls: Calls = (app) => {
  app.post('/api/store/detail', async (c) => {
    const { shop_id, lat, lng } = (await c.req.json().catch(() => c.req.parseBody())) as Record<
      string,
      string
    >
    // An unknown or missing id gets the first shop instead of an error.
    const shop = shopById(String(shop_id)) ?? shops[0]!
    const [business_start_time, business_end_time] = shop.openTime.split('-')
    return c.json({
      code: 0,
      data: {
        store_name: shop.name,
        shop_portrait: shop.imgUrl,
        grade: shop.score,
        business_start_time,
        business_end_time,
        area_info: `${shop.city}${shop.area}${shop.address}`,
        distance: lat && lng ? kilometres({ latitude: Number(lat), longitude: Number(lng) }, shop) : null,
      },
    })
  })
}
export default calls
