import { push } from '@/platform/pages'
import { attempt, type SpuRecord } from '@/utils/api'

export const goodsDetail = '/shopPackage/pages/goods/goods-detail/index'
export const shopDetail = '/shopPackage/pages/shop/shop-detail/index'

interface OpenedGoods {
  id: string
  shop_id?: string | null
  promotion_type?: number | string | null
}

export const openGoods = (id: string) => void attempt(push(goodsDetail, { id }))

/** Goods of a decorated flow name the shop that they are shown for. */
export const openFlowGoods = ({ id, shop_id }: OpenedGoods) =>
  void attempt(push(goodsDetail, { id, shop_id: shop_id ?? '' }))

/** Wholesale goods open at their wholesale prices. */
export const openListedGoods = ({ id, shop_id, promotion_type }: OpenedGoods) =>
  void attempt(
    push(goodsDetail, {
      id,
      shop_id: shop_id ?? '',
      ...(Number(promotion_type) === 4 && { isWholesale: 1 }),
    }),
  )

/** A dish opens at its shop's menu, everything else at its own page. */
export function openSpu({ id, goodsType, shopId, shopInfo }: SpuRecord) {
  if (Number(goodsType) !== 20) return openGoods(id)
  void attempt(
    push('/restaurantPackage/pages/shopDetails/shopDetails', { id, shopId, shop_img: shopInfo?.imgUrl }),
  )
}

export const openShop = (id: string | null | undefined) => void attempt(push(shopDetail, { id }))
