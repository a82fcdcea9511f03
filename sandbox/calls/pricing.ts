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
import { goodsById, skuById } from '../tenant/goods.ts'

interface PriceRequest extends Choices {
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
      const { skuItems, isIntegralOrder, userAddressId, ...choices } = await c.req.json<PriceRequest>()
      if (!skuItems?.length) return refuse(c, '请选择商品')
      if (userAddressId && !addressesOf(c, user).some(({ id }) => id === userAddressId))
        return refuse(c, '该地址不存在')
      const lines = basketOf(skuItems, isIntegralOrder, ownPrices(c, user))
      return ok(c, price(lines, choices, buyerOf(c, user, userAddressId)))
    }),
  )

  app.post(
    '/mallapi/couponinfonew/beforeorder/list',
    forUser(async (c, user) => {
      const { belongId, belongFlag = 2, spus = [] } = await c.req.json<BeforeOrder>()
      const own = couponsOf(c, user).filter(({ status }) => status === '0')
      const bought = spus.map(({ spuId }) => goodsById(spuId)).filter((spu) => spu !== undefined)
      const ofPlatform = String(belongFlag) === '1'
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
      const wanted = JSON.parse(goodsParamList) as { spec_uuid: string; quantity: number }[]
      return routerOk(
        c,
        wanted.map(({ spec_uuid, quantity }) => {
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
