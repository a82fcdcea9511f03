/*
 * Opens the detail page of goods with their id and shop id, sending an empty text for a missing
 * shop; `openListedGoods` also adds `isWholesale` for promotion type 4, given as number or text.
 */
import { redirectTo } from '@/utils/links'

export const goodsDetail = '/shopPackage/pages/goods/goods-detail/index'

interface OpenedGoods {
  id: string
  shop_id?: string | null
  promotion_type?: number | string | null
}

export const openGoods = ({ id, shop_id }: OpenedGoods) =>
  redirectTo(goodsDetail, { id, shop_id: shop_id ?? '' })

/** Wholesale goods open at their wholesale prices. */
export const openListedGoods = ({ id, shop_id, promotion_type }: OpenedGoods) =>
  redirectTo(goodsDetail, {
    id,
    shop_id: shop_id ?? '',
    ...(Number(promotion_type) === 4 && { isWholesale: 1 }),
  })
