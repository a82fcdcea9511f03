/*
 * Works out what a purchase costs and which coupons can lower it, before any order exists.
 * Requests are turned into basket lines and priced by the same function, once for the checkout and
 * once per coupon for the service page. A coupon that does not fit makes that function throw, and
 * the service page uses this to sort it out. Nothing is stored here.
 */
import { addressesOf } from '../addresses.ts'
import { ownPrices } from '../orders/ownPrices.ts'
import { couponRecord, couponsOf } from '../coupons.ts'
import type { Calls, Operations } from '../index.ts'
import { basketOf, type Asked } from '../orders/basket.ts'
import { buyerOf } from '../orders/placing.ts'
import { price, type Choices } from '../orders/pricing.ts'
import { stockOf } from '../orders/stock.ts'
import { ok, paged, refuse, routerOk } from '../reply.ts'
import { forUser } from '../session.ts'
import { countsFor, coupons } from '../tenant/coupons.ts'
import { goodsById, skuById, type Sku } from '../tenant/goods.ts'

interface PriceRequest extends Choices {
  /** Some pages name the platform's coupon like this. */
  platformCouponId?: string
  /**
   * The only part of the request that becomes lines; what is left after the named fields are split
   * off is passed to `price` as the choices.
   */
  skuItems: Asked[]
  isIntegralOrder?: boolean
  userAddressId?: string
}

interface BeforeOrder {
  belongId?: string
  belongFlag?: number | string
  spus?: { spuId: string }[]
}

const calls: Calls = (app) => {
  app.post(
    '/mallapi/orderinfo/computePrice',
    forUser(async (c, user) => {
      const { skuItems, isIntegralOrder, userAddressId, platformCouponId, ...choices } =
        await c.req.json<PriceRequest>()
      // Fills in the other name only when the usual one is missing or empty, so
      // `userPlatformCouponId` wins if both are sent.
      choices.userPlatformCouponId ||= platformCouponId
      if (!skuItems?.length) return refuse(c, '请选择商品')
      // An address is optional, but one that is given must be the user's own, as the buyer is
      // built with it.
      if (userAddressId && !addressesOf(c, user).some(({ id }) => id === userAddressId))
        return refuse(c, '该地址不存在')
      const lines = basketOf(skuItems, isIntegralOrder, ownPrices(c, user))
      return ok(c, price(lines, choices, buyerOf(c, user, userAddressId)))
    }),
  )

  /** The coupons that make a service cheaper, each with the price that it makes. */
  app.get(
    '/mallapi/couponUserNew/specspu',
    forUser((c, user) => {
      const spu = goodsById(c.req.query('spuId') ?? '')
      if (!spu) return refuse(c, '该商品不存在或已下架')
      // The service page prices the first sku only, one piece of it.
      const [sku] = spu.skus as [Sku]
      // The price on the page may be that of an activity.
      const marketId = Number(c.req.query('price')) < sku.salesPrice ? spu.offer?.id : undefined
      const lines = basketOf([{ spuId: spu.id, skuId: sku.id, num: 1, marketId }])
      // The price without any coupon, from which each saving is measured.
      const plain = price(lines).payAmount
      const offers = couponsOf(c, user).flatMap((copy) => {
        const coupon = coupons.find((one) => one.id === copy.couponId)!
        // Coupons of type '4' are passed over before any pricing.
        if (coupon.type === '4') return []
        // The platform's coupon is a single id, while shop coupons come as a list. Both name the
        // user's copy, not the coupon itself.
        const chosen: Choices =
          coupon.belongFlag === 1 ? { userPlatformCouponId: copy.id } : { userShopCouponId: [copy.id] }
        // The `try` sits inside the loop, so one coupon that does not fit drops out alone and the
        // rest are still priced.
        try {
          return [{ copy, coupon, payAmount: price(lines, chosen, buyerOf(c, user)).payAmount }]
        } catch {
          // It isn't for this service.
          return []
        }
      })
      return ok(
        c,
        offers.map(({ copy, coupon, payAmount }) => ({
          couponName: coupon.name,
          couponId: coupon.id,
          couponUserId: copy.id,
          discountPrice: payAmount,
          paymentCouponPrice: Number((plain - payAmount).toFixed(2)),
          belongFlag: coupon.belongFlag,
        })),
      )
    }),
  )

  app.post(
    '/mallapi/couponinfonew/beforeorder/list',
    forUser(async (c, user) => {
      const { belongId, belongFlag = 2, spus = [] } = await c.req.json<BeforeOrder>()
      const own = couponsOf(c, user).filter(({ status }) => status === '0')
      // Ids without goods are dropped, so `countsFor` only sees real ones.
      const bought = spus.map(({ spuId }) => goodsById(spuId)).filter((spu) => spu !== undefined)
      const ofPlatform = String(belongFlag) === '1'
      // Goes through the coupons rather than the user's copies, so two copies of one coupon make
      // one entry. Those that fit none of the goods stay in the list with `canUse` false, as do
      // all of them when no goods are sent.
      return paged(
        c,
        coupons
          .filter((one) => (ofPlatform ? one.belongFlag === 1 : one.belongId === belongId))
          .filter((one) => own.some(({ couponId }) => couponId === one.id))
          .map((one) => ({
            ...couponRecord(c, one),
            type: Number(one.type),
            canUse: bought.some((spu) => countsFor(one, spu)),
          })),
      )
    }),
  )
}
export default calls

export const operations: Operations = {
  php: {
    /** The outside procurement platform: it has no way into the old town. */
    'GoodsMarket.checkSkuSaleStateAndStock': (
      c,
      { goodsParamList = '[]', areaCode = '' }: { goodsParamList?: string; areaCode?: string },
    ) => {
      // The list arrives as JSON within a text; left out, it counts as empty.
      const wanted = JSON.parse(goodsParamList) as { spec_uuid: string; quantity: number }[]
      return routerOk(
        c,
        wanted.map(({ spec_uuid, quantity }) => {
          // An unknown sku cannot be bought, and the order of the tests keeps `stockOf` from being
          // called without one. Stock equal to the quantity is enough.
          const sku = skuById(spec_uuid)
          return {
            spec_uuid,
            canPurchase: Boolean(sku) && stockOf(c, sku!) >= quantity && !areaCode.includes('荔湾区'),
          }
        }),
      )
    },
  },
}
